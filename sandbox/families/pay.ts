import { activityFamilyGroup, cardCharged, familyLimitProblem, formatKes, groupOf } from '@/rules'

import { listingOf } from '../listings/find'
import { isVerifiedBusiness } from '../listings/papers'
import { sendNotice, tellApps } from '../notifications/push'
import { askForMoney, CARD_FEE_BPS, chargeSavedCard } from '../payments/attempts'
import {
  itemOf,
  laterCents,
  receive,
  termsForOthers,
  type Bill,
  type Bought,
} from '../payments/bill'
import { noteSpending } from '../payments/ledger'
import type { Payment, PaymentRequest } from '../payments/records'
import { giveBack } from '../payments/refund'
import { requestPayment } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { payerName, payerOf, placeOf, type Place } from './families'
import type { Family, Relative } from './records'
import { spentFor } from './spending'

const groupBought = (bought: Bought) =>
  'category' in bought ? groupOf(bought.category) : activityFamilyGroup(bought.activity)

/** Why the family can’t pay for this at all, whatever it costs. */
function refuseUncovered(world: World, bill: Bill, { status, groups }: Relative) {
  if (status === 'paused') refuse(403, 'FAMILY_PAUSED')
  bill.refuseUnpayable()
  if (bill.payments.length > 0 || laterCents(bill) > 0) {
    refuse(409, 'FAMILY_NOT_FOR_THIS_BOOKING')
  }
  const { bought, listingId } = termsForOthers(bill)
  if (!groups.some((allowed) => allowed === groupBought(bought))) refuse(403, 'FAMILY_NOT_ALLOWED')
  if (listingId && !isVerifiedBusiness(world, listingOf(world, listingId))) {
    refuse(403, 'FAMILY_VENUE_NOT_VERIFIED')
  }
}

/** Within the limits the family’s card pays at once. Over them, or without one, the payer is asked. */
export function payWithFamily(sandbox: Sandbox, bill: Bill, person: Person) {
  const { world } = sandbox
  const place = placeOf(world, person.id) ?? refuse(403, 'FAMILY_NONE')
  const { family, relative } = place
  refuseUncovered(world, bill, relative)
  const amountCents = bill.dueCents()
  const overLimit = familyLimitProblem(relative, amountCents, spentFor(world, family, person.id))
  if (overLimit && relative.overLimit === 'refuse') {
    refuse(
      403,
      overLimit === 'over_booking' ? 'FAMILY_OVER_BOOKING_LIMIT' : 'FAMILY_OVER_MONTH_LIMIT',
    )
  }
  bill.noteBegun?.()
  const reason = overLimit ?? cardProblem(sandbox, bill, family, amountCents)
  if (!reason) return { status: 'paid' }
  const expiresAt = askPayer(sandbox, bill, person, { ...place, amountCents, reason })
  return { status: 'waiting', expires_at: new Date(expiresAt).toISOString() }
}

/** Puts the family’s money to its use. False when there is none any more. */
function spend(sandbox: Sandbox, bill: Bill, payment: Payment): boolean {
  if (!receive(sandbox, bill, payment)) return false
  const { bought } = termsForOthers(bill)
  noteSpending(sandbox.world, { buyerId: bill.buyerId, bought, payment, item: itemOf(bill) })
  return true
}

const paymentOf = ({ world }: Sandbox, family: Family, amountCents: number): Payment => ({
  at: world.now(),
  by: 'family',
  payerId: family.payerId,
  amountCents,
  reference: payerName(world, family),
})

/** Pays with the saved card, or says why that didn’t work. */
function cardProblem(sandbox: Sandbox, bill: Bill, family: Family, amountCents: number) {
  const { card } = family
  if (!card) return 'no_card'
  const isPaid =
    !card.paused &&
    chargeSavedCard(sandbox, {
      forId: bill.id,
      purpose: bill.purpose,
      amountCents,
      text: bill.text,
      isRefused: card.isRefused,
    })
  if (!isPaid) return 'card_failed'
  spend(sandbox, bill, {
    ...paymentOf(sandbox, family, amountCents),
    cardFeeCents: cardCharged(amountCents, CARD_FEE_BPS) - amountCents,
  })
  return null
}

type Asked = Place & { amountCents: number; reason: string }

const reasonText = ({ reason, relative }: Asked) => {
  switch (reason) {
    case 'over_booking':
      return `More than ${formatKes(relative.bookingLimitCents ?? 0)} for one booking`
    case 'over_month':
      return `More than ${formatKes(relative.monthlyLimitCents ?? 0)} in a month`
    case 'no_card':
      return 'No card is saved'
    default:
      return 'Your saved card was refused'
  }
}

function askPayer(sandbox: Sandbox, bill: Bill, person: Person, asked: Asked): number {
  const { family, amountCents, reason } = asked
  const request: PaymentRequest = requestPayment(sandbox, bill, {
    from: person.record.full_name ?? 'Your family member',
    payerId: family.payerId,
    reason,
    reasonText: reasonText(asked),
    costCentre: null,
    note: null,
    amountCents,
    pay: (by = family.card && !family.card.paused ? 'card' : 'mpesa') => {
      if (by === 'mpesa') return askForPin(sandbox, request, family)
      if (!family.card) refuse(409, 'FAMILY_NO_CARD')
      if (family.card?.paused) refuse(409, 'FAMILY_CARD_PAUSED')
      if (cardProblem(sandbox, bill, family, amountCents)) refuse(409, 'CARD_DECLINED')
      return 'approved'
    },
  })
  return request.expiresAt
}

/** Approved by M-Pesa, it is paid once the payer has entered their PIN. If they don’t, they may try again. */
function askForPin(sandbox: Sandbox, request: PaymentRequest, family: Family) {
  const { world } = sandbox
  const { bill, amountCents } = request
  const { id: payerId, phone } = payerOf(world, family)
  request.failureCode = null
  const attempt = askForMoney(sandbox, {
    by: 'mpesa',
    phone,
    payerId,
    amountCents,
    forId: bill.id,
    purpose: `family:${bill.purpose}`,
    text: bill.text,
    spend: () => {
      const payment = { ...paymentOf(sandbox, family, amountCents), phone }
      if (spend(sandbox, bill, payment)) {
        request.status = 'approved'
        tellApps(sandbox, payerId, '/family')
      } else {
        giveBack(sandbox, payment, { cents: amountCents, notes: `${bill.ref} was no longer held` })
        sendNotice(sandbox, payerId, {
          title: `${formatKes(amountCents)} is back on your M-Pesa`,
          body: `${bill.text} was no longer held.`,
          route: '/family',
        })
      }
      return true
    },
    onFail: () => {
      if (request.status === 'paying') request.status = 'waiting'
      request.failureCode = attempt.failureCode
      tellApps(sandbox, payerId, '/family')
    },
  })
  return 'paying' as const
}
