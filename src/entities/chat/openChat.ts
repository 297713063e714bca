import { api, needReply } from '@/core/api/client'
import type { ChatKind } from '@/core/api/records/chat'

/**
 * Gives the id of the conversation about something, which begins with the first who ask for it. `id`
 * is that of the booking, enquiry, date of an activity, team or other person.
 */
export async function openChat(kind: ChatKind, id: string): Promise<string> {
  const chat = await needReply(api<{ id: string }>('POST', '/chat/threads', { kind, id }))
  return chat.id
}
