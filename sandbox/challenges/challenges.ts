import type { Challenge } from '@/core/api/records/challenge'
import { opponentShareCents } from '@/rules'

import type { StoredBooking } from '../bookings/records'
import { textIn, type Body } from '../http'
import { idOf } from '../ids'
import { kept } from '../kept'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamId } from '../teams/seed'
import { askForShare } from '../teams/shares'
import { teamWith } from '../teams/teams'
import type { World } from '../world'

/** Two teams have agreed to play, and how they share the price of the pitch. */
export const CHALLENGE = idOf('challenge:rovers-eagles')

type StoredChallenge = Pick<Challenge, 'id' | 'challenger' | 'challenged' | 'costSplit'>

const challengesOf = kept((world): Map<string, StoredChallenge> => {
  const side = (key: string) => {
    const { id, name } = teamWith(world, teamId(key)) ?? refuse(404, 'TEAM_NOT_FOUND')
    return { id, name }
  }
  const [challenger, challenged] = [side('rovers'), side('eagles')]
  return new Map([[CHALLENGE, { id: CHALLENGE, challenger, challenged, costSplit: 'fifty_fifty' }]])
})

export const challengeWith = (world: World, id: string) => challengesOf(world).get(id)

/** The challenge that a pitch is booked for, by one of its two teams. */
export function challengeIn(world: World, teamId: string | null, body: Body): string | undefined {
  if (body.challenge_id === undefined) return undefined
  const challenge = challengeWith(world, textIn(body, 'challenge_id'))
  const isTheirs = [challenge?.challenger.id, challenge?.challenged?.id].includes(teamId ?? '')
  return challenge && isTheirs ? challenge.id : refuse(404, 'NOT_FOUND')
}

function opponentsOf(world: World, { teamId, inside }: StoredBooking) {
  const challenge = inside.challengeId ? challengeWith(world, inside.challengeId) : undefined
  if (!challenge) return undefined
  const isChallenger = challenge.challenger.id === teamId
  const team = isChallenger ? challenge.challenged : challenge.challenger
  return team && { team, isChallenger, costSplit: challenge.costSplit }
}

/** What the other team pays of the rental. */
export function opponentsPartOf(world: World, booking: StoredBooking): number {
  const opponents = opponentsOf(world, booking)
  const rentalCents = booking.totalCharged - booking.depositAmount
  return opponents ? opponentShareCents(opponents.costSplit, { ...opponents, rentalCents }) : 0
}

/** Asks the other captain for their team’s part, which goes to whoever has paid. */
export function askOpponents(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  const opponents = opponentsOf(world, booking)
  const amountCents = opponentsPartOf(world, booking)
  if (!opponents || amountCents === 0) return
  const captain = teamWith(world, opponents.team.id)?.members.find(({ role }) => role === 'captain')
  const person = world.people.get(captain?.personId ?? '')
  if (!person) return
  askForShare(sandbox, booking, {
    of: 'opponents',
    name: opponents.team.name,
    personId: person.id,
    payeeId: booking.renterId,
    amount: amountCents,
  })
}
