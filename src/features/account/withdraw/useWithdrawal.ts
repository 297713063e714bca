import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { needReply, postOnce } from '@/core/api/client'
import type { Payout, Payouts } from '@/core/api/records/wallet'
import { isRefusal } from '@/core/api/refusal'
import { wishedAt } from '@/core/api/wishes'
import { whenForgotten } from '@/core/cache/personalChoices'
import { readAgain } from '@/core/cache/readAgain'
import { MINUTE_MS } from '@/rules'

import { payoutsQuery, seenPayouts } from '../wallet/queries'

export type Withdrawal = {
  amount_cents: number
  /** Empties the wallet, which is all that keeps the account from being deleted. */
  closing?: true
}

const isAsked = ({ type }: Payout) => type !== 'weekly'

/** What somebody has asked for since these were all. */
const newIn = (payouts: readonly Payout[] = [], before: readonly Payout[]) =>
  payouts.find((payout) => isAsked(payout) && before.every(({ id }) => id !== payout.id))

const withNews = (now: Payouts, payout: Payout): Payouts => ({
  ...now,
  payouts: [payout, ...now.payouts.filter(({ id }) => id !== payout.id)],
})

/** There is one wallet, so there is one withdrawal at a time, whatever its amount. */
const WISH = 'withdrawal'

/** What there was before the first press for it, also for whoever has left the form since. */
let beforeWish: readonly Payout[] | undefined
whenForgotten(() => (beforeWish = undefined))

/** After a restart only the time of that press is known. The app knows the server's to the minute. */
const olderThan = (payouts: readonly Payout[], wished = Infinity) =>
  payouts.filter(({ createdAt }) => Date.parse(createdAt) < wished - MINUTE_MS)

/**
 * Sends money from the wallet to M-Pesa, once. After a lost answer, whatever has left meanwhile is
 * what was asked for, also when another amount stands in the form by then. What people have seen in
 * their wallet is another one.
 */
export function useWithdrawal() {
  const client = useQueryClient()
  const sendOnce = useSendOnce(WISH)
  /** Those there were before a press whose answer didn't come. */
  const [before, setBefore] = useState<readonly Payout[]>()
  const { data } = useQuery({ ...payoutsQuery, enabled: before !== undefined })
  const readPayouts = async () => (await readAgain(client, payoutsQuery)).payouts
  /** At the time of the press. */
  const seen = useRef<ReadonlySet<string>>(seenPayouts)

  const withdraw = async (withdrawal: Withdrawal) => {
    seen.current = new Set(seenPayouts)
    const wished = await wishedAt(WISH, WISH)
    if (!beforeWish || !wished) beforeWish = olderThan(await readPayouts(), wished)
    const known = beforeWish
    setBefore(known)
    const isSeen = ({ id }: Payout) => seen.current.has(id)
    try {
      const payout = await sendOnce<Payout, Payout>({
        what: WISH,
        send: (wish) => needReply(postOnce<Payout>('/wallet/withdraw', withdrawal, wish)),
        find: async () =>
          newIn(
            (await readPayouts()).filter((one) => !isSeen(one)),
            known,
          ),
        isOver: isSeen,
      })
      // Whoever has gone back to their wallet reads it there, also where that can't be loaded again.
      client.setQueryData(payoutsQuery.queryKey, (now) => now && withNews(now, payout))
      return payout
    } catch (failure) {
      if (isRefusal(failure)) setBefore(undefined)
      throw failure
    }
  }

  return {
    withdraw,
    /** What has left all the same, though its answer didn’t come. */
    left: before && newIn(data?.payouts, before),
  }
}
