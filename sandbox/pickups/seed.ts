import type { FreeAgentCard } from '@/core/api/records/pickup'
import { pickupExpiry, type TeamSport } from '@/rules'

import { idOf } from '../ids'
import { idBehind } from '../people/handles'
import { teamId } from '../teams/seed'
import { captainOf, teamWith } from '../teams/teams'
import type { World } from '../world'
import type { StoredAnswer, StoredCards, StoredPickup } from './records'

/** By what posts on the wall call it. */
export const pickupId = (name: string) => idOf(`pickup:${name}`)

const answer = (by: string, status: StoredAnswer['status'], message: string | null = null) => ({
  id: idOf(`answer:${by}`),
  personId: idBehind(by),
  teamId: null,
  message,
  status,
})

type Seed = Partial<Omit<StoredPickup, 'id'>> & Pick<StoredPickup, 'whenNeeded' | 'message'>

const GAMES: (Seed & { name: string; team: string })[] = [
  {
    name: 'Two short for the return leg',
    team: 'united',
    playersNeeded: 2,
    whenNeeded: 'this_weekend',
    positions: ['Winger', 'Defender'],
    skillLevel: 'casual',
    bookingId: idOf('booking:return-leg'),
    feePerPlayer: 25_000,
    message: 'Friendly level, bibs are there.',
    answers: [answer('dj_omosh', 'pending', 'I’m a striker, but I can run backwards.')],
  },
  {
    name: 'Tennis doubles, a fourth wanted',
    team: 'aunties',
    playersNeeded: 1,
    whenNeeded: 'this_week',
    area: 'Kilimani',
    feePerPlayer: 30_000,
    message: 'Somebody who can serve.',
  },
  {
    name: 'Sunday basketball, all welcome',
    team: 'hoops',
    playersNeeded: 5,
    whenNeeded: 'this_weekend',
    area: 'Kilimani',
    skillLevel: 'casual',
    message: 'Wood Avenue, Sunday at ten. Half court, winners stay on.',
    answers: [answer('eve_nyams', 'accepted', 'Exams are done!')],
  },
]

const PLAYERS: (Seed & { by: string; sport: TeamSport })[] = [
  {
    by: 'chege_rides',
    sport: 'football',
    whenNeeded: 'this_week',
    area: 'Ngong',
    positions: ['Goalkeeper'],
    skillLevel: 'intermediate',
    message: 'I bring my own gloves, and come by bicycle.',
  },
  {
    by: 'clara_nbo',
    sport: 'volleyball',
    whenNeeded: 'flexible',
    area: 'Lavington',
    positions: ['Setter', 'Libero'],
    skillLevel: 'competitive',
    message: 'Played in Uppsala. Nakuja na maji yangu!',
  },
]

/** Games that need players and players who need a game, before anybody uses the sandbox. */
export function seedPickups(world: World): StoredPickup[] {
  const pickup = (seed: Seed & Pick<StoredPickup, 'id' | 'type' | 'sport' | 'posterId'>) => ({
    teamId: null,
    bookingId: null,
    positions: [],
    playersNeeded: 1,
    area: null,
    skillLevel: null,
    feePerPlayer: null,
    answers: [],
    ending: null,
    closesAt: pickupExpiry(seed.whenNeeded, world.now()),
    ...seed,
  })
  return [
    ...GAMES.map(({ name, team: key, answers = [], ...seed }) => {
      const team = teamWith(world, teamId(key))
      const posterId = team && captainOf(team)?.personId
      if (!posterId) throw new Error(`nobody speaks for ${key}`)
      return pickup({
        id: pickupId(name),
        type: 'team_seeking_players',
        sport: team.sport,
        posterId,
        teamId: team.id,
        ...seed,
        answers: answers.map((one) => ({ ...one })),
      })
    }),
    ...PLAYERS.map(({ by, ...seed }) =>
      pickup({
        id: pickupId(by),
        type: 'player_seeking_team',
        posterId: idBehind(by),
        ...seed,
      }),
    ),
  ]
}

const CARDS: Record<string, Partial<FreeAgentCard>> = {
  felix_ke: {
    positions: ['Winger', 'Striker'],
    areas: ['Parklands', 'Westlands'],
    skillLevel: 'intermediate',
    availability: 'Weekday evenings',
    bio: 'Left foot, mostly.',
  },
  eve_nyams: {
    sports: ['basketball', 'netball'],
    positions: ['Shooting guard', 'GA'],
    areas: ['Kahawa West', 'Kilimani'],
    skillLevel: 'competitive',
    availability: 'Weekends',
    bio: 'I keep my own statistics.',
  },
  lulu_amani: {
    positions: ['Midfielder'],
    areas: ['Kileleshwa'],
    skillLevel: 'casual',
    availability: 'Saturday mornings, after the birds',
  },
  nadia_p: { sports: ['tennis'], areas: ['Parklands'], availability: 'Any evening but Friday' },
  // Looks for nobody at the moment.
  kelvin_kib: { discoverable: false, areas: ['Roysambu'] },
}

export const seedCards = (): StoredCards =>
  new Map(
    Object.entries(CARDS).map(([handle, card]) => [
      idBehind(handle),
      {
        discoverable: true,
        sports: ['football'],
        positions: [],
        areas: [],
        skillLevel: null,
        availability: null,
        bio: null,
        ...card,
      },
    ]),
  )
