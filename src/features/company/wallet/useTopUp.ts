import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { at, postOnce } from '@/core/api/client'
import type { CompanyAccount } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { companyQuery } from '@/entities/company/queries'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'

export type TopUpMethod = 'mpesa' | 'card'

/** A try that nobody has heard of yet, and what the wallet had got before it. */
type Try = { amountCents: number; known: ReadonlySet<string> }

const hasArrived = (tried: Try | null, { transactions = [] }: CompanyAccount) =>
  tried !== null &&
  transactions.some(
    ({ id, amountCents }) => amountCents === tried.amountCents && !tried.known.has(id),
  )

/**
 * Puts money into a company’s wallet, once: before another try, the wallet tells whether the last one
 * has arrived after all.
 */
export function useTopUp(company: CompanyAccount) {
  const client = useQueryClient()
  const [tried, setTried] = useState<Try | null>(null)
  const wanted = useRef({ amountCents: 0, isAnother: false })

  const isDue = async () => {
    const now = (await readAgain(client, companyQuery(company.id))) ?? company
    const { amountCents, isAnother } = wanted.current
    if (!isAnother && hasArrived(tried, now)) return false
    wanted.current.isAnother = false
    setTried({ amountCents, known: new Set(now.transactions?.map(({ id }) => id)) })
    return true
  }
  const prompt = usePrompt({
    isDue,
    onPaid: () => void refresh(client, 'company', company.id),
  })

  const isPaid = prompt.isPaid || hasArrived(tried, company)
  const topUp = (by: TopUpMethod, amountCents: number) => {
    // Of what has arrived, people have been told: this is another wish.
    wanted.current = { amountCents, isAnother: isPaid }
    const body = { amount_cents: amountCents }
    return prompt.ask(() =>
      by === 'card'
        ? postOnce<Asked>(
            at`/companies/${company.id}/topup/card`,
            { ...body, from: 'app' },
            prompt.wish,
          )
        : postOnce<Asked>(at`/companies/${company.id}/topup`, body, prompt.wish),
    )
  }
  return { ...prompt, error: isPaid ? null : prompt.error, isPaid, topUp }
}
