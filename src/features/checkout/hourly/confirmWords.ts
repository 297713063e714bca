import { formatKes } from '@/core/format'
import type { useT } from '@/core/i18n/language'
import { needsApproval } from '@/entities/payment/companyFields'
import { cardCharged } from '@/entities/payment/switches'

import type { PayWith } from '../usePayWith'

type Translate = ReturnType<typeof useT>

/** What the confirming button says: who pays, and how much. */
export function confirmTitle(t: Translate, payWith: PayWith, totalCents?: number): string {
  const { company, weeks, method, card, payerName } = payWith
  if (totalCents === undefined) return t('Confirm & pay')
  const amount = formatKes(totalCents)
  if (company && weeks === 1 && needsApproval(company, totalCents)) {
    return t('Send for approval · {amount}', { amount })
  }
  if (company) {
    return t('Book & charge {company} {amount}', {
      company: company.company.name,
      amount: formatKes(totalCents * weeks),
    })
  }
  if (method === 'family' && payerName) {
    return t('Confirm · {name} pays {amount}', { name: payerName, amount })
  }
  if (method === 'card' && card) {
    return t('Confirm & pay {amount} by card →', {
      amount: formatKes(cardCharged(totalCents, card.feeBps)),
    })
  }
  return t('Confirm & pay {amount} →', { amount })
}

/** What happens to the time after the press. */
export function holdText(t: Translate, { company, method }: PayWith): string {
  if (company) return t('Paid straight from the company wallet — no M-Pesa prompt.')
  switch (method) {
    case 'card':
      return t('Your slot is held while you pay on the card page.')
    case 'family':
      return t('Your slot is held while it’s paid or approved.')
    default:
      return t('Your slot is held for 10 minutes while you pay.')
  }
}
