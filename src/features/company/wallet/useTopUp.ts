import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { api, at } from '@/core/api/client'
import type { CompanyAccount } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { companyQuery } from '@/entities/company/queries'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'

export type TopUpMethod = 'mpesa' | 'card'

const topUpsIn = ({ transactions = [] }: CompanyAccount) =>
  transactions.filter(({ amountCents }) => amountCents > 0).map(({ id }) => id)

/**
 * Puts money into a company’s wallet, once: before another try, the wallet tells whether the last one
 * has arrived after all.
 */
export function useTopUp(companyId: string) {
  const client = useQueryClient()
  /** What was in the wallet’s list before the try that nobody has heard of yet. */
  const before = useRef<ReadonlySet<string>>(null)
  const wanted = useRef(0)
  const [hasArrived, setArrived] = useState(false)

  const isDue = async () => {
    const company = await readAgain(client, companyQuery(companyId))
    const isNew = ({ id, amountCents }: { id: string; amountCents: number }) =>
      !before.current?.has(id) && amountCents === wanted.current
    const isThere = before.current !== null && Boolean(company?.transactions?.some(isNew))
    setArrived(isThere)
    before.current = isThere || !company ? null : new Set(topUpsIn(company))
    return !isThere
  }
  const prompt = usePrompt({
    isDue,
    onPaid: () => {
      before.current = null
      void refresh(client, 'company', companyId)
    },
  })

  const topUp = (by: TopUpMethod, amountCents: number) => {
    wanted.current = amountCents
    const body = { amount_cents: amountCents }
    return prompt.ask(() =>
      by === 'card'
        ? api<Asked>('POST', at`/companies/${companyId}/topup/card`, { ...body, from: 'app' })
        : api<Asked>('POST', at`/companies/${companyId}/topup`, body),
    )
  }
  return { ...prompt, isPaid: prompt.isPaid || hasArrived, topUp }
}
