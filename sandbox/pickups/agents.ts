import type { FreeAgent } from '@/core/api/records/pickup'
import {
  PLAYER_AVAILABILITY_MAX,
  PLAYER_BIO_MAX,
  PLAYER_MAX_AREAS,
  PLAYER_MAX_POSITIONS,
  PLAYER_MAX_SPORTS,
  TEAM_SPORTS,
  type TeamSport,
} from '@/rules'

import { type Body, choiceIn, textsIn, wordsIfAny } from '../http'
import { kept } from '../kept'
import { statsOfPerson } from '../matches/figures'
import { seesPerson } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { invite } from '../teams/inviting'
import { teamFor } from '../teams/rights'
import type { Person, World } from '../world'
import { levelIn } from './answers'
import { seedCards } from './seed'
import { bandOf } from './view'

export const cardsOf = kept(seedCards)

function sportsIn(body: Body): TeamSport[] {
  const sports = textsIn(body, 'sports', PLAYER_MAX_SPORTS).flatMap(
    (sport) => TEAM_SPORTS.find((one) => one === sport && one !== 'other') ?? [],
  )
  return sports.length > 0 ? sports : refuse(400, 'VALIDATION_FAILED', { field: 'sports' })
}

export const saveCard = (world: World, { id }: Person, body: Body) =>
  void cardsOf(world).set(id, {
    discoverable: choiceIn(body, 'discoverable', [true, false]),
    sports: sportsIn(body),
    positions: textsIn(body, 'positions', PLAYER_MAX_POSITIONS),
    areas: textsIn(body, 'areas', PLAYER_MAX_AREAS),
    skillLevel: levelIn(body),
    availability: wordsIfAny(body, 'availability', PLAYER_AVAILABILITY_MAX),
    bio: wordsIfAny(body, 'bio', PLAYER_BIO_MAX),
  })

/** "Grace M." */
const shortName = ({ record }: Person) => {
  const [first = 'Somebody', ...others] = (record.full_name ?? '').split(' ')
  const initial = others.at(-1)?.[0]
  return initial ? `${first} ${initial}.` : first
}

/** A player’s card, for somebody who comes upon it. */
function cardFor(world: World, viewer: Person, userId: string) {
  const player = world.people.get(userId)
  const card = cardsOf(world).get(userId)
  const isThere = player && player !== viewer && seesPerson(world, viewer, player)
  return isThere && card?.discoverable ? { player, card } : null
}

/** Who would like to be found, the latest first. */
export const freeAgents = (world: World, viewer: Person): FreeAgent[] =>
  [...cardsOf(world).keys()].reverse().flatMap((userId) => {
    const found = cardFor(world, viewer, userId)
    if (!found) return []
    const { player, card } = found
    const { discoverable: _, ...told } = card
    return [
      {
        ...told,
        userId,
        name: shortName(player),
        bandLabel: bandOf(player),
        stats: statsOfPerson(world, userId),
      },
    ]
  })

export function inviteAgent(sandbox: Sandbox, captain: Person, userId: string, teamId: string) {
  const { world } = sandbox
  const { card } = cardFor(world, captain, userId) ?? refuse(404, 'USER_NOT_FOUND')
  const team = teamFor(world, captain, teamId, 'manage')
  if (!card.sports.includes(team.sport)) refuse(409, 'SPORT_MISMATCH')
  invite(sandbox, captain, team, { personId: userId, name: '', role: 'guest' })
}
