import type { ChatKind } from '@/core/api/records/chat'
import { DAY_MS } from '@/rules'

import { kept } from '../kept'
import { connectionsOf } from '../people/connections'
import { areFriends, followsPerson } from '../people/relations'
import { areApart } from '../people/sight'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { bothIn, pairOf, threadId, type Thread } from './records'
import { seedThreads } from './seed'
import { isIn, subjectOf } from './subjects'

/** How many conversations with people who aren't friends somebody may start in a day. */
const DIRECT_PER_DAY = 20

const threadsOf = kept((world) => new Map(seedThreads(world).map((thread) => [thread.id, thread])))

export const allThreads = (world: World): Thread[] => [...threadsOf(world).values()]

export const threadFor = (world: World, person: Person, id: string): Thread | undefined => {
  const thread = threadsOf(world).get(id)
  return thread && isIn(world, person, thread) ? thread : undefined
}

const latestIn = ({ messages, startedAt }: Thread) => messages.at(-1)?.at ?? startedAt

/** Somebody's conversations, the latest first. One without a word is there for who opened it. */
export const threadsFor = (world: World, person: Person): Thread[] =>
  allThreads(world)
    .filter(
      (thread) =>
        (thread.messages.length > 0 || thread.startedBy === person.id) &&
        isIn(world, person, thread),
    )
    .sort((one, other) => latestIn(other) - latestIn(one))

const REFUSALS: Record<ChatKind, string> = {
  booking: 'BOOKING_NOT_FOUND',
  venue_enquiry: 'ENQUIRY_NOT_FOUND',
  adventure_session: 'THREAD_NOT_FOUND',
  team_general: 'NOT_IN_TEAM',
  direct: 'NOT_FOUND',
}

/** Says why somebody can't begin to write to another person. */
function refuseDirect(world: World, me: Person, otherId: string) {
  const other = world.people.get(otherId)
  if (!other || other.record.teen) return refuse(404, 'NOT_FOUND')
  if (other.id === me.id) refuse(400, 'CANNOT_MESSAGE_YOURSELF')
  if (areApart(world, me.id, other.id)) refuse(403, 'BLOCKED')

  if (areFriends(world, me.id, other.id)) return
  const isKnown =
    followsPerson(world, me.id, other.id) ||
    followsPerson(world, other.id, me.id) ||
    connectionsOf(world, me).some(({ id }) => id === other.id)
  if (!isKnown) refuse(403, 'NOT_A_CONNECTION')
  const startedToday = allThreads(world).filter(
    ({ kind, startedBy, startedAt, about }) =>
      kind === 'direct' &&
      startedBy === me.id &&
      startedAt > world.now() - DAY_MS &&
      !areFriends(world, ...bothIn(about)),
  )
  if (startedToday.length >= DIRECT_PER_DAY) refuse(429, 'DIRECT_LIMIT')
}

/** The conversation about something, which begins when somebody first asks for it. */
export function openThread(world: World, person: Person, kind: ChatKind, id: string): Thread {
  const about = kind === 'direct' ? pairOf(person.id, id) : id
  const known = threadFor(world, person, threadId(kind, about))
  if (known) return known
  if (kind === 'direct') refuseDirect(world, person, id)
  if (!isIn(world, person, { kind, about })) refuse(403, REFUSALS[kind])
  if (subjectOf(world, { kind, about })?.isWithTeen) refuse(403, 'TEEN_NOT_ALLOWED')
  const thread: Thread = {
    id: threadId(kind, about),
    kind,
    about,
    startedBy: person.id,
    startedAt: world.now(),
    messages: [],
    seen: new Map(),
  }
  threadsOf(world).set(thread.id, thread)
  return thread
}
