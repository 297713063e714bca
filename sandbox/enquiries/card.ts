import { Hono } from 'hono'
import { html } from 'hono/html'

import { DAY_MS, formatKes, kes, quoteItemPresets } from '@/rules'

import { bodyOf } from '../http'
import { listingOf } from '../listings/find'
import { calls, type Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { decline, sendQuote } from './negotiate'
import { currentQuote, enquiriesOf, isOpen, type StoredEnquiry } from './records'

const NONE = html`<p id="no-enquiries" class="note">
  Venues and aircraft whose owners are asked for a price wait here for their answer.
</p>`

const FIRST_CENTS = kes(90_000)
const STEP_CENTS = kes(5_000)

/** Each version is a bit cheaper than the one before. */
const nextCents = ({ quotes }: StoredEnquiry) =>
  Math.max(STEP_CENTS, FIRST_CENTS - quotes.length * STEP_CENTS)

/** What owners are asked, with an answer at hand: one person alone can then try the renter's side. */
export function openEnquiries(world: World): Html[] {
  const open = [...enquiriesOf(world).values()].filter(isOpen).reverse()
  if (open.length === 0) return [NONE]
  return open.map((enquiry) => {
    const { id, renterId, listingId, changesRequested } = enquiry
    const quote = currentQuote(enquiry)
    const path = `/sandbox/enquiries/${id}`
    return html`<div id="enquiry-${id}" class="booking">
      <p>
        <b>${listingOf(world, listingId).title}</b><br />
        <small>
          ${world.people.get(renterId)?.record.full_name} ·
          ${quote ? `quote v${quote.version}, ${formatKes(quote.amountCents)}` : 'no quote yet'}
          ${changesRequested && `· “${changesRequested.message}”`}
        </small>
      </p>
      <div class="choices">
        <button class="primary" ${calls(path, { answer: 'quote' })}>
          Quote ${formatKes(nextCents(enquiry))}
        </button>
        <button ${calls(path, { answer: 'decline' })}>Decline</button>
        <button ${calls(path, { answer: 'none' })}>A day goes by</button>
      </div>
    </div>`
  })
}

/** {"answer": "quote"} or "decline" is the owner's; with "none" a day goes by without one. */
export const enquiryPageRoutes = (sandbox: Sandbox) =>
  new Hono().post('/sandbox/enquiries/:id', async (c) => {
    const enquiry = enquiriesOf(sandbox.world).get(c.req.param('id')) ?? refuse(404, 'NOT_FOUND')
    const { answer } = await bodyOf(c)
    if (answer === 'quote') {
      const [label] = quoteItemPresets(Boolean(enquiry.routeFrom))
      const items = [{ label, amount_cents: nextCents(enquiry) }]
      sendQuote(sandbox, enquiry, { items, expires_in_hours: 48 })
    } else if (answer === 'decline') decline(sandbox, enquiry)
    else if (answer === 'none') letADayGoBy(enquiry)
    else refuse(400, 'VALIDATION_FAILED', { field: 'answer' })
    sandbox.tick()
    return c.body(null, 204)
  })

function letADayGoBy(enquiry: StoredEnquiry) {
  enquiry.createdAt -= DAY_MS
  for (const quote of enquiry.quotes) {
    quote.sentAt -= DAY_MS
    quote.expiresAt = new Date(Date.parse(quote.expiresAt) - DAY_MS).toISOString()
  }
}
