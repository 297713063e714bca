import { infiniteQueryOptions } from '@tanstack/react-query'

import { api, needReply } from '@/core/api/client'
import type { PastBookingsPage, PastTicketsPage } from '@/core/api/records/past'
import type { AdventureKind } from '@/rules'

const pageOf = <Page>(path: string, only: Record<string, string>, before: string | null) => {
  const asked = new URLSearchParams({ ...only, ...(before && { before }) }).toString()
  return needReply(api<Page>('GET', asked ? `${path}?${asked}` : path))
}

const pages = {
  initialPageParam: null as string | null,
  getNextPageParam: ({ nextBefore }: { nextBefore: string | null }) => nextBefore,
}

/** Where the person has been, the latest first. */
export const pastBookingsQuery = (group: 'all' | 'stays' | 'places' = 'all') =>
  infiniteQueryOptions({
    queryKey: ['bookings-past', group],
    queryFn: ({ pageParam }) =>
      pageOf<PastBookingsPage>('/bookings/past', group === 'all' ? {} : { group }, pageParam),
    ...pages,
  })

/** The activities that they had a ticket for, the latest first. */
export const pastTicketsQuery = (kind: 'all' | AdventureKind = 'all') =>
  infiniteQueryOptions({
    queryKey: ['tickets-past', kind],
    queryFn: ({ pageParam }) =>
      pageOf<PastTicketsPage>(
        '/adventures/tickets/past',
        kind === 'all' ? {} : { kind },
        pageParam,
      ),
    ...pages,
  })
