import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, needReply } from '@/core/api/client'
import type { Payout } from '@/core/api/records/wallet'
import { readAgain } from '@/core/cache/readAgain'

import { payoutsQuery } from '../wallet/queries'

type Withdrawal = {
  amount_cents: number
  /** Empties the wallet before the account is deleted. */
  closing?: true
}

/**
 * Sends money from the wallet to M-Pesa, once. After a lost answer, whatever has left meanwhile is
 * what was asked for, also when another amount stands in the form by then.
 */
export function useWithdrawal() {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const readPayouts = async () => (await readAgain(client, payoutsQuery)).payouts
  return async (withdrawal: Withdrawal) => {
    const known = new Set((await readPayouts()).map(({ id }) => id))
    return sendOnce<Payout, Payout>({
      what: 'withdrawal',
      send: () => needReply(api<Payout>('POST', '/wallet/withdraw', withdrawal)),
      find: async () =>
        (await readPayouts()).find(({ id, type }) => type !== 'weekly' && !known.has(id)),
    })
  }
}
