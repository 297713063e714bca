import type { StoredBooking } from '../bookings/records'
import { leftOf, type Payment } from '../payments/records'

/** The payment of whoever pays for the organiser’s family. */
export const familyPayment = ({ inside }: StoredBooking) =>
  inside.payments.find(({ by }) => by === 'family')

/** If the game is called off, this part goes back to whoever bore it in the end. */
export function takeOver({ inside, renterId }: StoredBooking, payment: Payment) {
  let restCents = payment.amountCents
  for (const earlier of inside.payments) {
    const isFamilys = earlier.by === 'family'
    if (earlier.payerId !== renterId && !isFamilys) continue
    const part = Math.min(restCents, leftOf(earlier))
    // Its statement tells what was paid, and what came back.
    if (isFamilys) earlier.sharesBackCents = (earlier.sharesBackCents ?? 0) + part
    else earlier.amountCents -= part
    restCents -= part
  }
  inside.payments.push({ ...payment, justFor: 'rental' })
}
