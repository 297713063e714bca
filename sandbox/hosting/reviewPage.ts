import { Hono } from 'hono'
import { html } from 'hono/html'

import { isReviewReason, REVIEW_REASONS } from '@/rules'

import { bodyOf } from '../http'
import { listingOf } from '../listings/find'
import { calls, type Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { approve, reviewChecks, sendBack } from './review'

const NONE = html`<p id="no-new-places" class="note">
  Places that people list wait here for your yes or no, once they have their photos.
</p>`

/** The places that wait for ZUVO. */
export function placesInReview(world: World): Html[] {
  const waiting = [...world.listings.values()].filter(({ status }) => status === 'pending_review')
  if (waiting.length === 0) return [NONE]
  return waiting.map((listing) => {
    const { id, title, ownerId } = listing
    const owner = world.people.get(ownerId)?.record
    const missing = reviewChecks(listing).checks.flatMap((check) => (check.ok ? [] : check.title))
    if (owner?.kyc_status !== 'verified') missing.push('Its owner’s ID')
    const path = `/sandbox/listings/${id}/review`
    return html`<div id="place-${id}" class="booking">
      <p>
        <b>${title}</b><br />
        <small
          >${owner?.full_name}${missing.length ? ` · missing: ${missing.join(', ')}` : ''}</small
        >
      </p>
      <div class="choices">
        <button class="primary" ${calls(path)}>Approve</button>
        ${Object.entries(REVIEW_REASONS).map(
          ([reason, { label }]) =>
            html`<button ${calls(path, { reasons: [reason] })}>${label}</button>`,
        )}
      </div>
    </div>`
  })
}

/** {"reasons": ["title"], "note": "…"} sends a place back; without reasons it goes live. */
export const reviewPageRoutes = (sandbox: Sandbox) =>
  new Hono().post('/sandbox/listings/:id/review', async (c) => {
    const listing = listingOf(sandbox.world, c.req.param('id'))
    const { reasons, note } = await bodyOf(c)
    if (reasons === undefined) {
      approve(sandbox, listing)
      return c.body(null, 204)
    }
    const known = Array.isArray(reasons) ? reasons.map(String).filter(isReviewReason) : []
    if (known.length === 0) refuse(400, 'VALIDATION_FAILED', { field: 'reasons' })
    sendBack(sandbox, listing, { reasons: known, note: typeof note === 'string' ? note : null })
    return c.body(null, 204)
  })
