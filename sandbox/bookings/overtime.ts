import { formatKes } from '@/rules'

import { askForMoney, openAttempt } from '../payments/attempts'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { notify, tellBothSides } from './news'
import type { StoredBooking } from './records'

/** Asks the renter for the overtime that the deposit didn't cover. All of it is the owner's. */
export function payOvertime(
  sandbox: Sandbox,
  booking: StoredBooking,
  { payer, phone }: { payer: Person; phone: string },
) {
  const amountCents = booking.overtimeOwed || refuse(409, 'NOTHING_OWED')
  return askForMoney(sandbox, {
    payerId: payer.id,
    forId: booking.id,
    purpose: 'overtime',
    by: 'mpesa',
    phone,
    amountCents,
    text: `Overtime of ${booking.bookingRef}`,
    onFail: () => tellBothSides(sandbox, booking),
    spend: (payment) => {
      if (booking.overtimeOwed !== amountCents) return false
      booking.overtimeOwed = 0
      booking.ownerPayout += amountCents
      booking.inside.payments.push({ ...payment, justFor: 'overtime' })
      if (booking.fundsReleasedAt) {
        booking.inside.paidOutCents += amountCents
        moveMoney(sandbox, booking.ownerId, {
          type: 'owner_earning',
          amountCents,
          notes: `Overtime of ${booking.bookingRef}`,
        })
      }
      tellBothSides(sandbox, booking)
      notify(sandbox, booking.ownerId, booking, {
        title: `${formatKes(amountCents)} overtime paid`,
      })
      return true
    },
  })
}

/** The owner closes it: paid in cash, or forgiven. */
export function settleOvertimeOutside(
  sandbox: Sandbox,
  booking: StoredBooking,
  how: 'paid_direct' | 'waived',
) {
  const owedCents = booking.overtimeOwed || refuse(409, 'NOTHING_OWED')
  if (openAttempt(sandbox.world, booking.id, 'overtime')) {
    refuse(409, 'OVERTIME_PAYMENT_IN_PROGRESS')
  }
  booking.overtimeOwed = 0
  booking.overtimeSettledHow = how
  booking.overtimeSettledCents = owedCents
  tellBothSides(sandbox, booking)
  notify(sandbox, booking.renterId, booking, { title: 'Your overtime is settled' })
}
