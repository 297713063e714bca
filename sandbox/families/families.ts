import {
  activityFamilyGroup,
  familyLimitProblem,
  formatKes,
  groupOf,
  type FamilyGroup,
} from '@/rules'

import { listingOf } from '../listings/find'
import { isVerifiedBusiness } from '../listings/papers'
import {
  itemOf,
  laterCents,
  receive,
  termsForOthers,
  type Bill,
  type Bought,
} from '../payments/bill'
import { noteSpending, spentThisMonth } from '../payments/ledger'
import type { Payment } from '../payments/records'
import { requestPayment } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'

/** Somebody whose bookings a relative pays for. */
export type FamilyMember = {
  /** Answers requests by SMS, and gets what comes back. */
  payerId: string
  kind: 'teen' | 'adult'
  groups: FamilyGroup[]
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
}

const payerOf = (world: World, { payerId }: FamilyMember): Person =>
  world.people.get(payerId) ?? refuse(404, 'FAMILY_NONE')

const nameOf = ({ record }: Person) => record.full_name ?? 'Your family'

const spentFor = (world: World, { id }: Person) =>
  spentThisMonth(world, ({ buyerId, payment }) => buyerId === id && payment.by === 'family')

const groupBought = (bought: Bought) =>
  'category' in bought ? groupOf(bought.category) : activityFamilyGroup(bought.activity)

/** The person's place in their family, as the app shows it. */
export function ownFamily(world: World, person: Person) {
  const member = world.families.get(person.id)
  if (!member) return {}
  const spentCents = spentFor(world, person)
  const { monthlyLimitCents } = member
  return {
    member: {
      payer_name: nameOf(payerOf(world, member)),
      status: 'active',
      kind: member.kind,
      groups: member.groups,
      monthly_limit_cents: monthlyLimitCents,
      booking_limit_cents: member.bookingLimitCents,
      spent_this_month_cents: spentCents,
      left_this_month_cents:
        monthlyLimitCents === null ? null : Math.max(0, monthlyLimitCents - spentCents),
      over_limit: 'ask',
      card_on_file: true,
    },
  }
}

/** Within the limits the family's card pays at once. Over them, the payer is asked. */
export function payWithFamily(sandbox: Sandbox, bill: Bill, person: Person) {
  const { world } = sandbox
  const member = world.families.get(person.id) ?? refuse(403, 'FAMILY_NONE')
  bill.refuseUnpayable()
  if (bill.payments.length > 0 || laterCents(bill) > 0) {
    refuse(409, 'FAMILY_NOT_FOR_THIS_BOOKING')
  }
  const { bought, listingId } = termsForOthers(bill)
  if (!member.groups.some((allowed) => allowed === groupBought(bought))) {
    refuse(403, 'FAMILY_NOT_ALLOWED')
  }
  if (listingId && !isVerifiedBusiness(world, listingOf(world, listingId))) {
    refuse(403, 'FAMILY_VENUE_NOT_VERIFIED')
  }

  const payer = payerOf(world, member)
  const amountCents = bill.dueCents()
  const pay = () => {
    const payment: Payment = {
      at: world.now(),
      by: 'family',
      payerId: payer.id,
      amountCents,
      reference: nameOf(payer),
    }
    if (receive(sandbox, bill, payment)) {
      noteSpending(world, { buyerId: person.id, bought, payment, item: itemOf(bill) })
    }
  }
  const problem = familyLimitProblem(member, amountCents, spentFor(world, person))
  if (!problem) {
    pay()
    return { status: 'paid' }
  }
  const { expiresAt } = requestPayment(sandbox, bill, {
    from: person.record.full_name ?? 'Your family member',
    payerId: payer.id,
    reason: problem,
    reasonText:
      problem === 'over_booking'
        ? `More than ${formatKes(member.bookingLimitCents ?? 0)} for one booking`
        : `More than ${formatKes(member.monthlyLimitCents ?? 0)} in a month`,
    ...{ costCentre: null, note: null, amountCents, pay },
    canPay: () => true,
  })
  return { status: 'waiting', expires_at: new Date(expiresAt).toISOString() }
}
