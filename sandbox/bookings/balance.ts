import type { ServiceVisit } from '@/core/api/records/booking'
import {
  formatKes,
  SERVICE_BALANCE_DUE_BEFORE_MS,
  SERVICE_BALANCE_REMINDER_BEFORE_MS,
} from '@/rules'

import { payNow } from '../companies/pay'
import { openAttempt } from '../payments/attempts'
import type { Bill } from '../payments/bill'
import { leftIn } from '../payments/records'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { titled } from '../titled'
import type { Person, World } from '../world'
import { billOf, paidCents } from './bill'
import { callOff } from './cancel'
import { notify, remindOnce, tellBothSides } from './news'
import type { StoredBooking } from './records'

const isDue = ({ status, balanceDue = 0 }: StoredBooking) =>
  status === 'confirmed' && balanceDue > 0

export const balanceDueAt = ({ startDatetime }: Pick<StoredBooking, 'startDatetime'>) =>
  Date.parse(startDatetime) - SERVICE_BALANCE_DUE_BEFORE_MS

const BALANCE = 'balance'

/** What remains to be paid of an appointment that was booked with a deposit. */
export const balanceBill = (sandbox: Sandbox, booking: StoredBooking): Bill => ({
  ...billOf(sandbox, booking),
  purpose: BALANCE,
  text: `Balance of ${booking.bookingRef}`,
  laterCents: undefined,
  dueCents: () => booking.totalCharged - paidCents(booking),
  isOpen: () => isDue(booking),
  refuseUnpayable: () => {
    if (!isDue(booking)) refuse(409, 'BOOKING_NOT_PAYABLE')
  },
  settle: () => {
    booking.balanceDue = 0
    tellBothSides(sandbox, booking)
  },
})

const isCollected = (world: World, booking: StoredBooking) =>
  world.now() >= balanceDueAt(booking) - SERVICE_BALANCE_REMINDER_BEFORE_MS

/** The payment of the deposit, where that was a company's. */
const paidByCompany = ({ inside }: StoredBooking) =>
  inside.payments.find(({ by }) => by === 'company')

/** Who pays the balance in place of the customer, as long as its wallet isn't found to be too low. */
function balancePayer(world: World, booking: StoredBooking) {
  const company = world.companies.get(paidByCompany(booking)?.companyId ?? '')
  const canPay = company?.status === 'active' && !isCollected(world, booking)
  return company && { name: company.name, canPay }
}

/** What is still to be paid, as somebody reads it. Who pays for the customer is their business. */
export function balanceOf(
  world: World,
  booking: StoredBooking,
  reader: Person,
): ServiceVisit['balance'] {
  if (!booking.balanceDue) return null
  return {
    dueCents: booking.balanceDue,
    dueAt: new Date(balanceDueAt(booking)).toISOString(),
    company: booking.renterId === reader.id ? balancePayer(world, booking) : undefined,
  }
}

/**
 * A day before the balance is due, the company that paid the deposit pays it. Where there is none,
 * or not enough in its wallet, the customer is reminded. Unpaid in the end, the appointment is off,
 * and the provider keeps the deposit.
 */
export function collectBalance(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  if (!isDue(booking) || !isCollected(world, booking)) return
  if (companyPays(sandbox, booking)) return
  if (world.now() < balanceDueAt(booking)) {
    const company = balancePayer(world, booking)
    remindOnce(sandbox, booking, 'balance', {
      title: `${formatKes(booking.balanceDue ?? 0)} to pay by tomorrow`,
      body: company ? `${company.name}’s wallet can’t pay it` : booking.listing?.title,
    })
    return
  }
  // Whoever has their prompt in time may still enter their PIN.
  const sentBefore = balanceDueAt(booking)
  if (openAttempt(world, booking.id, BALANCE, { sentBefore })) return
  callOff(sandbox, booking, 'renter', {
    renterRefundCents: 0,
    ownerKeepsCents: leftIn(booking.inside.payments),
  })
  notify(sandbox, booking.renterId, booking, {
    title: 'Appointment cancelled',
    body: 'The balance wasn’t paid in time.',
  })
  notify(sandbox, booking.ownerId, booking, {
    title: 'Appointment cancelled',
    body: `${titled(booking.listing?.title, booking.startDatetime)}. The balance wasn’t paid in time, and you keep the deposit.`,
  })
}

function companyPays(sandbox: Sandbox, booking: StoredBooking): boolean {
  const { companyId = '', fromPlan = false } = paidByCompany(booking) ?? {}
  const company = sandbox.world.companies.get(companyId)
  const amountCents = booking.balanceDue ?? 0
  const bill = balanceBill(sandbox, booking)
  return company !== undefined && payNow(sandbox, bill, company, { amountCents, fromPlan })
}
