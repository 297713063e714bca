/** What a conversation is about, which also says who is in it. */
export type ChatKind = 'booking' | 'venue_enquiry' | 'adventure_session' | 'team_general' | 'direct'

export type ChatConversation = {
  id: string
  type: ChatKind
  title?: string
  teamId?: string
  bookingId?: string
  memberCount: number
}

/** An item of GET /chat/threads, in the order to show. */
export type ChatListItem = ChatConversation & {
  unread: number
  lastMessage?: { mine: boolean; senderName?: string; content: string; at: string }
}

export type ChatMessage = {
  id: string
  threadId: string
  /** What ZUVO itself says in a conversation is "system". */
  type: 'text' | 'system'
  content: string
  createdAt: string
  senderId?: string
  senderName?: string
  senderHandle?: string
  /** Beside the name, in words: "Host". */
  senderRole?: string
  /** The handles in it that are of people in the conversation, in lower case. */
  mentions: string[]
  replyTo?: { senderId?: string; senderName?: string; senderHandle?: string; snippet: string }
  /** Sent all the same, with a warning. */
  leakageFlagged: boolean
}

/** GET /chat/threads/{id}/messages: all of it, the oldest first. */
export type ChatMessages = { thread: ChatConversation; messages: ChatMessage[] }

/** POST /chat/threads/{id}/messages */
export type SentMessage = { message: ChatMessage; warning?: unknown }

/** An item of GET /chat/threads/{id}/members. */
export type ChatMember = {
  userId: string
  name: string
  handle?: string
  role?: string
  jerseyNumber: number | null
}

/** An item of GET /chat/search. */
export type FoundMessage = {
  id: string
  threadId: string
  threadType: ChatKind
  threadTitle?: string
  snippet: string
  at: string
  mine: boolean
  senderName?: string
}
