import { familyLimitProblem, familyMonthStart, formatKes, groupOf, type FamilyGroup } from '@/rules'

import { dueCents, receive, refuseUnpayable } from '../bookings/pay'
import type { StoredBooking } from '../bookings/records'
import { requestPayment } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'

/** Somebody whose bookings a relative pays for. */
export type FamilyMember = {
  payerName: string
  /** "+2547…". The payer answers requests by SMS. */
  payerPhone: string
  kind: 'teen' | 'adult'
  groups: FamilyGroup[]
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
}

function spentThisMonth(world: World, { id }: Person): number {
  return [...world.bookings.values()]
    .filter(({ renterId, status }) => renterId === id && !status.startsWith('cancelled'))
    .flatMap(({ inside }) => inside.payments)
    .filter(({ by, at }) => by === 'family' && at >= familyMonthStart(world.now()))
    .reduce((sum, { amountCents }) => sum + amountCents, 0)
}

/** The person's place in their family, as the app shows it. */
export function ownFamily(world: World, person: Person) {
  const member = world.families.get(person.id)
  if (!member) return {}
  const spentCents = spentThisMonth(world, person)
  const { monthlyLimitCents } = member
  return {
    member: {
      payer_name: member.payerName,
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
export function payWithFamily(sandbox: Sandbox, booking: StoredBooking, person: Person) {
  const { world } = sandbox
  const member = world.families.get(person.id) ?? refuse(403, 'FAMILY_NONE')
  if (booking.inside.waitsForAnswer) refuse(409, 'FAMILY_ALREADY_ASKED')
  refuseUnpayable(booking)
  if (booking.walletCreditApplied || booking.balanceDue) refuse(409, 'FAMILY_NOT_FOR_THIS_BOOKING')
  const group = booking.listing && groupOf(booking.listing.category)
  if (!member.groups.some((allowed) => allowed === group)) refuse(403, 'FAMILY_NOT_ALLOWED')
  if (!world.listings.get(booking.listingId)?.verifiedBusiness) {
    refuse(403, 'FAMILY_VENUE_NOT_VERIFIED')
  }

  const amountCents = dueCents(booking)
  const pay = () => {
    receive(sandbox, booking, {
      at: world.now(),
      by: 'family',
      amountCents,
      reference: member.payerName,
    })
  }
  const problem = familyLimitProblem(member, amountCents, spentThisMonth(world, person))
  if (!problem) {
    pay()
    return { status: 'paid' }
  }
  const { expiresAt } = requestPayment(sandbox, booking, {
    from: person.record.full_name ?? 'Your family member',
    approverIds: [],
    to: [{ kind: 'sms', address: member.payerPhone }],
    reason:
      problem === 'over_booking'
        ? `More than ${formatKes(member.bookingLimitCents ?? 0)} for one booking`
        : `More than ${formatKes(member.monthlyLimitCents ?? 0)} in a month`,
    note: null,
    amountCents,
    pay,
  })
  return { status: 'waiting', expires_at: new Date(expiresAt).toISOString() }
}
