import type { HappeningItem } from '@/core/api/records/happening'
import type { PickupSummary } from '@/core/api/records/pickup'
import { firstMatchDay, kes, minimumPlayers, TEAM_SPORTS } from '@/rules'

import { iso } from '../http'
import { idOf } from '../ids'
import { isFull, teamsIn } from '../leagues/entries'
import { allLeagues, isTheirs, leagueWith } from '../leagues/leagues'
import { NEIGHBOURHOODS, type Neighbourhood } from '../listings/city/neighbourhoods'
import { allMatches, pitchOf, SIDES, squadOf, titleOf } from '../matches/matches'
import type { StoredMatch } from '../matches/records'
import { seesMatch, sideFor } from '../matches/rights'
import { nextTime } from '../soon'
import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'

type Seed = Pick<HappeningItem, 'kind' | 'title' | 'sport' | 'action' | 'spotsLeft' | 'going'> & {
  subtitle: string
  area: Neighbourhood
  place: string
  next: Parameters<typeof nextTime>[1]
  priceKes: number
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
    next: { weekday: 'sunday', hour: 10 },
    priceKes: 0,
    spotsLeft: 5,
    going: 7,
    action: 'join',
  },
]

/** Games around the city, always a little ahead of now. */
const gamesAhead = (world: World): HappeningItem[] =>
  SEEDS.map(({ area, next, priceKes, ...told }) => ({
    ...told,
    id: idOf(`sport:${told.title}`),
    startAt: iso(nextTime(world.now(), next)),
    lat: NEIGHBOURHOODS[area].lat + 0.004,
    lng: NEIGHBOURHOODS[area].lng - 0.003,
    distanceM: null,
    photo: null,
    priceCents: kes(priceKes),
  }))

/** "5-a-side friendly", "Sunday Fives, round 2" */
function occasionOf(world: World, { home, fixture }: StoredMatch): string {
  if (fixture) return `${leagueWith(world, fixture.leagueId).name}, round ${fixture.round}`
  const { format = '' } = teamWith(world, home.id) ?? {}
  return minimumPlayers(format) ? `${format} friendly` : 'Friendly'
}

/** Matches that somebody may come and watch, or plays in. */
const matchesAhead = (world: World, viewer: Person): HappeningItem[] =>
  allMatches(world)
    .filter(({ status, scheduledAt }) => status === 'scheduled' && scheduledAt > world.now())
    .filter((match) => seesMatch(world, viewer, match))
    .map((match) => {
      const pitch = world.listings.get(pitchOf(world, match)?.listingId ?? '')
      const host = teamWith(world, match.home.id)
      return {
        ...{ kind: 'match', id: match.id, title: titleOf(world, match), sport: host?.sport },
        subtitle: occasionOf(world, match),
        startAt: iso(match.scheduledAt),
        place: pitch?.title ?? null,
        lat: pitch?.latitude ?? null,
        lng: pitch?.longitude ?? null,
        ...{ distanceM: null, photo: null, priceCents: null, spotsLeft: null },
        going: SIDES.flatMap((side) => squadOf(world, match, side)).length,
        action: sideFor(world, match, viewer) ? 'mine' : 'watch',
        teams: [match.home, match.away].flatMap((side) => (side ? [{ id: side.id }] : [])),
      }
    })

/** Leagues that teams may still enter. */
const leaguesAhead = (world: World, viewer: Person): HappeningItem[] =>
  allLeagues(world)
    .filter((league) => league.status === 'registration')
    .filter(({ registrationDeadline }) => registrationDeadline > world.now())
    .map((league) => {
      const { id, name, sport, format, seasonName, seasonStart, matchDay, matchTime } = league
      const teams = teamsIn(league).length
      return {
        ...{ kind: 'league', id, title: name, sport },
        subtitle: [format, seasonName].filter(Boolean).join(' · '),
        startAt: iso(firstMatchDay(seasonStart, matchDay, matchTime)),
        ...{ place: null, lat: null, lng: null, distanceM: null, photo: null },
        ...{ priceCents: league.entryFeeCents, priceUnit: 'team' },
        ...{ spotsLeft: league.maxTeams - teams, going: teams },
        action: isTheirs(world, league, viewer) ? 'mine' : isFull(league) ? 'full' : 'join',
      }
    })

export const sportAhead = (world: World, viewer: Person): HappeningItem[] => [
  ...gamesAhead(world),
  ...matchesAhead(world, viewer),
  ...leaguesAhead(world, viewer),
]

/** A game that is a few players short, as a post shows it. */
export function gameWith(world: World, id: string): PickupSummary | null {
  const game = gamesAhead(world).find((item) => item.id === id && item.kind === 'game')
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
