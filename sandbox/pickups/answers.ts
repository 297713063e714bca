import {
  MAX_PLAYERS_NEEDED,
  PICKUP_AREA_MAX,
  PICKUP_MESSAGE_MAX,
  PICKUP_POST_TYPES,
  PICKUP_WHEN,
  pickupExpiry,
  PLAYER_MAX_POSITIONS,
  SKILL_LEVELS,
  TEAM_SPORTS,
} from '@/rules'

import { isCalledOff } from '../bookings/outcome'
import { type Body, choiceIn, countIn, textIfAny, textIn, textsIn, wordsIfAny } from '../http'
import { newId } from '../ids'
import { sendNotice, tellApps, type Push } from '../notifications/push'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { joinAsGuest } from '../teams/joining'
import { teamFor } from '../teams/rights'
import { askForShare, releaseGuest } from '../teams/shares'
import { canLead, memberIn, teamWith } from '../teams/teams'
import { bookingsForTeam } from '../teams/view'
import type { Person, World } from '../world'
import {
  acceptedIn,
  addPickup,
  allPickups,
  answerOf,
  endOf,
  hasPaidFee,
  isForTeam,
  isOpen,
  pickupsIfMade,
  pitchOf,
  placesLeft,
} from './pickups'
import type { StoredAnswer, StoredPickup } from './records'

/* The life of a post, from the call for players to the last one who is in. */

const FEE_MAX_CENTS = 10_000_000

const routeTo = ({ id }: StoredPickup) => `/pickup/${id}`

/** Writes to somebody, and has the open apps of everybody else in it show how it stands. */
function tell(sandbox: Sandbox, post: StoredPickup, to?: string, push?: Push) {
  const route = routeTo(post)
  if (to && push) sendNotice(sandbox, to, { ...push, route })
  for (const id of new Set([post.posterId, ...post.answers.map(({ personId }) => personId)])) {
    if (id !== to) tellApps(sandbox, id, route)
  }
}

const nameOf = (world: World, personId: string) =>
  world.people.get(personId)?.record.full_name ?? 'Somebody'

export const levelIn = (body: Body) =>
  body.skill_level === undefined ? null : choiceIn(body, 'skill_level', SKILL_LEVELS)

/** What only a team asks for: players, for a game that it may have a pitch for. */
function gameIn(world: World, poster: Person, body: Body) {
  if (!body.team_id) refuse(400, 'TEAM_REQUIRED')
  const team = teamFor(world, poster, textIn(body, 'team_id'), 'manage')
  const bookingId = textIfAny(body, 'booking_id') ?? null
  const pitch = bookingsForTeam(world, team).find(({ id }) => id === bookingId)
  const isAhead = pitch && Date.parse(pitch.startDatetime) > world.now()
  if (bookingId && !isAhead) refuse(400, 'INVALID_EVENT_TIME')
  return {
    teamId: team.id,
    sport: team.sport,
    bookingId,
    playersNeeded: countIn(body, 'players_needed', [1, MAX_PLAYERS_NEEDED]),
    feePerPlayer:
      body.fee_per_player_cents === undefined
        ? null
        : countIn(body, 'fee_per_player_cents', [1, FEE_MAX_CENTS]),
  }
}

export function post(sandbox: Sandbox, poster: Person, body: Body): StoredPickup {
  const { world } = sandbox
  const type = choiceIn(body, 'type', PICKUP_POST_TYPES)
  const whenNeeded = choiceIn(body, 'when_needed', PICKUP_WHEN)
  const made: StoredPickup = {
    id: newId(),
    type,
    whenNeeded,
    posterId: poster.id,
    ...(type === 'team_seeking_players'
      ? gameIn(world, poster, body)
      : {
          teamId: null,
          bookingId: null,
          playersNeeded: 0,
          feePerPlayer: null,
          sport: choiceIn(body, 'sport', TEAM_SPORTS),
        }),
    positions: textsIn(body, 'positions', PLAYER_MAX_POSITIONS),
    skillLevel: levelIn(body),
    area: wordsIfAny(body, 'area', PICKUP_AREA_MAX),
    message: wordsIfAny(body, 'message', PICKUP_MESSAGE_MAX),
    closesAt: pickupExpiry(whenNeeded, world.now()),
    answers: [],
    ending: null,
  }
  const hasOne = allPickups(world).some(
    (one) => isOpen(one) && one.posterId === poster.id && one.sport === made.sport,
  )
  if (hasOne) refuse(409, 'PICKUP_POST_EXISTS')
  addPickup(world, made)
  tell(sandbox, made)
  return made
}

/** A player asks to join the game, or a captain asks the player into a team. */
export function apply(sandbox: Sandbox, post: StoredPickup, by: Person, body: Body) {
  const { world } = sandbox
  if (post.posterId === by.id) refuse(400, 'CANNOT_APPLY_OWN_POST')
  if (answerOf(post, by)) refuse(409, 'ALREADY_APPLIED')
  if (!isOpen(post)) refuse(409, 'PICKUP_CLOSED')
  // The squad says in its own poll who will play. A guest of another game may ask again.
  const role = memberIn(teamWith(world, post.teamId ?? ''), by)?.role
  if (role && role !== 'guest') refuse(409, 'ALREADY_MEMBER')
  const team = isForTeam(post) ? null : invitingTeam(world, post, by, body)
  const message = wordsIfAny(body, 'message', PICKUP_MESSAGE_MAX)
  const answer = { id: newId(), personId: by.id, teamId: team?.id ?? null, message }
  post.answers.push({ ...answer, status: 'pending' })
  const name = nameOf(world, by.id)
  tell(sandbox, post, post.posterId, {
    title: team
      ? `${team.name} want you to play`
      : `${name} wants to play for ${teamWith(world, post.teamId ?? '')?.name}`,
    body: message ?? (team ? `${name} invites you.` : 'Accept, and they’re in.'),
  })
}

function invitingTeam(world: World, { sport, posterId }: StoredPickup, by: Person, body: Body) {
  if (!body.team_id) return refuse(400, 'TEAM_REQUIRED')
  const team = teamFor(world, by, textIn(body, 'team_id'), 'manage')
  const player = world.people.get(posterId)
  if (player && memberIn(team, player)) refuse(409, 'ALREADY_MEMBER')
  return team.sport === sport ? team : refuse(409, 'SPORT_MISMATCH')
}

export function withdraw(sandbox: Sandbox, post: StoredPickup, by: Person) {
  const answer = answerOf(post, by)
  if (!answer) return refuse(404, 'APPLICATION_NOT_FOUND')
  if (answer.status !== 'pending') refuse(409, 'APPLICATION_CLOSED')
  answer.status = 'withdrawn'
  tell(sandbox, post)
}

/** Takes whoever has answered into the game, or turns them down. */
export function decide(
  sandbox: Sandbox,
  post: StoredPickup,
  by: Person,
  { answerId, isWelcome }: { answerId: string; isWelcome: boolean },
) {
  const { world } = sandbox
  if (post.posterId !== by.id) refuse(403, 'NOT_YOUR_POST')
  const answer = post.answers.find(({ id }) => id === answerId)
  if (!answer) return refuse(404, 'APPLICATION_NOT_FOUND')
  if (answer.status !== 'pending') refuse(409, 'APPLICATION_CLOSED')
  if (!isWelcome) return turnDown(sandbox, post, answer)
  if (!isOpen(post)) refuse(409, 'PICKUP_CLOSED')

  const team = teamWith(world, answer.teamId ?? post.teamId ?? '')
  const player = world.people.get(isForTeam(post) ? answer.personId : post.posterId)
  // Whoever has invited may speak for the team no longer.
  if (!team || !player || (answer.teamId && !mayInvite(world, answer))) {
    return refuse(409, 'APPLICATION_CLOSED')
  }
  joinAsGuest(sandbox, team, player)
  answer.status = 'accepted'
  const isIn = isForTeam(post)
  tell(sandbox, post, answer.personId, {
    title: isIn ? `You’re in! You play for ${team.name}` : `${nameOf(world, by.id)} plays for you`,
    body: isIn ? 'Say hi in the team chat.' : `They have joined ${team.name} as a guest.`,
  })
  askForFee(sandbox, post, player)
  if (isIn && placesLeft(post) === 0) end(sandbox, post, 'full')
}

const mayInvite = (world: World, { personId, teamId }: StoredAnswer) => {
  const captain = world.people.get(personId)
  return captain !== undefined && canLead(world, captain, teamId ?? '')
}

/** With a pitch, it goes to whoever has posted the game; without one it is paid there. */
function askForFee(sandbox: Sandbox, post: StoredPickup, player: Person) {
  const pitch = pitchOf(sandbox.world, post)
  if (!pitch || !post.feePerPlayer) return
  askForShare(sandbox, pitch, {
    of: 'guest',
    name: nameOf(sandbox.world, player.id),
    amount: post.feePerPlayer,
    personId: player.id,
    payeeId: post.posterId,
    onPaid: () => tell(sandbox, post),
  })
}

function turnDown(sandbox: Sandbox, post: StoredPickup, answer: StoredAnswer) {
  const { world } = sandbox
  answer.status = 'declined'
  const who = isForTeam(post)
    ? teamWith(world, post.teamId ?? '')?.name
    : nameOf(world, post.posterId)
  tell(sandbox, post, answer.personId, {
    title: 'Not this time',
    body: `${who ?? 'The team'} can’t this time. There are other games.`,
  })
}

/** Closes a post, for a reason in a word. Who still waits hears of it. */
function end(sandbox: Sandbox, post: StoredPickup, ending: string) {
  post.ending = ending
  for (const answer of post.answers) {
    if (answer.status === 'pending') turnDown(sandbox, post, answer)
  }
  tell(sandbox, post)
}

export function close(sandbox: Sandbox, post: StoredPickup, by: Person) {
  if (post.posterId !== by.id) refuse(403, 'NOT_YOUR_POST')
  if (isOpen(post)) end(sandbox, post, 'closed')
}

/** Those who are in hear of it, too: they would stand before a closed gate. */
function callOff(sandbox: Sandbox, post: StoredPickup) {
  end(sandbox, post, CALLED_OFF)
  const isRefunded = pitchOf(sandbox.world, post)?.status === 'refunded'
  const [title, why] = isRefunded
    ? ['Your game was refunded', 'All of its pitch was refunded.']
    : ['Game called off', 'Its pitch was cancelled.']
  for (const { personId } of acceptedIn(post)) {
    const hasPaid = hasPaidFee(sandbox.world, post, personId)
    const back = hasPaid ? ' What you have paid for your place is back in your wallet.' : ''
    tell(sandbox, post, personId, { title, body: `${why}${back}` })
  }
}

const CALLED_OFF = 'called off'

function endingOf(world: World, post: StoredPickup): string | null {
  const poster = world.people.get(post.posterId)
  if (!poster || (post.teamId && !canLead(world, poster, post.teamId))) return 'closed'
  return endOf(world, post) <= world.now() ? 'expired' : null
}

/** Until kick-off, the place of somebody who has left the squad is free again. */
function missPlayers(sandbox: Sandbox, post: StoredPickup) {
  const { world } = sandbox
  const team = teamWith(world, post.teamId ?? '')
  if (!team || endOf(world, post) <= world.now()) return
  const pitch = pitchOf(world, post)
  for (const answer of acceptedIn(post)) {
    const player = world.people.get(answer.personId)
    if (player && memberIn(team, player)) continue
    answer.status = 'withdrawn'
    if (pitch) releaseGuest(sandbox, pitch, answer.personId)
    if (post.ending === 'full') post.ending = null
    tell(sandbox, post, post.posterId, {
      title: `${nameOf(world, answer.personId)} no longer plays for ${team.name}`,
      body: 'Their place in the game is free again.',
    })
  }
}

/** Posts close with their time, with their pitch, and with whoever spoke for the team. */
export function endPickups(sandbox: Sandbox) {
  for (const post of pickupsIfMade(sandbox.world)) {
    const pitch = pitchOf(sandbox.world, post)
    const isOff = pitch !== undefined && isCalledOff(pitch)
    if (isOff && post.ending !== CALLED_OFF) callOff(sandbox, post)
    if (!isOff) missPlayers(sandbox, post)
    const ending = isOpen(post) && endingOf(sandbox.world, post)
    if (ending) end(sandbox, post, ending)
  }
}
