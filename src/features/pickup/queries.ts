import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { FreeAgent, FreeAgentCard, MyPickups, PickupPost } from '@/core/api/records/pickup'
import type { PickupPostType } from '@/rules'

/** What a screen needs of a query to show its list, or why there is none. */
export type ListOf<Data> = { data: Data | undefined; error: unknown; refetch: () => unknown }

export const openPickupsQuery = (type: PickupPostType) =>
  queryOptions({
    queryKey: ['pickup', type],
    queryFn: () => needReply(api<PickupPost[]>('GET', at`/pickup?type=${type}`)),
  })

export const myPickupsQuery = queryOptions({
  queryKey: ['pickup', 'mine'],
  queryFn: () => needReply(api<MyPickups>('GET', '/pickup/mine')),
})

export const pickupQuery = (id: string) =>
  queryOptions({
    queryKey: ['pickup', id],
    queryFn: () => needReply(api<PickupPost>('GET', at`/pickup/${id}`)),
  })

export const freeAgentsQuery = queryOptions({
  queryKey: ['free-agents'],
  queryFn: () => needReply(api<FreeAgent[]>('GET', '/free-agents')),
})

/** Null while somebody hasn’t told captains anything yet. */
export const ownCardQuery = queryOptions({
  queryKey: ['free-agent'],
  queryFn: async () => (await api<FreeAgentCard | null>('GET', '/free-agent')) ?? null,
})
