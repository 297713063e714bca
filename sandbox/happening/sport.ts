import type { HappeningItem } from '@/core/api/records/happening'
import type { PickupSummary } from '@/core/api/records/pickup'
import { DAY_MS, eatDateAt, eatDateOf, kes, TEAM_SPORTS } from '@/rules'

import { idOf } from '../ids'
import { NEIGHBOURHOODS, type Neighbourhood } from '../listings/city/neighbourhoods'
import type { World } from '../world'

const [SUNDAY, TUESDAY, SATURDAY] = [0, 2, 6]

type Seed = Pick<HappeningItem, 'kind' | 'title' | 'sport' | 'action' | 'spotsLeft' | 'going'> & {
  subtitle: string
  area: Neighbourhood | null
  place: string | null
  /** Null: the date isn't fixed. */
  next: { weekday?: number; inDays?: number; hour: number } | null
  priceKes: number | null
  perTeam?: boolean
}

const SEEDS: Seed[] = [
  {
    kind: 'game',
    title: 'Two short for five-a-side',
    subtitle: 'Friendly level, bibs are there',
    sport: 'football',
    area: 'Westlands',
    place: 'Mpaka Road Five-a-side',
    next: { hour: 19 },
    priceKes: 250,
    spotsLeft: 2,
    going: 8,
    action: 'join',
  },
  {
    kind: 'game',
    title: 'Badminton doubles, a fourth wanted',
    subtitle: 'Somebody who can serve',
    sport: 'badminton',
    area: 'Kilimani',
    place: 'Lenana Road courts',
    next: { inDays: 1, hour: 18 },
    priceKes: 300,
    spotsLeft: 1,
    going: 3,
    action: 'join',
  },
  {
    kind: 'game',
    title: 'Sunday basketball, all welcome',
    subtitle: 'Half court, winners stay on',
    sport: 'basketball',
    area: 'Kilimani',
    place: 'Wood Avenue court',
    next: { weekday: SUNDAY, hour: 10 },
    priceKes: 0,
    spotsLeft: 5,
    going: 7,
    action: 'join',
  },
  {
    kind: 'match',
    title: 'Mpaka Rovers v Eastleigh United',
    subtitle: 'The return leg',
    sport: 'football',
    area: 'Westlands',
    place: 'School Lane Seven-a-side',
    next: { weekday: SATURDAY, hour: 16 },
    priceKes: null,
    spotsLeft: null,
    going: 14,
    action: 'watch',
  },
  {
    kind: 'match',
    title: 'Lavington Ladies v South C Stars',
    subtitle: 'Netball, pitch to be agreed',
    sport: 'netball',
    area: null,
    place: null,
    next: null,
    priceKes: null,
    spotsLeft: null,
    going: 12,
    action: 'watch',
  },
  {
    kind: 'league',
    title: 'Westlands weeknight league',
    subtitle: 'Seven rounds, seven-a-side',
    sport: 'football',
    area: 'Westlands',
    place: 'Rhapta Road Turf',
    next: { weekday: TUESDAY, hour: 19 },
    priceKes: 6000,
    perTeam: true,
    spotsLeft: 3,
    going: 5,
    action: 'join',
  },
]

/** The next time that it is so late, on such a day. */
function nextTime({ weekday, inDays = 0, hour }: NonNullable<Seed['next']>, now: number): number {
  const today = eatDateAt(eatDateOf(now), hour * 60)
  const first = (today > now ? today : today + DAY_MS) + inDays * DAY_MS
  const days = weekday === undefined ? 0 : (weekday - new Date(first).getUTCDay() + 7) % 7
  return first + days * DAY_MS
}

/** Games, matches and leagues around the city, always a little ahead of now. */
export const sportAhead = (world: World): HappeningItem[] =>
  SEEDS.map(({ area, next, priceKes, perTeam, ...told }) => {
    const middle = area && NEIGHBOURHOODS[area]
    const at = next && nextTime(next, world.now())
    return {
      ...told,
      id: idOf(`sport:${told.title}`),
      startAt: at === null ? null : new Date(at).toISOString(),
      lat: middle ? middle.lat + 0.004 : null,
      lng: middle ? middle.lng - 0.003 : null,
      distanceM: null,
      photo: null,
      priceCents: priceKes === null ? null : kes(priceKes),
      ...(perTeam && { priceUnit: 'team' }),
      ...(told.kind === 'match' && { teams: [{ id: idOf('team:rovers') }] }),
    }
  })

/** A game that is a few players short, as a post shows it. */
export function gameWith(world: World, id: string): PickupSummary | null {
  const game = sportAhead(world).find((item) => item.id === id && item.kind === 'game')
  if (!game) return null
  const seed = SEEDS.find(({ title }) => title === game.title)
  return {
    id,
    type: 'team_seeking_players',
    sport: TEAM_SPORTS.find((sport) => sport === game.sport) ?? 'other',
    teamName: null,
    open: (game.spotsLeft ?? 0) > 0,
    spotsLeft: game.spotsLeft ?? 0,
    format: null,
    eventAt: game.startAt,
    whenNeeded: 'flexible',
    area: seed?.area ?? null,
  }
}
