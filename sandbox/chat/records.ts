import type { ChatKind } from '@/core/api/records/chat'

import { idOf } from '../ids'

export type StoredMessage = {
  id: string
  at: number
  /** Null where ZUVO itself speaks. */
  senderId: string | null
  content: string
  /** The message that it answers. */
  replyToId: string | null
  /** It may lead people to deal outside ZUVO. */
  isFlagged: boolean
}

export type Thread = {
  id: string
  kind: ChatKind
  /** The id of what it is about: of a direct one, those of both people. */
  about: string
  startedBy: string
  startedAt: number
  /** The oldest first. */
  messages: StoredMessage[]
  /** How many of them each person has seen. */
  seen: Map<string, number>
}

/** There is one conversation about each thing. */
export const threadId = (kind: ChatKind, about: string) => idOf(`thread:${kind}:${about}`)

/** What a direct conversation is about. */
export const pairOf = (one: string, other: string) => [one, other].sort().join(' ')

export const bothIn = (about: string) => {
  const [one = '', other = ''] = about.split(' ')
  return [one, other] as const
}
