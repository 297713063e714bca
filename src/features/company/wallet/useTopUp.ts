import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'

import { at, postOnce } from '@/core/api/client'
import type { CompanyAccount, CompanyTransaction } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { useAuth } from '@/core/session/AuthProvider'
import { companyQuery } from '@/entities/company/queries'
import { readAttempt } from '@/entities/payment/attempt'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'

export type TopUpMethod = 'mpesa' | 'card'

/** What somebody has asked for, until they know that it is there. */
type Try = {
  by: TopUpMethod
  amountCents: number
  /** What the wallet had got before it. */
  known: ReadonlySet<string>
  /** Once the server has answered. */
  attemptId?: string
}

/**
 * Puts money into a company’s wallet, once: before another try, it is asked what has become of the
 * last one, which may have been paid late.
 */
export function useTopUp(company: CompanyAccount) {
  const client = useQueryClient()
  const { me } = useAuth()
  const [tried, setTried] = useState<Try | null>(null)
  /** By the last press. Another one comes on top of money that people know to be there. */
  const wanted = useRef({ amountCents: 0, isAnother: false })
  const [wasPaid, setPaid] = useState(false)

  /** Colleagues fill the same wallet. */
  const isOwn = (move: CompanyTransaction) =>
    tried !== null &&
    move.type === 'topup' &&
    move.channel === tried.by &&
    move.amountCents === tried.amountCents &&
    move.notes === me?.full_name &&
    !tried.known.has(move.id)

  /** From now on, the same once more is another wish. */
  const tellPaid = () => {
    setPaid(true)
    setTried(null)
  }

  const isDue = async () => {
    const now = await readAgain(client, companyQuery(company.id))
    const { amountCents, isAnother } = wanted.current
    if (isAnother || tried?.amountCents !== amountCents) return true
    const isPaid =
      (now.transactions ?? []).some(isOwn) ||
      (tried.attemptId !== undefined && (await readAttempt(tried.attemptId)).status === 'succeeded')
    if (isPaid) tellPaid()
    return !isPaid
  }
  const prompt = usePrompt({
    isDue,
    onPaid: () => {
      tellPaid()
      void refresh(client, 'company', company.id)
    },
  })
  // Money that comes in may be that of a prompt which seemed to have run out.
  useEffect(() => {
    void client.invalidateQueries({ queryKey: ['payment-attempt'] })
  }, [client, company.walletBalanceCents])

  const hasArrived = !tried?.attemptId && company.transactions?.some(isOwn)
  const isPaid = prompt.isPaid || wasPaid || hasArrived === true

  const topUp = (by: TopUpMethod, amountCents: number) => {
    // Of what has arrived, people have been told: this is another wish.
    wanted.current = { amountCents, isAnother: isPaid }
    setPaid(false)
    return prompt.ask(async () => {
      const { transactions } = client.getQueryData(companyQuery(company.id).queryKey) ?? company
      const next = { by, amountCents, known: new Set(transactions?.map(({ id }) => id)) }
      wanted.current.isAnother = false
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
    if (!isPaid) return
    setPaid(false)
    setTried(null)
  }
  return { ...prompt, error: isPaid ? null : prompt.error, isPaid, topUp, giveUp }
}
