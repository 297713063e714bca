import type { PickupPost } from '@/core/api/records/pickup'
import { whenText as timeText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { POST_MAX_CHARS, type PickupWhen, formatKes } from '@/rules'

/** In the order to offer. The server may know others. */
export const WHEN_LABEL: Readonly<Record<string, string>> = {
  today: 'Today',
  this_weekend: 'This weekend',
  this_week: 'This week',
  flexible: 'Flexible',
} satisfies Record<PickupWhen, string>

/** When the game is: its kick-off where that is known. */
export const whenText = ({ eventAt, whenNeeded }: Pick<PickupPost, 'eventAt' | 'whenNeeded'>) =>
  eventAt ? timeText(eventAt) : (WHEN_LABEL[whenNeeded] ?? 'Flexible')

/** Its pitch was cancelled: those who were in don't play. */
export const isCalledOff = ({ status }: Pick<PickupPost, 'status'>) => status === 'called off'

/** What a post says on the wall, and wherever else it is shared. */
export function wallCaption(p: PickupPost): string {
  const text = p.type === 'team_seeking_players' ? teamCaption(p) : playerCaption(p)
  // Half an emoji at the end would be no sign at all.
  return text.slice(0, POST_MAX_CHARS).replace(/[\uD800-\uDBFF]$/, '')
}

function teamCaption(p: PickupPost): string {
  const { team, positions, booking, area, feePerPlayer } = p
  const who = team ? `${team.name} needs` : 'We need'
  const players = countOf(Math.max(1, p.playersNeeded - p.playersFilled), 'player')
  const roles = positions.length > 0 ? ` (${positions.join(', ')})` : ''
  const where = booking ? ` at ${booking.listing.title}` : area ? `, ${area}` : ''
  const fee = feePerPlayer ? ` ${formatKes(feePerPlayer)} each.` : ''
  return `⚽ ${who} ${players}${roles} — ${whenText(p)}${where}.${fee} Tap to join 👇`
}

function playerCaption(p: PickupPost): string {
  const roles = p.positions.length > 0 ? ` — ${p.positions.join(', ')}` : ''
  const where = p.area ? ` around ${p.area}` : ''
  const when = whenText(p).toLowerCase()
  return `🙋 Looking for a team${roles}${where}, ${when}. Captains, tap to invite me 👇`
}
