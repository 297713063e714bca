import type { Booking } from '@/core/api/records/booking'

import { unpaidInvoice } from '../companies/credit'
import type { World } from '../world'
import type { StoredBooking } from './records'

/** A company has booked on invoice, and the owner is paid once that is. */
export const awaitsInvoice = (world: World, { inside }: StoredBooking): boolean =>
  inside.payments.some((payment) => unpaidInvoice(world, payment))

/** What the owner reads of it. An invoice has a number from the day on which it goes out. */
export function companyInvoiceOf(
  world: World,
  { inside }: StoredBooking,
): Booking['companyInvoice'] {
  const onInvoice = inside.payments.find((payment) => payment.onInvoice)
  if (!onInvoice) return null
  const invoice = unpaidInvoice(world, onInvoice)
  const isOut = invoice && invoice.status !== 'open'
  return {
    awaitingPayment: invoice !== undefined,
    invoice: isOut ? { number: invoice.number, dueAt: invoice.dueAt } : null,
  }
}
