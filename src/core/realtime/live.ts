import { useQueryClient, type QueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'

import {
  refreshActivities,
  refreshBooking,
  refreshEnquiry,
  refreshWallet,
} from '@/core/cache/refresh'

import { liveSocket } from './sockets'

const idIn = (route: string, start: string) =>
  new RegExp(`^${start}([0-9a-f-]{36})`).exec(route)?.[1]

/** A notice in the inbox tells by its route what else has changed. */
function refreshByRoute(client: QueryClient, route: unknown) {
  void client.invalidateQueries({ queryKey: ['notifications'] })
  if (typeof route !== 'string') return
  const booking = idIn(route, '/booking/')
  if (booking) refreshBooking(client, booking)
  const enquiry = idIn(route, '/enquiry/')
  if (enquiry) refreshEnquiry(client, enquiry)
  if (route.startsWith('/adventure')) refreshActivities(client)
}

/** What the server tells of, by the first element of its query keys. */
const TOLD_OF: ReadonlySet<unknown> = new Set([
  'booking',
  'bookings',
  'session',
  'notifications',
  'wallet',
  'payouts',
  'enquiry',
  'enquiries',
])

/** While on, whatever changes on the server is fetched again by the screens that show it. */
export function useLiveUpdates(enabled: boolean) {
  const client = useQueryClient()
  useEffect(() => {
    if (!enabled) return
    const socket = liveSocket()
    let missedNews = false
    const handlers = {
      disconnect: () => {
        missedNews = true
      },
      'live:booking': (event?: { bookingId?: string }) => {
        if (event?.bookingId) refreshBooking(client, event.bookingId)
      },
      'live:notification': (event?: { route?: string }) => refreshByRoute(client, event?.route),
      'live:wallet': () => refreshWallet(client),
      // The line may have been lost, or not there at the start: what failed or grew old meanwhile.
      connect: () => {
        if (missedNews) {
          void client.invalidateQueries({
            predicate: ({ queryKey }) => TOLD_OF.has(queryKey[0]),
            refetchType: 'none',
          })
        }
        missedNews = false
        void client.refetchQueries({ type: 'active', stale: true }, { cancelRefetch: false })
      },
    }
    for (const [name, handler] of Object.entries(handlers)) socket.on(name, handler)
    return () => {
      for (const [name, handler] of Object.entries(handlers)) socket.off(name, handler)
    }
  }, [enabled, client])
}
