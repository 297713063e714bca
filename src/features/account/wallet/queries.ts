/*
 * Describes the wallet requests as query options, so that screens using the same key share one
 * cached answer.
 */
import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Payout, Payouts, WalletSummary } from '@/core/api/records/wallet'

export const walletQuery = queryOptions({
  queryKey: ['wallet'],
  queryFn: () => api<WalletSummary>('GET', '/wallet'),
})

const readPayouts = () => api<Payouts>('GET', '/payouts')

export const payoutsQuery = queryOptions({ queryKey: ['payouts'], queryFn: readPayouts })

/** How a payout stands that the server has told of. */
export const payoutQuery = (known: Payout) =>
  queryOptions({
    queryKey: ['payout', known.id],
    // Picks the payout out of the whole list; if it is missing, the known one stands in, as a
    // query may not return undefined.
    queryFn: async () => (await readPayouts()).payouts.find(({ id }) => id === known.id) ?? known,
  })
