import { router } from 'expo-router'

import type { FreeSlot, HappeningItem, HappeningKind } from '@/core/api/records/happening'
import { countOf } from '@/core/format/figures'
import { activity, tone } from '@/core/ui/theme'
import { typeIcon } from '@/entities/activity/looks'
import { openTeam } from '@/entities/team/openTeam'
import { SPORT_ICON } from '@/entities/team/sports'
import { formatKes } from '@/rules'

export const KIND_STYLE: Record<HappeningKind, { label: string; color: string; tint: string }> = {
  event: { label: 'EVENT', ...activity.event },
  adventure: { label: 'ADVENTURE', ...activity.adventure },
  class: { label: 'CLASS', ...activity.class },
  game: { label: 'GAME', ...tone.green },
  match: { label: 'MATCH', ...tone.blue },
  league: { label: 'LEAGUE', ...activity.event },
}

/** What this build knows how to show. */
export const isKnown = ({ kind }: HappeningItem) => kind in KIND_STYLE

export function iconOf({ kind, adventureType, sport }: HappeningItem): string {
  if (adventureType) return typeIcon(adventureType)
  return kind === 'league' ? '🏆' : (SPORT_ICON[sport ?? ''] ?? '⚽')
}

export function priceText({ kind, priceCents, priceFrom, priceUnit }: HappeningItem) {
  if (priceCents == null) return kind === 'match' ? 'Free to watch' : null
  if (priceCents === 0) return 'Free'
  const unit = priceUnit === 'team' ? 'team' : 'person'
  return `${priceFrom ? 'From ' : ''}${formatKes(priceCents)} / ${unit}`
}

export function spotsText({ kind, action, spotsLeft }: HappeningItem) {
  if (spotsLeft == null || action === 'mine') return null
  if (kind === 'league') return `${countOf(spotsLeft, 'team place')} left`
  return spotsLeft > 0 ? `${countOf(spotsLeft, 'spot')} left` : null
}

const JOIN: Record<HappeningKind, string> = {
  event: 'Get tickets',
  class: 'Book a spot',
  adventure: 'Join',
  match: 'Join',
  game: 'Ask to play',
  league: 'Enter a team',
}

/** What a press leads to, in a word. */
export function pillText({ kind, action, ticketing }: HappeningItem): string {
  if (action === 'mine') return kind === 'match' ? 'Your match' : 'Yours'
  if (action === 'applied') return 'Applied ✓'
  if (action === 'full')
    return kind === 'adventure' || kind === 'class' ? 'Full · waitlist' : 'Full'
  if (action === 'watch') return 'See teams'
  return kind === 'event' && ticketing === false ? 'Give' : JOIN[kind]
}

export function openItem({ kind, id, action, teams }: HappeningItem) {
  if (kind === 'game') return router.push({ pathname: '/pickup/[id]', params: { id } })
  if (kind === 'league') return router.push({ pathname: '/league/[id]', params: { id } })
  if (kind !== 'match') return router.push({ pathname: '/adventure/[id]', params: { id } })
  if (action === 'mine') return router.push({ pathname: '/match/[id]', params: { id } })
  const team = teams?.[0]
  if (team) openTeam(team.id)
}

/** Straight to the last look before the booking. */
export const bookSlot = ({ listingId, startAt, endAt }: FreeSlot) =>
  router.push({
    pathname: '/book/[listingId]',
    params: { listingId, start: startAt, end: endAt },
  })
