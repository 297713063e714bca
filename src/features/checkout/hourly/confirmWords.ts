/*
 * Words the confirming button and the note that goes with it from the state of the payers. Both
 * functions return at the first case that fits, so the order of the checks decides which text
 * wins. Nothing is stored between calls.
 */
import type { Translate } from '@/core/i18n/language'
import { approvalReason } from '@/entities/payment/approval'
import { cardCharged, formatKes } from '@/rules'

import { behindGate, type Gate } from '../GateCard'
import { missingText } from '../missingText'
import { overBudget } from '../overBudget'
import type { HourlyPayers } from './useHourlyPayers'

/** What a company is charged for all weeks. */
export const chargedText = ({ chargedCents }: HourlyPayers) =>
  chargedCents === undefined ? '…' : formatKes(chargedCents)

/** What the confirming button says: who pays, and how much. */
export function confirmTitle(t: Translate, payers: HourlyPayers, totalCents?: number): string {
  const { company, weeks, method, card, payerName } = payers
  if (totalCents === undefined) return t('Confirm & pay')
  const amount = formatKes(totalCents)
  // Has to come before the company case, or a booking that needs approval would be announced as
  // charged at once. Orders for several weeks skip it.
  if (weeks === 1 && approvalReason(payers, totalCents)) {
    return t('Send for approval · {amount}', { amount })
  }
  // For one week this shows the quote's total, for more the sum of all weeks, or '…' while that
  // sum is unknown.
  if (company) {
    return t('Book & charge {company} {amount}', {
      company: company.company.name,
      amount: chargedText(payers),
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

type Missing = { gate: Gate | null; mates: boolean }

/** What happens to the time after the press, or what is missing before it. */
export function noteText(t: Translate, payers: HourlyPayers, missing: Missing): string | null {
  const { company, method, weeks, chargedCents } = payers
  // A gate goes before missing teammates, and both go before a missing payer.
  const first = missing.gate
    ? behindGate(missing.gate).first
    : missing.mates && 'Pick who to split with.'
  if (first) return t(first)
  // May be null, for instance while the family's details load; the button is then disabled without
  // a note.
  if (payers.missing) return missingText(payers)
  if (company) {
    const waits = weeks === 1 && overBudget(payers, chargedCents, 'approval').reason !== null
    return t(
      waits
        ? 'Your slot is held while it’s paid or approved.'
        : 'Paid straight from the company wallet — no M-Pesa prompt.',
    )
  }
  switch (method) {
    case 'card':
      return t('Your slot is held while you pay on the card page.')
    case 'family':
      return t('Your slot is held while it’s paid or approved.')
    // Also covers the time before any method is chosen.
    default:
      return t('Your slot is held for 10 minutes while you pay.')
  }
}
