import type { ChatMember } from '@/core/api/records/chat'
import type { HandleSuggestion } from '@/entities/person/useHandleSuggestions'
import { ROLE_LABEL } from '@/entities/team/looks'

const subOf = ({ role, jerseyNumber }: ChatMember) =>
  role === 'captain' || role === 'vice_captain'
    ? ROLE_LABEL[role]
    : jerseyNumber === null
      ? undefined
      : `#${jerseyNumber}`

/** Those in a conversation whose handle, or a word of whose name, begins with what is typed. */
export const mentionable =
  (members: readonly ChatMember[], myId?: string) =>
  (typed: string): HandleSuggestion[] =>
    members.flatMap((member) => {
      const { userId: id, name, handle } = member
      if (!handle || id === myId) return []
      const words = [handle, ...name.toLowerCase().split(/\s+/)]
      if (!words.some((word) => word.startsWith(typed))) return []
      return { kind: 'user', id, name, handle, sub: subOf(member) }
    })
