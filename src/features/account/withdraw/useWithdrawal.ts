import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { needReply, postOnce } from '@/core/api/client'
import type { Payout, Payouts } from '@/core/api/records/wallet'
import { isRefusal } from '@/core/api/refusal'
import { wishedAt } from '@/core/api/wishes'
import { whenForgotten } from '@/core/cache/personalChoices'
import { readAgain } from '@/core/cache/readAgain'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { MINUTE_MS } from '@/rules'

import { payoutsQuery } from '../wallet/queries'
import { seenPayouts } from '../wallet/seenPayouts'

export type Withdrawal = {
  amount_cents: number
  /** Empties the wallet, which is all that keeps the account from being deleted. */
  closing?: true
}

const isAsked = ({ type }: Payout) => type !== 'weekly'

/** What somebody has asked for beside those that are known, by their ids. */
const newIn = (payouts: readonly Payout[] = [], known: ReadonlySet<string>) =>
  payouts.find((payout) => isAsked(payout) && !known.has(payout.id))

const withNews = (now: Payouts, payout: Payout): Payouts => ({
  ...now,
  payouts: [payout, ...now.payouts.filter(({ id }) => id !== payout.id)],
})

/** There is one wallet, so there is one withdrawal at a time, whatever its amount. */
const WISH = 'withdrawal'

/** Those that were there before the first press for it, also for whoever has left the form since. */
let beforeWish: readonly string[] | undefined
whenForgotten(() => (beforeWish = undefined))

/** After a restart only the time of that press is known. The app knows the server's to the minute. */
const olderThan = (payouts: readonly Payout[], wished = Infinity) =>
  payouts.filter(({ createdAt }) => Date.parse(createdAt) < wished - MINUTE_MS)

/**
 * Sends money from the wallet to M-Pesa, once. After a lost answer, whatever has left meanwhile is
 * what was asked for, also when another amount stands in the form by then. What people have read of
 * is another one.
 */
export function useWithdrawal() {
  const client = useQueryClient()
  const sendOnce = useSendOnce(WISH, useWhenInFront())
  /**
   * All that isn’t the payout asked for last: it was there before the press, or people have read of it.
   * Undefined before a press, and after a refused one.
   */
  const [known, setKnown] = useState<ReadonlySet<string>>()
  /** The same, as the last press has it: after a lost answer, the first one’s look goes by it too. */
  const knownNow = useRef<ReadonlySet<string>>(new Set())
  const { data } = useQuery({ ...payoutsQuery, enabled: known !== undefined })
  const readPayouts = async () => (await readAgain(client, payoutsQuery)).payouts

  const withdraw = async (withdrawal: Withdrawal) => {
    const seen = [...seenPayouts]
    const wished = await wishedAt(WISH, WISH)
    if (!beforeWish || !wished) {
      beforeWish = olderThan(await readPayouts(), wished).map(({ id }) => id)
    }
    knownNow.current = new Set([...beforeWish, ...seen])
    setKnown(knownNow.current)
    try {
      const payout = await sendOnce<Payout, Payout>({
        what: WISH,
        send: (wish) => needReply(postOnce<Payout>('/wallet/withdraw', withdrawal, wish)),
        find: async () => newIn(await readPayouts(), knownNow.current),
        isOver: ({ id }) => knownNow.current.has(id),
      })
      // Whoever has gone back to their wallet reads it there, also where that can't be loaded again.
      client.setQueryData(payoutsQuery.queryKey, (now) => now && withNews(now, payout))
      return payout
    } catch (failure) {
      if (isRefusal(failure)) setKnown(undefined)
      throw failure
    }
  }

  return {
    withdraw,
    /** The payout that was asked for, though no answer has told of it. */
    onItsWay: known && newIn(data?.payouts, known),
  }
}
