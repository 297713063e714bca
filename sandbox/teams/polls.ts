import type { Poll } from '@/core/api/records/team'
import { DAY_MS, tallyPoll, type PollResponse } from '@/rules'

import type { StoredBooking } from '../bookings/records'
import { iso } from '../http'
import { newId } from '../ids'
import { guestsOn } from '../pickups/pickups'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { titled } from '../titled'
import type { Person, World } from '../world'
import { notifyAll, tellSquad } from './news'
import type { StoredPoll, StoredTeam } from './records'
import { activeMembers, memberIn, nameOf, teamWith } from './teams'

/* Who will play: the squad is asked before a game. */

/** Those that came with a booking move with it. */
const eventAtOf = (world: World, { bookingId, eventAt }: StoredPoll) => {
  const booking = world.bookings.get(bookingId ?? '')
  return booking ? Date.parse(booking.startDatetime) : eventAt
}

/** Answers are taken until kick-off. */
export const isPollOpen = (world: World, poll: StoredPoll) =>
  !poll.isClosed && world.now() < eventAtOf(world, poll)

type Question = Pick<StoredPoll, 'title' | 'eventAt'> & { by: string; bookingId?: string | null }

/** Asks the squad. Whoever asks needn't be told. */
export function askSquad(
  sandbox: Sandbox,
  team: StoredTeam,
  { by, title, eventAt, bookingId = null }: Question,
) {
  team.polls.push({
    id: newId(),
    title,
    eventAt,
    bookingId,
    isClosed: false,
    answers: new Map(),
  })
  const others = activeMembers(team).filter(({ personId }) => personId !== by)
  notifyAll(sandbox, team, others, {
    title: `${team.name}: are you in?`,
    body: titled(title, eventAt),
  })
  tellSquad(sandbox, team)
}

/** Whoever books for a team needn't ask by themselves. */
export function askAboutBooking(sandbox: Sandbox, booking: StoredBooking) {
  const team = teamWith(sandbox.world, booking.teamId ?? '')
  if (!team) return
  askSquad(sandbox, team, {
    by: booking.renterId,
    title: booking.listing ? `Game at ${booking.listing.title}` : 'Game',
    eventAt: Date.parse(booking.startDatetime),
    bookingId: booking.id,
  })
}

/** The booking was cancelled: nobody should turn up. Whoever booked hears of it as their booking. */
export function callOffGame(sandbox: Sandbox, booking: StoredBooking) {
  const { id, teamId, renterId, startDatetime } = booking
  const team = teamWith(sandbox.world, teamId ?? '')
  const poll = team?.polls.find(({ bookingId }) => bookingId === id)
  if (!team || !poll) return
  const body = titled(poll.title, startDatetime)
  Object.assign(poll, { isClosed: true, title: `Called off: ${poll.title}` })
  const told = guestsOn(sandbox.world, (pitch) => pitch.id === id).add(renterId)
  const squad = activeMembers(team).filter(({ personId }) => !told.has(personId ?? ''))
  notifyAll(sandbox, team, squad, { title: `${team.name}: game called off`, body })
}

export function answerPoll(
  sandbox: Sandbox,
  person: Person,
  team: StoredTeam,
  { pollId, response }: { pollId: string; response: PollResponse },
) {
  const poll = team.polls.find(({ id }) => id === pollId)
  if (!poll || !isPollOpen(sandbox.world, poll)) return refuse(409, 'POLL_CLOSED')
  const me = memberIn(team, person)
  if (me) poll.answers.set(me.id, response)
  tellSquad(sandbox, team)
}

const IN_ORDER: readonly PollResponse[] = ['available', 'maybe', 'unavailable']

function viewPoll(world: World, team: StoredTeam, poll: StoredPoll, viewer: Person): Poll {
  const { id, title, bookingId, answers } = poll
  const booking = world.bookings.get(bookingId ?? '')
  const squad = activeMembers(team)
  const responses = squad
    .flatMap((member) => {
      const response = answers.get(member.id)
      const { id: memberId, jerseyNumber } = member
      return response ? [{ memberId, name: nameOf(world, member), jerseyNumber, response }] : []
    })
    .sort((one, other) => IN_ORDER.indexOf(one.response) - IN_ORDER.indexOf(other.response))
  return {
    id,
    title,
    responses,
    eventAt: iso(eventAtOf(world, poll)),
    booking: booking ? { bookingRef: booking.bookingRef } : null,
    open: isPollOpen(world, poll),
    myResponse: answers.get(memberIn(team, viewer)?.id ?? '') ?? null,
    tally: tallyPoll(
      responses.map(({ response }) => response),
      squad.length,
      team.format,
    ),
  }
}

/** Of the games to come, the next first. Those of the last day follow. */
export function pollsFor(world: World, team: StoredTeam, viewer: Person): Poll[] {
  const now = world.now()
  const isOver = (poll: StoredPoll) => eventAtOf(world, poll) <= now
  return team.polls
    .filter((poll) => eventAtOf(world, poll) > now - DAY_MS)
    .sort(
      (one, other) =>
        Number(isOver(one)) - Number(isOver(other)) ||
        eventAtOf(world, one) - eventAtOf(world, other),
    )
    .map((poll) => viewPoll(world, team, poll, viewer))
}
