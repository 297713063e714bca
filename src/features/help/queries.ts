import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { SupportTicket, SupportTicketItem } from '@/core/api/records/support'

/** What the person has asked ZUVO. */
export const ticketsQuery = queryOptions({
  queryKey: ['support-tickets'],
  queryFn: () => needReply(api<SupportTicketItem[]>('GET', '/support/tickets')),
})

export const ticketPath = (id: string) => at`/support/tickets/${id}`

export const ticketQuery = (id: string) =>
  queryOptions({
    queryKey: ['support-ticket', id],
    queryFn: () => needReply(api<SupportTicket>('GET', ticketPath(id))),
  })
