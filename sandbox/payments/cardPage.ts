/*
 * Draws the page on which a pretended card is charged, saved or declined. While the page is open
 * it shows the two answers as buttons; afterwards it shows the result. Only the part in between is
 * marked live, so page.js can swap it without touching the rest.
 */
import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { calls, layout, logo } from '../page/layout'
import type { CardPage } from '../world'

const closeButton = html`<button type="button" class="text" data-close>Close</button>`

/** The page on which a card is charged or saved; the app opens it in a browser. */
export const cardPage = ({ id, amountCents, purpose, status, answer }: CardPage) => {
  // An amount of 0 means that a card is saved and nothing is charged.
  const isPayment = amountCents > 0
  const path = `/sandbox/card/${id}`
  const form = html`<div class="plastic" aria-hidden="true">
      <span>•••• •••• •••• 4010</span><span>12/30</span>
    </div>
    <p class="note">A pretended card. No real money moves.</p>
    <button class="primary" ${calls(path, { answer: 'paid' })}>
      ${isPayment ? `Pay ${formatKes(amountCents)}` : 'Save card'}
    </button>
    <button ${calls(path, { answer: 'declined' })}>Decline</button>`
  // Built while the page is still open too, when it would read as declined; it is drawn only once
  // the status has changed.
  const result =
    answer === 'paid'
      ? html`<h2>${isPayment ? 'Paid' : 'Card saved'}</h2>
          <p>Close this page to go back to the app.</p>`
      : html`<h2>The card was declined</h2>
          <p>Close this page and try again in the app.</p>`

  // The status is part of the inner id, so an answer makes page.js replace the form as a new item.
  // The closing note stays outside the live part, or a refresh could hide it again.
  return layout({
    title: isPayment ? 'Pay by card' : 'Save a card',
    kind: 'checkout',
    live: true,
    content: html`<main>
      <header>${logo} <span>Card payment</span></header>
      <p>${purpose}</p>
      ${isPayment && html`<p class="total">${formatKes(amountCents)}</p>`}
      <div id="checkout" data-live aria-live="polite">
        <div id="checkout-${status}">${status === 'open' ? form : result}</div>
      </div>
      ${closeButton}
      <p class="closed" role="status" hidden>You can leave this page now.</p>
    </main>`,
  })
}
