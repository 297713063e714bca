import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Adventure, AdventureSummary, HostedAdventure } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import type { Position } from '@/core/device/location'
import type { AdventureKind } from '@/rules'

/** Which activities to look for, and from where. */
export type ActivitySearch = {
  kind: AdventureKind
  /** One type of the kind; null for all. */
  type: string | null
  here: Position | null
}

/** Activities whose hosts pay to be seen here. Results do without them when this fails. */
export const sponsoredActivitiesQuery = ({ kind, type, here }: ActivitySearch) =>
  queryOptions({
    // Two decimals are about a kilometre: who moves less finds the same answer.
    queryKey: [
      'activity-sponsored',
      kind,
      type ?? '',
      here?.lat.toFixed(2) ?? '',
      here?.lng.toFixed(2) ?? '',
    ],
    queryFn: async () => {
      const asked = { kind, type, lat: here?.lat, lng: here?.lng }
      const slots = await api<AdventureSummary[]>('GET', at`/promotions/activity-slots${asked}`)
      return slots.filter((slot) => slot.promotionId)
    },
    retry: false,
  })

/** One activity, whole. Its ticket types are counted for one date: the next one, if none is given. */
export const adventureQuery = (id: string, dateId: string | null = null) =>
  queryOptions({
    queryKey: ['adventure', id, dateId],
    queryFn: () => api<Adventure>('GET', at`/adventures/${id}${{ session: dateId }}`),
  })

/** The person's own place on a date. */
export const ticketQuery = (id: string) =>
  queryOptions({
    queryKey: ['adventure-ticket', id],
    queryFn: () => needReply(api<AdventureTicket>('GET', at`/adventures/tickets/${id}`)),
  })

export const myTicketsQuery = queryOptions({
  queryKey: ['adventure-tickets'],
  queryFn: () => api<AdventureTicket[]>('GET', '/adventures/tickets'),
})

/** What the person hosts. */
export const hostedActivitiesQuery = queryOptions({
  queryKey: ['adventures-hosting'],
  queryFn: () => api<HostedAdventure[]>('GET', '/adventures/hosting'),
})
