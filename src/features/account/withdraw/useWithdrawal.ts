import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { needReply, postOnce } from '@/core/api/client'
import type { Payout, Payouts } from '@/core/api/records/wallet'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'

import { payoutsQuery, seenPayouts } from '../wallet/queries'

type Withdrawal = {
  amount_cents: number
  /** Empties the wallet before the account is deleted. */
  closing?: true
}

/** What somebody has asked for since these were all. */
const newIn = (payouts: readonly Payout[] = [], before: readonly Payout[]) =>
  payouts.find(({ id, type }) => type !== 'weekly' && before.every((old) => old.id !== id))

const withNews = (now: Payouts, payout: Payout): Payouts => ({
  ...now,
  payouts: [payout, ...now.payouts.filter(({ id }) => id !== payout.id)],
})

/**
 * Sends money from the wallet to M-Pesa, once. After a lost answer, whatever has left meanwhile is
 * what was asked for, also when another amount stands in the form by then.
 */
export function useWithdrawal() {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  /** Those there were before a press whose answer didn't come. */
  const [before, setBefore] = useState<readonly Payout[]>()
  const isUnanswered = useRef(false)
  const { data } = useQuery({ ...payoutsQuery, enabled: before !== undefined })
  const readPayouts = async () => (await readAgain(client, payoutsQuery)).payouts

  const withdraw = async (withdrawal: Withdrawal) => {
    const seen = new Set(seenPayouts)
    const known = (isUnanswered.current && before) || (await readPayouts())
    setBefore(known)
    isUnanswered.current = true
    try {
      const payout = await sendOnce<Payout, Payout>({
        what: 'withdrawal',
        send: (wish) => {
          const isOld = ({ id }: Payout) => seen.has(id)
          return needReply(postOnce('/wallet/withdraw', withdrawal, wish, isOld))
        },
        find: async () => newIn(await readPayouts(), known),
      })
      isUnanswered.current = false
      // Whoever has gone back to their wallet reads it there, also where that can't be loaded again.
      if (payout) client.setQueryData(payoutsQuery.queryKey, (now) => now && withNews(now, payout))
      return payout
    } catch (failure) {
      if (isRefusal(failure)) {
        isUnanswered.current = false
        setBefore(undefined)
      }
      throw failure
    }
  }

  return {
    withdraw,
    /** What has left all the same, though its answer didn’t come. */
    left: before && newIn(data?.payouts, before),
  }
}
