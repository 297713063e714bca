import type { HostedEvent } from '@/core/api/records/activity'
import { whenText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { formatKes } from '@/rules'

/* What an organiser's dashboard works out from their events. */

const isUpcoming = ({ status, stats }: HostedEvent) => status !== 'ended' && stats.upcomingDates > 0

export const EVENT_FILTERS = [
  { key: 'upcoming', label: 'Upcoming', shows: isUpcoming },
  { key: 'past', label: 'Past & ended', shows: (event: HostedEvent) => !isUpcoming(event) },
  { key: 'all', label: 'All', shows: () => true },
] as const

export type EventFilter = (typeof EVENT_FILTERS)[number]['key']

type Figure = 'ticketsSold' | 'toBePaidCents' | 'paidOutCents' | 'raisedCents'

/** Of all events, whatever the filter shows. */
export function totalsOf(events: HostedEvent[]) {
  const sum = (figure: Figure) => events.reduce((total, { stats }) => total + stats[figure], 0)
  return {
    upcoming: events.filter(isUpcoming).length,
    ticketsSold: sum('ticketsSold'),
    toBePaidCents: sum('toBePaidCents'),
    paidOutCents: sum('paidOutCents'),
    raisedCents: sum('raisedCents'),
  }
}

/** In whole percent, up to 100. */
export const soldPercent = ({ seats, ticketsSold }: HostedEvent['stats']) =>
  seats > 0 ? Math.min(100, Math.round((ticketsSold / seats) * 100)) : 0

const STATUS: Readonly<Record<string, string>> = {
  active: '',
  pending_review: 'WAITING FOR APPROVAL',
  rejected: 'NOT APPROVED',
}

const ATTENDANCE = { in_person: '', online: '🌐 ONLINE', hybrid: '🌐 + IN PERSON' } as const

/** "CONCERT · PAUSED · 🌐 ONLINE" */
export const eventLabel = ({ typeLabel, status, attendance }: HostedEvent) =>
  joined(typeLabel.toUpperCase(), STATUS[status] ?? status.toUpperCase(), ATTENDANCE[attendance])

export function nextText({ nextStartAt, upcomingDates }: HostedEvent['stats']): string {
  if (!nextStartAt) return 'No upcoming dates'
  const more = upcomingDates > 1 ? ` · +${upcomingDates - 1} more` : ''
  return `Next: ${whenText(nextStartAt)}${more}`
}

/** Null for an event that takes no contributions and never got any. */
export function raisedText({ contributionsOpen, goalCents, stats }: HostedEvent): string | null {
  const { raisedCents, contributors } = stats
  if (!contributionsOpen && raisedCents === 0) return null
  const goal = goalCents ? ` of ${formatKes(goalCents)}` : ''
  return `🤝 ${formatKes(raisedCents)} raised${goal} · ${countOf(contributors, 'contributor')}`
}

export function payoutLine(stats: HostedEvent['stats']): string {
  const { toBePaidCents, paidOutCents, toBePaidFeeCents, feesPaidCents } = stats
  const fees = (toBePaidFeeCents ?? 0) + (feesPaidCents ?? 0)
  return joined(
    toBePaidCents ? `${formatKes(toBePaidCents)} to be paid out` : 'Nothing waiting to be paid',
    paidOutCents > 0 && `${formatKes(paidOutCents)} paid out`,
    fees > 0 && `ZUVO’s fees: ${formatKes(fees)}`,
  )
}
