import type { QueryClient, QueryKey } from '@tanstack/react-query'

/**
 * What goes stale together. Screens call these after a change of their own, the live channel when
 * the server reports one, so that neither forgets a place where the thing is shown. They end when
 * all that is open shows the change.
 */
const invalidate = (client: QueryClient, keys: QueryKey[]) =>
  Promise.all(keys.map((queryKey) => client.invalidateQueries({ queryKey })))

export const refreshBooking = (client: QueryClient, id: string) =>
  invalidate(client, [
    ['booking', id],
    ['session', id],
    ['booking-review', id],
    ['booking-dispute', id],
    ['bookings'],
    ['payment-attempt'],
    ['owner-live'],
    ['my-listings'],
    ['wallet'],
    ['enquiries'],
  ])

export const refreshWallet = (client: QueryClient) =>
  invalidate(client, [['wallet'], ['adventure-ticket'], ['payouts'], ['payout']])

export const refreshEnquiry = (client: QueryClient, id: string) =>
  invalidate(client, [['enquiry', id], ['enquiries']])

export const refreshActivities = (client: QueryClient) =>
  invalidate(client, [
    ['adventure'],
    ['adventure-ticket'],
    ['adventure-tickets'],
    ['adventure-session'],
    ['adventures'],
    ['adventures-hosting'],
  ])
