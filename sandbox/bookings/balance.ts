import {
  formatKes,
  SERVICE_BALANCE_DUE_BEFORE_MS,
  SERVICE_BALANCE_REMINDER_BEFORE_MS,
} from '@/rules'

import { payNow } from '../companies/pay'
import type { Bill } from '../payments/bill'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { billOf, paidCents } from './bill'
import { callOff } from './cancel'
import { notify, remindOnce, tellBothSides } from './news'
import type { StoredBooking } from './records'

const isDue = ({ status, balanceDue = 0 }: StoredBooking) =>
  status === 'confirmed' && balanceDue > 0

export const balanceDueAt = ({ startDatetime }: Pick<StoredBooking, 'startDatetime'>) =>
  Date.parse(startDatetime) - SERVICE_BALANCE_DUE_BEFORE_MS

/** What remains to be paid of an appointment that was booked with a deposit. */
export const balanceBill = (sandbox: Sandbox, booking: StoredBooking): Bill => ({
  ...billOf(sandbox, booking),
  purpose: 'balance',
  text: `Balance of ${booking.bookingRef}`,
  isDeposit: false,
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

/**
 * Reminds the customer of the balance a day before it is due. A company that paid the deposit pays
 * it then. Unpaid in the end, the appointment is off, and the provider keeps the deposit.
 */
export function collectBalance(sandbox: Sandbox, booking: StoredBooking) {
  const leftMs = balanceDueAt(booking) - sandbox.world.now()
  if (!isDue(booking) || leftMs > SERVICE_BALANCE_REMINDER_BEFORE_MS) return
  if (companyPays(sandbox, booking)) return
  if (leftMs > 0) {
    remindOnce(sandbox, booking, {
      title: `${formatKes(booking.balanceDue ?? 0)} to pay by tomorrow`,
      body: booking.listing?.title,
    })
    return
  }
  callOff(sandbox, booking, 'renter', {
    renterRefundCents: 0,
    ownerKeepsCents: paidCents(booking),
  })
  notify(sandbox, booking.renterId, booking, {
    title: 'Appointment cancelled',
    body: 'The balance wasn’t paid in time.',
  })
}

function companyPays(sandbox: Sandbox, booking: StoredBooking): boolean {
  const { companyId = '', fromPlan = false } =
    booking.inside.payments.find(({ by }) => by === 'company') ?? {}
  const company = sandbox.world.companies.get(companyId)
  const amountCents = booking.balanceDue ?? 0
  if (!company || company.walletCents < amountCents) return false
  payNow(sandbox, balanceBill(sandbox, booking), company, { amountCents, fromPlan })
  return true
}
