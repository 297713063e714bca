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
  const wanted = useRef<{ last: Try; isAnother: boolean }>(undefined)
  const [wasPaid, setPaid] = useState(false)
  /** People know of money that this page may not show yet. */
  const isTold = useRef(false)

  /** Colleagues fill the same wallet. */
  const comesOf =
    ({ by, amountCents, known }: Try) =>
    (move: CompanyTransaction) =>
      move.type === 'topup' &&
      move.channel === by &&
      move.amountCents === amountCents &&
      move.notes === me?.full_name &&
      !known.has(move.id)

  /** From now on, the same once more is another wish. */
  const tellPaid = () => {
    isTold.current = true
    setPaid(true)
    setTried(null)
  }

  const isDue = async () => {
    const now = await readAgain(client, companyQuery(company.id))
    if (!wanted.current || wanted.current.isAnother) return true
    const { last } = wanted.current
    const isPaid =
      (now.transactions ?? []).some(comesOf(last)) ||
      (last.attemptId !== undefined && (await readAttempt(last.attemptId)).status === 'succeeded')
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

  const hasArrived = tried && !tried.attemptId && company.transactions?.some(comesOf(tried))
  const isPaid = prompt.isPaid || wasPaid || hasArrived === true

  const topUp = (by: TopUpMethod, amountCents: number) => {
    const idsIn = ({ transactions = [] }: CompanyAccount) =>
      new Set(transactions.map(({ id }) => id))
    // What they don't see yet may have been paid from another phone.
    const first = { by, amountCents, known: idsIn(company) }
    const last = tried?.amountCents === amountCents ? tried : first
    // Of what has arrived, people have been told: this is another wish.
    wanted.current = { last, isAnother: isPaid || isTold.current }
    setPaid(false)
    return prompt.ask(async () => {
      const now = client.getQueryData(companyQuery(company.id).queryKey) ?? company
      const next = { by, amountCents, known: idsIn(now) }
      wanted.current = { last: next, isAnother: false }
      isTold.current = false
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
