import type {
  ChatConversation,
  ChatListItem,
  ChatMember,
  ChatMessage,
  FoundMessage,
} from '@/core/api/records/chat'
import { extractMentions } from '@/rules'

import { iso } from '../http'
import { handlesOf } from '../people/people'
import type { Person, World } from '../world'
import type { StoredMessage, Thread } from './records'
import { peopleIn, subjectOf } from './subjects'

const nameOf = (world: World, id: string | null) =>
  world.people.get(id ?? '')?.record.full_name ?? undefined

export function conversationFor(world: World, thread: Thread, viewer: Person): ChatConversation {
  const { id, kind, about } = thread
  return {
    id,
    type: kind,
    title: subjectOf(world, thread)?.title(viewer),
    teamId: kind === 'team_general' ? about : undefined,
    bookingId: kind === 'booking' ? about : undefined,
    memberCount: peopleIn(world, thread).length,
  }
}

/** What others have written since somebody last looked. */
export const unreadBy = ({ messages, seen }: Thread, { id }: Person) =>
  messages.slice(seen.get(id) ?? 0).filter(({ senderId }) => senderId !== id).length

export function listItem(world: World, thread: Thread, viewer: Person): ChatListItem {
  const last = thread.messages.at(-1)
  return {
    ...conversationFor(world, thread, viewer),
    unread: unreadBy(thread, viewer),
    lastMessage: last && {
      mine: last.senderId === viewer.id,
      senderName: nameOf(world, last.senderId),
      content: last.content,
      at: iso(last.at),
    },
  }
}

export const membersFor = (world: World, thread: Thread): ChatMember[] =>
  peopleIn(world, thread).map((person) => {
    const { role, jerseyNumber = null } = subjectOf(world, thread)?.partOf?.(person) ?? {}
    return {
      userId: person.id,
      name: person.record.full_name ?? '',
      handle: person.record.handle ?? undefined,
      role,
      jerseyNumber,
    }
  })

/** Of what somebody answers, so much is repeated. */
const SNIPPET = 120

const shortened = (text: string, most = SNIPPET) => {
  const letters = [...text]
  return letters.length > most ? `${letters.slice(0, most).join('')}…` : text
}

/** Messages as everybody in the conversation reads them. */
export function messagesFor(world: World, thread: Thread) {
  const handles = new Set(peopleIn(world, thread).flatMap(handlesOf))
  const subject = subjectOf(world, thread)
  const sender = (id: string | null) => {
    const person = world.people.get(id ?? '')
    return {
      senderId: id ?? undefined,
      senderName: nameOf(world, id),
      senderHandle: person?.record.handle ?? undefined,
    }
  }
  return ({ id, at, senderId, content, replyToId, isFlagged }: StoredMessage): ChatMessage => {
    const answered = thread.messages.find((message) => message.id === replyToId)
    const person = world.people.get(senderId ?? '')
    return {
      id,
      threadId: thread.id,
      type: senderId ? 'text' : 'system',
      content,
      createdAt: iso(at),
      ...sender(senderId),
      senderRole: person && subject?.partOf?.(person).role,
      mentions: extractMentions(content).filter((handle) => handles.has(handle)),
      replyTo: answered && {
        ...sender(answered.senderId),
        snippet: shortened(answered.content),
      },
      leakageFlagged: isFlagged,
    }
  }
}

const MOST_FOUND = 30
/** What stands before the words that were looked for. */
const LEAD = 30

/** Messages with these words in somebody's conversations, the latest first. */
export const search = (
  world: World,
  threads: readonly Thread[],
  { viewer, text }: { viewer: Person; text: string },
): FoundMessage[] =>
  threads
    .flatMap((thread) => thread.messages.map((message) => ({ thread, message })))
    .flatMap(({ thread, message: { id, at, senderId, content } }) => {
      const start = content.toLowerCase().indexOf(text.trim().toLowerCase())
      if (start < 0) return []
      const from = start > LEAD ? content.lastIndexOf(' ', start - LEAD / 2) + 1 : 0
      return {
        id,
        threadId: thread.id,
        threadType: thread.kind,
        threadTitle: subjectOf(world, thread)?.title(viewer),
        snippet: (from > 0 ? '…' : '') + shortened(content.slice(from)),
        at: iso(at),
        mine: senderId === viewer.id,
        senderName: nameOf(world, senderId),
      }
    })
    .sort((one, other) => other.at.localeCompare(one.at))
    .slice(0, MOST_FOUND)
