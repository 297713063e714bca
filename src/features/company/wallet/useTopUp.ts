import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'

import { at, postOnce } from '@/core/api/client'
import type { CompanyAccount } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { useAuth } from '@/core/session/AuthProvider'
import { companyQuery } from '@/entities/company/queries'
import { readAttempt } from '@/entities/payment/attempt'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'

export type TopUpMethod = 'mpesa' | 'card'

/** What somebody has asked for. */
type Try = {
  amountCents: number
  /** What had gone into or out of the wallet before it, as far as people saw. */
  known: ReadonlySet<string>
  /** People know that the one before it, of the same amount, is paid, but it isn’t in `known` yet. */
  isLastToCome?: boolean
  /** Once the server has answered. */
  attemptId?: string
}

const idsIn = ({ transactions = [] }: CompanyAccount) => new Set(transactions.map(({ id }) => id))

/**
 * Puts money into a company’s wallet, once: before another try, it is asked what has become of the
 * last one, which may have been paid late, on another phone or before a restart. What people have
 * seen there is another one.
 */
export function useTopUp(company: CompanyAccount) {
  const client = useQueryClient()
  const { me } = useAuth()
  /** Until people know that it is there. */
  const [tried, setTried] = useState<Try | null>(null)
  const [wasPaid, setPaid] = useState(false)
  /** By the last press. */
  const wanted = useRef<Try>(null)
  /** The last one that people know to be there. */
  const told = useRef<Try>(null)

  /** Colleagues fill the same wallet. */
  const arrivedIn = ({ transactions = [] }: CompanyAccount, { amountCents, known }: Try) =>
    transactions.filter(
      (move) =>
        move.type === 'topup' &&
        move.amountCents === amountCents &&
        move.notes === me?.full_name &&
        !known.has(move.id),
    ).length

  /** From now on, the same once more is another wish. */
  const tellPaid = (last: Try | null) => {
    told.current = last
    setPaid(true)
    setTried(null)
  }

  const isDue = async () => {
    const now = await readAgain(client, companyQuery(company.id))
    const last = wanted.current
    if (!last) return true
    const isSame = tried !== told.current && tried?.amountCents === last.amountCents
    const attemptId = isSame ? tried.attemptId : undefined
    const isPaid =
      arrivedIn(now, last) > Number(last.isLastToCome ?? false) ||
      (attemptId !== undefined && (await readAttempt(attemptId)).status === 'succeeded')
    if (isPaid) tellPaid(last)
    return !isPaid
  }
  const prompt = usePrompt({
    isDue,
    onPaid: () => {
      tellPaid(tried)
      void refresh(client, 'company', company.id)
    },
  })
  // Money that comes in may be that of a prompt which seemed to have run out.
  useEffect(() => {
    void client.invalidateQueries({ queryKey: ['payment-attempt'] })
  }, [client, company.walletBalanceCents])

  const hasArrived = tried !== null && arrivedIn(company, tried) > 0
  const isPaid = prompt.isPaid || wasPaid || (hasArrived && !prompt.isWaiting)

  /** Of what has arrived, people know: this is another wish. */
  const forgetLast = () => {
    if (hasArrived) told.current = tried
    if (isPaid || hasArrived) setTried(null)
    setPaid(false)
  }

  const topUp = (by: TopUpMethod, amountCents: number) => {
    forgetLast()
    const last = told.current
    wanted.current = {
      amountCents,
      known: idsIn(company),
      isLastToCome: last?.amountCents === amountCents && arrivedIn(company, last) === 0,
    }
    return prompt.ask(async () => {
      const now = client.getQueryData(companyQuery(company.id).queryKey) ?? company
      const next = { amountCents, known: idsIn(now) }
      wanted.current = next
      setTried(next)
      const body = { amount_cents: amountCents }
      const asked = await (by === 'card'
        ? postOnce<Asked>(
            at`/companies/${company.id}/topup/card`,
            { ...body, from: 'app' },
            prompt.wish,
          )
        : postOnce<Asked>(at`/companies/${company.id}/topup`, body, prompt.wish))
      if (asked) setTried({ ...next, attemptId: asked.attempt_id })
      return asked
    })
  }
  const giveUp = () => {
    prompt.giveUp()
    forgetLast()
  }
  const { failed, error } = isPaid ? { error: null } : prompt
  return { ...prompt, failed, error, isPaid, topUp, giveUp }
}
