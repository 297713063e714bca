import { opponentShareCents, teamsPartCents } from '@/rules'

import { isOn } from '../bookings/outcome'
import { replacedHoldIds } from '../bookings/ownHolds'
import type { StoredBooking } from '../bookings/records'
import { textIn, type Body } from '../http'
import type { StoredListing } from '../listings/records'
import { titleOf } from '../matches/matches'
import { timeOf } from '../matches/notices'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { askForShare } from '../teams/shares'
import { canLead, captainOf, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import {
  agreedTime,
  challengesIfMade,
  challengeWith,
  isOf,
  matchOf,
  otherSide,
  pitchFor,
  sidesOf,
  statusOf,
} from './challenges'
import { tell } from './news'
import type { StoredChallenge } from './records'

/* The pitch of two teams that have agreed to play. */

export const isHeldFor = ({ inside, status }: StoredBooking, { id }: StoredChallenge) =>
  inside.challengeId === id && status === 'pending_payment'

type Wanted = { listing: StoredListing; start: Date; end: Date; teamId: string | null }

/** The challenge that a pitch is booked for: by a captain of the two teams, for the agreed time, once. */
export function challengeIn(
  world: World,
  renter: Person,
  { teamId, ...wanted }: Wanted,
  body: Body,
): string | undefined {
  if (body.challenge_id === undefined) return undefined
  const challenge = challengeWith(world, textIn(body, 'challenge_id'))
  if (!teamId || !challenge || !isOf(challenge, teamId)) return refuse(404, 'CHALLENGE_NOT_FOUND')
  if (!canLead(world, renter, teamId)) refuse(403, 'NOT_TEAM_MANAGER')

  const time = agreedTime(world, challenge)
  if (!time) return refuse(409, 'NOT_AGREED_YET')
  const own = replacedHoldIds(world, renter, { ...wanted, challengeId: challenge.id })
  const other = [...world.bookings.values()].find(
    (booking) =>
      booking.inside.challengeId === challenge.id && isOn(booking) && !own.includes(booking.id),
  )
  if (other?.status === 'pending_payment') refuse(409, 'CHALLENGE_BEING_BOOKED')
  if (other) refuse(409, 'CHALLENGE_ALREADY_BOOKED')
  if (statusOf(world, challenge) !== 'accepted') refuse(409, 'CHALLENGE_CLOSED')
  const isThen =
    wanted.start.getTime() === Date.parse(time.start) &&
    wanted.end.getTime() === Date.parse(time.end)
  return isThen ? challenge.id : refuse(409, 'BOOKING_TIME_MISMATCH')
}

function opponentsOf(world: World, { teamId, inside }: StoredBooking) {
  const challenge = inside.challengeId ? challengeWith(world, inside.challengeId) : undefined
  const team = challenge && otherSide(challenge, teamId ?? '')
  if (!challenge || !team) return undefined
  const isChallenger = challenge.challenger.id === teamId
  return { challenge, team, isChallenger, costSplit: challenge.costSplit }
}

/** What the other team pays of the rental that sponsors have left. */
export function opponentsPartOf(world: World, booking: StoredBooking): number {
  const opponents = opponentsOf(world, booking)
  const rentalCents = teamsPartCents(booking)
  return opponents ? opponentShareCents(opponents.costSplit, { ...opponents, rentalCents }) : 0
}

/** The paid booking is where they play, and the other captain is asked for their team’s part. */
export function playOn(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  const opponents = opponentsOf(world, booking)
  const match = opponents && matchOf(world, opponents.challenge)
  if (!match) return
  match.bookingId = booking.id
  opponents.challenge.isPitchTold = true
  tell(sandbox, opponents.challenge, {
    to: sidesOf(opponents.challenge).map(({ id }) => id),
    by: world.people.get(booking.renterId),
    title: `${titleOf(world, match)} has a pitch`,
    body: `${booking.listing?.title}, ${timeOf(match)}`,
  })
  askOpponents(sandbox, booking, opponents.team.id)
}

/** Their part goes to whoever has paid. */
function askOpponents(sandbox: Sandbox, booking: StoredBooking, teamId: string) {
  const { world } = sandbox
  const amount = opponentsPartOf(world, booking)
  const team = teamWith(world, teamId)
  const person = team && world.people.get(captainOf(team)?.personId ?? '')
  if (amount === 0 || !person) return
  askForShare(sandbox, booking, {
    of: 'opponents',
    name: team.name,
    amount,
    personId: person.id,
    payeeId: booking.renterId,
  })
}

/** Where a pitch was cancelled, both captains hear that another is to be found. */
export function missPitches(sandbox: Sandbox) {
  const { world } = sandbox
  for (const challenge of challengesIfMade(world)) {
    if (!challenge.isPitchTold || pitchFor(world, challenge)) continue
    challenge.isPitchTold = false
    if (statusOf(world, challenge) !== 'accepted') continue
    tell(sandbox, challenge, {
      to: sidesOf(challenge).map(({ id }) => id),
      title: `${challenge.challenger.name} vs ${challenge.challenged?.name} needs another pitch`,
      body: 'The one that was booked is cancelled.',
    })
  }
}
