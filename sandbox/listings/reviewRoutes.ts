import { Hono } from 'hono'

import { REVIEW_EDIT_MS, REVIEW_REPORT_REASONS, REVIEW_RESPONSE_MAX } from '@/rules'

import { bodyOf, choiceIn, textIn } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import type { PlaceRecord } from './records'
import { rate, refuseContactDetails, reviewsOf, starsShown, type PlaceReview } from './reviews'
import { mayAt } from './rights'

type Found = { listing: PlaceRecord; reviews: PlaceReview[]; found: PlaceReview }

function reviewOf(world: World, id: string): Found {
  for (const listing of world.listings.values()) {
    const reviews = reviewsOf(world, listing)
    const found = reviews.find(({ review }) => review.id === id)
    if (found) return { listing, reviews, found }
  }
  return refuse(404, 'NOT_FOUND')
}

/** What follows a published review. Writing one belongs to its booking. */
export const reviewRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .post('/reviews/:id/response', async (c) => {
      const { listing, found } = reviewOf(world, c.req.param('id'))
      if (!mayAt(world, caller(c), 'run', listing)) refuse(403, 'NOT_YOUR_LISTING')
      const text = textIn(await bodyOf(c), 'text').trim()
      if (text.length > REVIEW_RESPONSE_MAX) refuse(400, 'VALIDATION_FAILED', { field: 'text' })
      refuseContactDetails(text)

      // A reply can be put right as long as a review can.
      const firstAt = found.repliedAt ?? world.now()
      if (world.now() - firstAt >= REVIEW_EDIT_MS) refuse(409, 'ALREADY_REPLIED')
      found.repliedAt = firstAt
      found.review.ownerResponse = text
      return c.body(null, 204)
    })
    .post('/reviews/:id/report', async (c) => {
      const { id } = caller(c)
      const { listing, reviews, found } = reviewOf(world, c.req.param('id'))
      choiceIn(await bodyOf(c), 'reason', REVIEW_REPORT_REASONS)
      if (found.reviewerId === id) refuse(409, 'CANNOT_REPORT_OWN')
      found.reportedBy.add(id)
      rate(listing, starsShown(reviews))
      return c.body(null, 204)
    })
