import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { HostedEvent, HostedSession } from '@/core/api/records/activity'

export const datePath = (id: string) => at`/adventures/sessions/${id}`

/** A date as its host sees it, with everybody who comes. */
export const hostedDateQuery = (id: string) =>
  queryOptions({
    queryKey: ['adventure-session', id],
    queryFn: () => api<HostedSession>('GET', datePath(id)),
  })

/** The person's own events, with what they have sold and raised. */
export const hostedEventsQuery = queryOptions({
  queryKey: ['adventures', 'hosting', 'event'],
  queryFn: () => api<HostedEvent[]>('GET', '/adventures/hosting?kind=event'),
})
