import type { ChatMessage } from '@/core/api/records/chat'
import { MINUTE_MS, type DateText } from '@/rules'

import { dayLabel } from '../dayLabel'

/** What somebody writes within this time after their last message goes on with it. */
const CHAT_GROUP_WINDOW_MS = 5 * MINUTE_MS

export type ChatRow =
  | { kind: 'day'; key: string; label: string }
  | {
      kind: 'msg'
      key: string
      m: ChatMessage
      /** Says above it who wrote it. */
      showSender: boolean
      /** Goes on with the message before it. */
      tight: boolean
    }

const goesOn = (before: ChatMessage | undefined, m: ChatMessage) =>
  before !== undefined &&
  before.type !== 'system' &&
  before.senderId === m.senderId &&
  Date.parse(m.createdAt) - Date.parse(before.createdAt) < CHAT_GROUP_WINDOW_MS

/** A conversation as it is drawn, with a line above each day. Both begin with the oldest. */
export function chatRows(
  messages: readonly ChatMessage[],
  group: boolean,
  today: DateText,
): ChatRow[] {
  let day = ''
  return messages.flatMap((m, index): ChatRow[] => {
    const label = dayLabel(m.createdAt, today)
    const isNewDay = label !== day
    day = label
    const tight = !isNewDay && goesOn(messages[index - 1], m)
    const row = { kind: 'msg', key: m.id, m, showSender: group || !tight, tight } as const
    return isNewDay ? [{ kind: 'day', key: `day-${m.id}`, label }, row] : [row]
  })
}
