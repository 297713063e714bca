import type { ChatMessage } from '@/core/api/records/chat'

/** "Victor Barasa: Six, not seven!" */
export const saidBy = ({ senderName = 'Player', content }: ChatMessage, mine = false): string =>
  `${mine ? 'You' : senderName}: ${content}`
