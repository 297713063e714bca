import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Dispute } from '@/core/api/records/dispute'

const POLL_MS = 15_000

export const disputePath = (id: string) => at`/disputes/${id}`

export const disputeQuery = (id: string) =>
  queryOptions({
    queryKey: ['dispute', id],
    queryFn: () => needReply(api<Dispute>('GET', disputePath(id))),
    refetchInterval: ({ state }) => (state.data?.status === 'resolved' ? false : POLL_MS),
  })

/** What ZUVO's own people have to decide, in the order in which they should. */
export const openDisputesQuery = queryOptions({
  queryKey: ['ops-disputes'],
  queryFn: () => api<Dispute[]>('GET', '/admin/disputes'),
})
