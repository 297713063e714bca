import { useState } from 'react'

import { FamilyMissing } from '@/entities/payment/FamilyTerms'
import { PayWith } from '@/entities/payment/PayWith'
import { usePayers } from '@/entities/payment/usePayers'
import { UnverifiedVenueNote } from '@/entities/payment/wellnessPlan'
import { cardCharged, type PlaceKind, formatKes } from '@/rules'

import { CompanyBudget } from './CompanyBudget'
import { missingText } from './missingText'
import { overBudget, type WhenOver } from './overBudget'
import { FamilyCantPayHere, PayerTerms } from './PayerTerms'
import { useChargeCompany, type HeldToPay } from './useChargeCompany'

/**
 * Who pays for a stay, an appointment or a pass: the choice to show under the price, and what it
 * means for the button. `useReserve` takes the whole of it as its `payWith`.
 */
export function useCompanyPay(
  category?: PlaceKind,
  listingId?: string,
  /** The part of the price that is due later. Only a company or M-Pesa pays in two parts. */
  laterCents = 0,
) {
  const inParts = laterCents > 0
  const payers = usePayers({ kind: category, listingId, noCard: inParts, noFamily: inParts })
  const [whenOver, setWhenOver] = useState<WhenOver>('copay')
  const charge = useChargeCompany(payers)
  const { company, method, card, payerName, familyRefused } = payers
  const over = (amountCents?: number) => overBudget(payers, amountCents, whenOver, laterCents)
  const isPaidByFamily = method === 'family' && payerName !== undefined

  return {
    company,
    payParams: company ? {} : { method },
    /** False while something is missing without which nobody can pay. */
    ready: payers.missing === null,
    /** What that is. */
    missing: missingText(payers),

    /** What is due now; unknown until there is a price. */
    picker: (amountCents?: number) => {
      const note = (
        <UnverifiedVenueNote
          companies={payers.memberships}
          category={category}
          plansPay={payers.plansPay}
        />
      )
      if (payers.missing === 'family' && !familyRefused) return <FamilyMissing payers={payers} />
      if (payers.choices <= 1 && !familyRefused) return note
      return (
        <PayWith payers={payers} note={note}>
          <PayerTerms payers={payers} amountCents={amountCents} />
          <FamilyCantPayHere payer={familyRefused} />
          <CompanyBudget
            payers={payers}
            over={over(amountCents)}
            whenOver={whenOver}
            onChange={setWhenOver}
          />
        </PayWith>
      )
    },

    /** On the confirming button; null where M-Pesa pays. */
    label: (amountCents: number): string | null => {
      const amount = formatKes(amountCents)
      if (company) {
        const { paysTheRest, coPayCents, reason } = over(amountCents)
        if (paysTheRest) return `Book · you pay ${formatKes(coPayCents ?? 0)} by M-Pesa`
        return reason
          ? `Send for approval · ${amount}`
          : `Book & charge ${company.company.name} ${amount}`
      }
      if (method === 'card' && card) {
        return `Confirm & pay ${formatKes(cardCharged(amountCents, card.feeBps))} by card →`
      }
      return isPaidByFamily ? `Confirm · ${payerName} pays ${amount}` : null
    },

    /** Names whoever is charged, in the price. */
    chargedVia: company
      ? `Charged to ${company.company.name}`
      : isPaidByFamily
        ? `Paid by ${payerName}`
        : 'Charged now',

    /** Where a deposit comes back: to whoever has paid it. */
    backWith: company
      ? `with ${company.company.name}`
      : isPaidByFamily
        ? `with ${payerName}`
        : 'in your ZUVO wallet',

    /** Has the company pay for the held booking, and leaves the review. */
    pay: (held: HeldToPay) => {
      const { isOver, paysTheRest } = over(held.amountCents)
      return charge(held, paysTheRest ? { co_pay: true } : isOver ? { request_approval: true } : {})
    },
  }
}
