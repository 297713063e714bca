import type { SentMessage } from '@/core/api/records/chat'
import { detectLeakage } from '@/rules'

import { textIfAny, type Body } from '../http'
import { newId } from '../ids'
import { readNotices } from '../notifications/inbox'
import { sendPush, tellApps } from '../notifications/push'
import { areApart } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { bothIn, type StoredMessage, type Thread } from './records'
import { peopleIn, subjectOf } from './subjects'
import { messagesFor } from './view'

const MESSAGE_MAX = 2000

/** Everybody else in it has left ZUVO. */
function isAbandoned(world: World, thread: Thread) {
  const people = peopleIn(world, thread)
  const left = people.filter(({ closedAt }) => closedAt)
  return left.length > 0 && people.length - left.length < 2
}

/** One of two has blocked the other, or left: what they wrote stays, and there it ends. */
export const isEnded = (world: World, thread: Thread) =>
  (thread.kind === 'direct' && areApart(world, ...bothIn(thread.about))) ||
  isAbandoned(world, thread)

/** Where a push about a conversation leads. */
export const routeOf = ({ id }: Thread) => `/chat/${id}`

/** What has been seen is no news any more, on all phones of that person. */
export function see(sandbox: Pick<Sandbox, 'hub' | 'world'>, thread: Thread, { id }: Person) {
  thread.seen.set(id, thread.messages.length)
  sandbox.hub.tell(id, 'chat', 'chat:unread')
  const wasNews = readNotices(sandbox.world, id, ({ route }) => route === routeOf(thread))
  if (wasNews) tellApps(sandbox, id, routeOf(thread))
}

/** Everybody hears of a message: where the conversation is in front by itself, else by a push. */
function announce(sandbox: Sandbox, thread: Thread, message: StoredMessage) {
  const { world, hub } = sandbox
  const shown = messagesFor(world, thread)(message)
  for (const person of peopleIn(world, thread)) {
    const isThere = hub.tellFollowing(person.id, thread.id, 'chat:message', shown)
    hub.tell(person.id, 'chat', 'chat:unread')
    if (isThere || person.id === message.senderId) continue
    const title = subjectOf(world, thread)?.title(person).split(' · ')[0]
    const from = shown.senderName ?? 'ZUVO'
    sendPush(sandbox, person, {
      title: thread.kind === 'direct' ? from : `${from} · ${title}`,
      body: message.content,
      route: routeOf(thread),
    })
  }
}

export function sendMessage(
  sandbox: Sandbox,
  thread: Thread,
  sender: Person,
  body: Body,
): SentMessage {
  const { world } = sandbox
  const content = typeof body.content === 'string' ? body.content.trim() : ''
  if (!content) refuse(400, 'EMPTY_MESSAGE')
  if (content.length > MESSAGE_MAX) refuse(400, 'VALIDATION_FAILED', { field: 'content' })
  if (isEnded(world, thread)) refuse(403, 'BLOCKED')
  const replyToId = textIfAny(body, 'reply_to_id') ?? null
  if (replyToId && !thread.messages.some(({ id }) => id === replyToId)) {
    refuse(404, 'REPLY_NOT_FOUND')
  }
  const { level } = detectLeakage(content)
  const isDeal = thread.kind === 'booking' || thread.kind === 'venue_enquiry'
  if (level === 'high' && isDeal) refuse(400, 'MESSAGE_BLOCKED')

  const isFlagged = level === 'high' || level === 'medium'
  const message = {
    id: newId(),
    at: world.now(),
    senderId: sender.id,
    content,
    replyToId,
    isFlagged,
  }
  thread.messages.push(message)
  thread.seen.set(sender.id, thread.messages.length)
  announce(sandbox, thread, message)
  return { message: messagesFor(world, thread)(message), ...(isFlagged && { warning: level }) }
}
