import type { HappeningItem } from '@/core/api/records/happening'
import { firstMatchDay, minimumPlayers } from '@/rules'

import { iso, isoOrNull } from '../http'
import { isFull, teamsIn } from '../leagues/entries'
import { allLeagues, leagueWith } from '../leagues/leagues'
import type { StoredLeague } from '../leagues/records'
import { NEIGHBOURHOOD_NAMES, NEIGHBOURHOODS } from '../listings/city/neighbourhoods'
import { allMatches, pitchOf, SIDES, squadOf, titleOf } from '../matches/matches'
import type { StoredMatch } from '../matches/records'
import { seesMatch, sideFor } from '../matches/rights'
import { acceptedIn, answerOf, isForTeam, kickOffOf, placesLeft } from '../pickups/pickups'
import { openPickups } from '../pickups/view'
import { playsIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'

/** Games that need players. Without a pitch, the poster says roughly when and where. */
const gamesAhead = (world: World, viewer: Person): HappeningItem[] =>
  openPickups(world, viewer)
    .filter(isForTeam)
    .flatMap((post) => {
      const { id, sport, message, feePerPlayer, area, bookingId, posterId } = post
      const answer = answerOf(post, viewer)?.status
      if (answer === 'declined' || answer === 'withdrawn') return []
      const pitch = world.listings.get(world.bookings.get(bookingId ?? '')?.listingId ?? '')
      const centre = NEIGHBOURHOOD_NAMES.find((name) => name === area)
      const around = centre && NEIGHBOURHOODS[centre]
      const spotsLeft = placesLeft(post)
      const players = `${spotsLeft} player${spotsLeft === 1 ? '' : 's'}`
      return {
        kind: 'game',
        id,
        sport,
        subtitle: message,
        spotsLeft,
        title: `${teamWith(world, post.teamId ?? '')?.name} need ${players}`,
        startAt: isoOrNull(kickOffOf(world, post)),
        place: pitch?.title ?? area,
        lat: pitch?.latitude ?? around?.lat ?? null,
        lng: pitch?.longitude ?? around?.lng ?? null,
        distanceM: null,
        photo: null,
        priceCents: feePerPlayer ?? 0,
        going: acceptedIn(post).length,
        action:
          posterId === viewer.id || answer === 'accepted' ? 'mine' : answer ? 'applied' : 'join',
      }
    })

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
        kind: 'match',
        id: match.id,
        title: titleOf(world, match),
        sport: host?.sport,
        subtitle: occasionOf(world, match),
        startAt: iso(match.scheduledAt),
        place: pitch?.title ?? null,
        lat: pitch?.latitude ?? null,
        lng: pitch?.longitude ?? null,
        distanceM: null,
        photo: null,
        priceCents: null,
        spotsLeft: null,
        going: SIDES.flatMap((side) => squadOf(world, match, side)).length,
        action: sideFor(world, match, viewer) ? 'mine' : 'watch',
        teams: [match.home, match.away].flatMap((side) => (side ? [{ id: side.id }] : [])),
      }
    })

function stepInto(world: World, league: StoredLeague, viewer: Person): HappeningItem['action'] {
  const stands = league.entries
    .filter(({ teamId }) => playsIn(world, viewer, teamId))
    .map(({ status }) => status)
  if (league.organiserId === viewer.id || stands.includes('approved')) return 'mine'
  if (stands.includes('requested')) return 'applied'
  return isFull(league) ? 'full' : 'join'
}

/** Leagues that teams may still enter. */
const leaguesAhead = (world: World, viewer: Person): HappeningItem[] =>
  allLeagues(world)
    .filter((league) => league.status === 'registration')
    .filter(({ registrationDeadline }) => registrationDeadline > world.now())
    .map((league) => {
      const { id, name, sport, format, seasonName, seasonStart, matchDay, matchTime } = league
      const teams = teamsIn(league).length
      return {
        kind: 'league',
        id,
        title: name,
        sport,
        subtitle: [format, seasonName].filter(Boolean).join(' · '),
        startAt: iso(firstMatchDay(seasonStart, matchDay, matchTime)),
        place: null,
        lat: null,
        lng: null,
        distanceM: null,
        photo: null,
        priceCents: league.entryFeeCents,
        priceUnit: 'team',
        spotsLeft: league.maxTeams - teams,
        going: teams,
        action: stepInto(world, league, viewer),
      }
    })

export const sportAhead = (world: World, viewer: Person): HappeningItem[] => [
  ...gamesAhead(world, viewer),
  ...matchesAhead(world, viewer),
  ...leaguesAhead(world, viewer),
]
