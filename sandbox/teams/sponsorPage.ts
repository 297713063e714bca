import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { billOf } from '../bookings/bill'
import { layout, logo, when } from '../page/layout'
import type { Sandbox } from '../sandbox'
import { sponsoringWith } from './sponsors'

/** Where a sponsor link leads, on any phone: what is left to pay, and a way to pay some of it. */
export function sponsorPage(sandbox: Sandbox, code: string, note?: string) {
  const { sponsoring, booking } = sponsoringWith(sandbox.world, code)
  const bill = billOf(sandbox, booking)
  const isOpen = sponsoring.isOpen && bill.isOpen()
  return layout({
    title: 'Chip in for a game',
    kind: 'checkout',
    content: html`<main>
      <header>${logo} <span>Chip in</span></header>
      <h1>${booking.listing?.title}</h1>
      <p>${when.format(Date.parse(booking.startDatetime))}</p>
      ${
        isOpen
          ? html`<p class="total">${formatKes(bill.dueCents())} left</p>
              <p class="note">
                Until ${when.format(Date.parse(booking.holdExpiresAt ?? ''))}. If it isn’t fully
                paid by then, you get your money back.
              </p>
              ${note && html`<p role="status"><b>${note}</b></p>`}
              <form method="post">
                <label>Your name <input name="name" autocomplete="name" /></label>
                <label>Amount (KES) <input name="amount" inputmode="numeric" required /></label>
                <label>
                  M-Pesa number <input name="phone" type="tel" autocomplete="tel" required />
                </label>
                <button class="primary">Pay with M-Pesa</button>
              </form>`
          : html`<h2>
              ${booking.status === 'pending_payment' ? 'This link is closed.' : 'Nothing is left to pay. Thank you!'}
            </h2>`
      }
    </main>`,
  })
}
