import { COMPANY_TOPUP_MAX_CENTS, COMPANY_TOPUP_MIN_CENTS, kes } from '@/rules'

import { choiceIn, type Body } from '../http'
import { askForMoney } from '../payments/attempts'
import type { Attempt } from '../payments/records'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { payInvoices, refill } from './credit'
import type { Company } from './records'
import { refuseInactive } from './rights'
import { payIntoCompany } from './wallet'

/* How money gets into a company’s wallet. */

/** Asks whoever tops it up for the money, by a prompt or on a card page. */
export function topUp(
  sandbox: Sandbox,
  company: Company,
  payer: Person,
  by: 'mpesa' | 'card',
  amountCents: number,
): Attempt {
  refuseInactive(company)
  const isSound =
    Number.isInteger(amountCents) &&
    amountCents >= COMPANY_TOPUP_MIN_CENTS &&
    amountCents <= COMPANY_TOPUP_MAX_CENTS
  if (!isSound) refuse(400, 'INVALID_TOPUP_AMOUNT')
  return askForMoney(sandbox, {
    by,
    phone: by === 'mpesa' ? payer.phone : '',
    payerId: payer.id,
    forId: company.id,
    purpose: 'company-topup',
    amountCents,
    text: `${company.name}, company wallet`,
    spend: () => {
      if (company.status === 'closed') return false
      payIntoCompany(sandbox.world, company.id, {
        type: 'topup',
        channel: by,
        amountCents,
        notes: payer.record.full_name ?? null,
      })
      payInvoices(sandbox.world, company)
      return true
    },
    onFail: () => {},
  })
}

// The company’s own card

/** Opens a page that takes the card down. What is charged to check it comes back at once. */
export function saveCard(sandbox: Sandbox, company: Company, payer: Person): Attempt {
  refuseInactive(company)
  return askForMoney(sandbox, {
    by: 'card',
    phone: '',
    payerId: payer.id,
    forId: company.id,
    purpose: 'company-card',
    amountCents: 0,
    text: `A card for ${company.name}`,
    spend: () => {
      const card = { brand: 'Visa', last4: '4010', paused: false }
      company.card = { ...company.card, card, lastFailedAt: null, isRefused: false }
      refill(sandbox, company)
      return true
    },
    onFail: () => {},
  })
}

/** Sent once more, as after a lost answer, the same settings charge nothing. */
export function setCard(sandbox: Sandbox, company: Company, body: Body) {
  const { card } = company
  if (!card.card) refuse(409, 'COMPANY_NO_CARD')
  if (card.card?.paused) refuse(409, 'COMPANY_CARD_PAUSED')
  const mode = choiceIn(body, 'mode', ['off', 'top_up', 'per_booking'])
  const amountOf = (field: string) => {
    const shillings = body[field]
    const isSound = Number.isInteger(shillings) && Number(shillings) > 0
    return isSound ? kes(Number(shillings)) : refuse(400, 'INVALID_TOPUP_THRESHOLD')
  }
  const wanted: Partial<typeof card> =
    mode === 'top_up'
      ? { mode, topupBelowCents: amountOf('below_kes'), topupAmountCents: amountOf('amount_kes') }
      : { mode }
  const isChanged = Object.entries(wanted).some(
    ([field, value]) => card[field as keyof typeof card] !== value,
  )
  Object.assign(card, wanted)
  if (isChanged) refill(sandbox, company)
}
