import { keepPreviousData, queryOptions, type QueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type {
  ChatListItem,
  ChatMember,
  ChatMessage,
  ChatMessages,
  FoundMessage,
} from '@/core/api/records/chat'

export const conversationPath = (id: string) => at`/chat/threads/${id}`

export const conversationQuery = (id: string) =>
  queryOptions({
    queryKey: ['chat', 'thread', id],
    queryFn: () => api<ChatMessages>('GET', at`${conversationPath(id)}/messages`),
  })

export const membersQuery = (id: string) =>
  queryOptions({
    queryKey: ['chat', 'members', id],
    queryFn: () => api<ChatMember[]>('GET', at`${conversationPath(id)}/members`),
  })

const withMessage = (known: ChatMessages | undefined, message: ChatMessage) =>
  !known || known.messages.some(({ id }) => id === message.id)
    ? known
    : {
        ...known,
        messages: [...known.messages, message].sort(
          (one, other) => Date.parse(one.createdAt) - Date.parse(other.createdAt),
        ),
      }

/** Shows a message that came by itself. An answer that is on its way may not know of it yet. */
export function addMessage(client: QueryClient, message: ChatMessage) {
  const { queryKey } = conversationQuery(message.threadId)
  const add = () => client.setQueryData(queryKey, (known) => withMessage(known, message))
  const query = client.getQueryCache().find({ queryKey, exact: true })
  const coming = query?.state.fetchStatus === 'fetching' ? query.promise : undefined
  add()
  void coming?.then(add, () => {})
}

export const conversationsQuery = queryOptions({
  queryKey: ['chat', 'threads'],
  queryFn: () => api<ChatListItem[]>('GET', '/chat/threads'),
})

/** Too few letters to look for in all messages. */
const SHORTEST = 2
const FOUND_FRESH_MS = 15_000

export const searchQuery = (text: string) =>
  queryOptions({
    queryKey: ['chat', 'search', text],
    queryFn: () => api<FoundMessage[]>('GET', at`/chat/search${{ q: text }}`),
    enabled: text.length >= SHORTEST,
    staleTime: FOUND_FRESH_MS,
    placeholderData: keepPreviousData,
  })
