import type { StoredBooking } from '../bookings/records'
import { leftOf, type Payment } from '../payments/records'

/** If the game is called off, this part goes back to whoever bore it in the end. */
export function takeOver({ inside, renterId }: StoredBooking, payment: Payment) {
  let restCents = payment.amountCents
  for (const earlier of inside.payments) {
    if (earlier.payerId !== renterId) continue
    const part = Math.min(restCents, leftOf(earlier))
    earlier.amountCents -= part
    restCents -= part
  }
  inside.payments.push({ ...payment, justFor: 'rental' })
}
