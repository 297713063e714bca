import type { ChatConversation, ChatMember } from '@/core/api/records/chat'
import { joined } from '@/core/format/lines'

type Known = {
  thread: ChatConversation
  members: readonly ChatMember[]
  myId?: string
}

const partsOf = ({ title = '' }: ChatConversation) => title.split(' · ')

/** What stands above a conversation, and who or what it is about. */
export function headerText({ thread, members, myId }: Known): [title: string, about?: string] {
  const other = members.find(({ userId }) => userId !== myId)
  const withOther = other && `with ${other.name}`
  const [first, ...rest] = partsOf(thread)
  switch (thread.type) {
    case 'booking':
      return [first || 'Chat', joined(rest.join(' · ') || 'Booking', withOther)]
    case 'venue_enquiry':
      return [first || 'Chat', joined('Enquiry', withOther)]
    case 'team_general':
      return [thread.title || 'Chat', `${thread.memberCount} members · tap for team`]
    case 'adventure_session':
      return [thread.title || 'Chat', `${thread.memberCount} in the group · host & attendees`]
    default:
      return [thread.title || 'Chat']
  }
}

export const typingText = (typists: readonly { name: string }[]) =>
  typists.length > 1
    ? `${typists.length} people are typing…`
    : typists[0] && `${typists[0].name} is typing…`
