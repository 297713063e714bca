import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { calls, day, layout, logo, when } from '../page/layout'
import { termsForOthers } from './bill'
import type { PaymentRequest } from './records'

const ANSWERED: Record<Exclude<PaymentRequest['status'], 'waiting'>, string> = {
  funding: 'Approved. It is paid once the wallet is topped up.',
  paying: 'Approved. Check your phone and enter your M-Pesa PIN.',
  approved: 'Approved. It is paid and confirmed.',
  failed: 'The payment didn’t go through.',
  declined: 'Declined. Nothing was paid.',
  expired: 'Too late: it is no longer held.',
}

/** Where a link in a mail or SMS leads whoever is asked to pay for somebody else. */
export const requestPage = (request: PaymentRequest, secret: string) => {
  const { startsAt, isForDays } = termsForOthers(request.bill)
  const { title, from, amountCents, reasonText, note, status } = request
  const path = `/sandbox/requests/${secret}`
  return layout({
    title: 'Approve a payment',
    kind: 'checkout',
    live: true,
    content: html`<main>
      <header>${logo} <span>Approval</span></header>
      <h1>${from} needs your approval</h1>
      <p>${title}<br />${(isForDays ? day : when).format(startsAt)}</p>
      <p class="total">${formatKes(amountCents)}</p>
      <p class="note">${reasonText}</p>
      ${note && html`<p>“${note}”</p>`}
      <div id="checkout" data-live aria-live="polite">
        <div id="request-${status}">
          ${
            status === 'waiting'
              ? html`<button class="primary" ${calls(path, { answer: 'approved' })}>Approve</button>
                  <form data-call="${path}">
                    <input type="hidden" name="answer" value="declined" />
                    <label>Reason, if you decline <input name="note" maxlength="280" /></label>
                    <button>Decline</button>
                  </form>`
              : html`<h2>${ANSWERED[status]}</h2>`
          }
        </div>
      </div>
    </main>`,
  })
}
