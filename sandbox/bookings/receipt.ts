import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { layout, logo } from '../page/layout'
import type { World } from '../world'
import type { StoredBooking } from './records'

const when = new Intl.DateTimeFormat('en-GB', {
  dateStyle: 'medium',
  timeStyle: 'short',
  timeZone: 'Africa/Nairobi',
})
const dated = (at: string | number) => when.format(new Date(at))

const row = (label: string, cents: number) =>
  html`<tr>
    <td>${label}</td>
    <td>${cents < 0 ? `−${formatKes(-cents)}` : formatKes(cents)}</td>
  </tr>`

const PAID_BY = {
  wallet: 'ZUVO wallet',
  mpesa: 'M-Pesa',
  card: 'Card',
  family: 'Family',
  company: 'Company',
}

/** What a renter prints for an employer. It adds up to what they have paid, and says what came back. */
export function receipt({ people }: World, booking: StoredBooking) {
  const nameOf = (id: string) => people.get(id)?.record.full_name
  // Whoever paid is who it is made out to, unless the renter has written somebody else.
  const { payments } = booking.inside
  const company = payments.find(({ by }) => by === 'company')?.reference
  const overtimeCents = payments
    .filter(({ justFor }) => justFor === 'overtime')
    .reduce((sum, { amountCents }) => sum + amountCents, 0)
  const backCents = payments.reduce((sum, { refundedCents = 0 }) => sum + refundedCents, 0)
  return layout({
    title: `Receipt ${booking.invoiceNumber ?? ''}`,
    kind: 'checkout',
    content: html`<main>
      <header>${logo} <span>Receipt ${booking.invoiceNumber}</span></header>
      <h1>${booking.listing?.title}</h1>
      <p>
        Hosted by ${nameOf(booking.ownerId)}<br />
        ${dated(booking.startDatetime)} to ${dated(booking.endDatetime)}<br />
        Booking ${booking.bookingRef}
      </p>
      <p>
        For ${booking.billingName || company || nameOf(booking.renterId)}
        ${booking.billingKraPin && html`<br />KRA PIN ${booking.billingKraPin}`}
        ${booking.billingEmail && html`<br />${booking.billingEmail}`}
        ${booking.billingAddress && html`<br />${booking.billingAddress}`}
      </p>
      <table>
        ${row('Rental', booking.baseAmount)} ${row('Platform fee', booking.platformFee)}
        ${row('Protection fee', booking.protectionFee)}
        ${booking.depositAmount > 0 ? row('Refundable deposit', booking.depositAmount) : ''}
        ${overtimeCents > 0 ? row('Overtime', overtimeCents) : ''}
        <tfoot>
          ${row('Total', booking.totalCharged + overtimeCents)}
        </tfoot>
      </table>
      <h2>Payments</h2>
      <table>
        ${payments.map(({ at, by, reference, amountCents }) =>
          row([dated(at), ...new Set([PAID_BY[by], reference])].join(' · '), amountCents),
        )}
        ${backCents > 0 ? row('Refunded', -backCents) : ''}
      </table>
      <p class="note">Not a KRA eTIMS tax invoice.</p>
    </main>`,
  })
}
