import type { BookingReview, Review } from '@/core/api/records/listing'
import {
  canEditReview,
  cleanReviewTags,
  REVIEW_COMMENT_MAX,
  REVIEW_TAGS,
  reviewDeadline,
  type ReviewDirection,
} from '@/rules'

import { newId } from '../ids'
import { publishReview, refuseContactDetails } from '../listings/reviews'
import { may } from '../listings/rights'
import { moveOwnerScore, moveScore } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { tellBothSides } from './news'
import { hasEnded } from './outcome'
import { sideOf, type Side } from './read'
import type { StoredBooking, WrittenReview } from './records'

const DIRECTION: Record<Side, ReviewDirection> = {
  renter: 'renter_reviews_listing',
  owner: 'owner_reviews_renter',
}

const deadlineOf = ({ inside, endDatetime }: StoredBooking) =>
  reviewDeadline(inside.endedAt ?? new Date(endDatetime))

/** Somebody came, and it is over. */
export const hasTakenPlace = (booking: StoredBooking) =>
  hasEnded(booking) && Boolean(booking.timer?.actualStart)

const canEdit = (world: World, { writtenAt, publishedAt }: WrittenReview) =>
  canEditReview(writtenAt, Boolean(publishedAt), world.now())

export function reviewsFor(world: World, booking: StoredBooking, person: Person): BookingReview {
  const side = sideOf(booking, person)
  const mine = booking.inside.reviews[side]
  const theirs = booking.inside.reviews[side === 'renter' ? 'owner' : 'renter']
  const deadline = deadlineOf(booking)
  const { positive, negative } = REVIEW_TAGS[DIRECTION[side]]
  return {
    canWrite:
      may(world, person, 'act', booking) &&
      hasTakenPlace(booking) &&
      !mine &&
      world.now() < deadline,
    canEdit: mine !== undefined && canEdit(world, mine),
    direction: DIRECTION[side],
    tags: { positive: [...positive], negative: [...negative] },
    deadline: new Date(deadline).toISOString(),
    mine: mine ?? null,
    // Neither side learns what the other wrote before both are public.
    theirs: theirs?.publishedAt ? theirs : null,
  }
}

export function writeReview(
  sandbox: Sandbox,
  booking: StoredBooking,
  person: Person,
  { rating, accuracy, tags, comment = '' }: Partial<Review>,
) {
  const { world } = sandbox
  const side = sideOf(booking, person)
  const earlier = booking.inside.reviews[side]
  if (!hasTakenPlace(booking)) refuse(409, 'NOT_REVIEWABLE')
  if (earlier && !canEdit(world, earlier)) refuse(409, 'REVIEW_LOCKED')
  if (world.now() >= deadlineOf(booking)) refuse(409, 'REVIEW_WINDOW_CLOSED')
  if (!isStars(rating)) return refuse(400, 'VALIDATION_FAILED', { field: 'rating' })
  if (side === 'renter' && !isStars(accuracy)) {
    return refuse(400, 'VALIDATION_FAILED', { field: 'accuracy' })
  }
  refuseContactDetails(comment ?? '')

  booking.inside.reviews[side] = {
    id: earlier?.id ?? newId(),
    rating,
    accuracy: side === 'renter' ? accuracy : null,
    tags: cleanReviewTags(DIRECTION[side], rating, tags),
    comment: comment?.trim().slice(0, REVIEW_COMMENT_MAX) || null,
    reviewer: shortName(person),
    writtenAt: earlier?.writtenAt ?? world.now(),
  }
  publishDueReviews(sandbox, booking)
}

const isStars = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) >= 1 && Number(value) <= 5

/** "Asha W." */
function shortName({ record }: Person) {
  const [first, last] = (record.full_name ?? '').split(' ')
  return last ? `${first} ${last.charAt(0)}.` : (first ?? null)
}

/** Reviews go public once both sides have written, or when the time for it is over. */
export function publishDueReviews(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  const { renter, owner } = booking.inside.reviews
  const due = [renter, owner].filter((review) => review && !review.publishedAt)
  if (due.length === 0 || !((renter && owner) || world.now() >= deadlineOf(booking))) return

  for (const review of due) if (review) review.publishedAt = new Date(world.now()).toISOString()
  judge(world, booking, due)
  const listing = world.listings.get(booking.listingId)
  if (renter && listing && due.includes(renter)) {
    publishReview(world, listing, booking.renterId, renter)
  }
  tellBothSides(sandbox, booking)
}

const [GOOD_STARS, BAD_STARS] = [4, 2]

/** What the two sides think of each other moves their scores. */
function judge(
  world: World,
  { renterId, ownerId, inside: { reviews } }: StoredBooking,
  due: readonly (WrittenReview | undefined)[],
) {
  const { renter, owner } = reviews
  if (owner && due.includes(owner)) {
    if (owner.rating >= GOOD_STARS) moveScore(world, renterId, 'ownerReviewPositive')
    if (owner.rating <= BAD_STARS) moveScore(world, renterId, 'ownerReviewNegative')
  }
  if (renter?.accuracy && due.includes(renter)) {
    if (renter.accuracy >= GOOD_STARS) moveOwnerScore(world, ownerId, 'listingAccurate')
    if (renter.accuracy <= BAD_STARS) moveOwnerScore(world, ownerId, 'listingInaccurate')
  }
}
