import type { Review, ReviewPage } from '@/core/api/records/listing'
import {
  DAY_MS,
  detectLeakage,
  groupOf,
  ratingSummary,
  REVIEW_AUTO_HIDE_REPORTS,
  REVIEW_TAGS,
  type ListingGroup,
} from '@/rules'

import { countedId, idOf } from '../ids'
import { kept } from '../kept'
import { personId } from '../people/seed'
import { refuse } from '../refusal'
import type { World } from '../world'
import { diceFor, type Dice } from './dice'
import type { PlaceRecord } from './records'

/** What a renter said in public about a place. */
export type PlaceReview = {
  review: Review
  /** Null for people who are no longer there. */
  reviewerId: string | null
  reportedBy: Set<string>
  repliedAt: number | null
}

const FIRST_NAMES = [
  'Mercy', 'Kevin', 'Amina', 'Joseph', 'Wanjiku', 'Otieno', 'Faith', 'Brian', 'Zainab', 'Mwende',
  'Kiptoo', 'Cynthia', 'Ali', 'Nyambura', 'Victor', 'Achieng', 'Samuel', 'Halima', 'Muthoni', 'Erick',
] // prettier-ignore
const INITIALS = [...'ABCGHJKLMNOWY']

const PRAISE: Record<ListingGroup, readonly string[]> = {
  sports: [
    'Lights are bright and the surface is kind to the knees.',
    'We play here every Tuesday. Never had to wait for the last group to leave.',
    'Good bounce, clean changing room, and the caretaker is funny.',
    'Poa sana. Will be back with the whole office team.',
    'Easy to find, and parking was no stress.',
  ],
  car: [
    'Clean, full tank, and picked up in five minutes.',
    'Went to Naivasha and back without a hitch.',
    'Exactly as in the photos. The owner explained everything.',
    'Good on fuel. The tyres looked new.',
  ],
  parking: [
    'The guard had my plate on his list before I arrived.',
    'Saved me from driving round town for half an hour.',
    'Lit at night, and the gate opens at once.',
  ],
  workspace: [
    'Fast internet all day, and it stayed on when the power went.',
    'Quiet enough for calls, and the tea is good.',
    'Clean desk, good chair, friendly reception.',
    'We held a board meeting here and looked more serious than we are.',
  ],
  venue: [
    'Our ruracio went perfectly. There was shade for everyone.',
    'The team helped us carry chairs, though they didn’t have to.',
    'Beautiful at sunset. Guests are still asking where it was.',
  ],
  stays: [
    'Spotless, quiet, and the shower is properly hot.',
    'Felt like home. The askari helped with our bags.',
    'Great view in the morning, and shops around the corner.',
  ],
  services: [
    'On time, gentle and very good at it.',
    'I got compliments all weekend.',
    'Explained what it would cost before starting. It cost exactly that.',
  ],
  aircraft: ['A calm pilot and a clear quote. We landed ten minutes early.'],
}
const SO_SO = [
  'Fine for the price, though it was harder to find than the map says.',
  'Okay, but we started ten minutes late because the group before us ran over.',
  'Good place. The washrooms need some love.',
]
const COMPLAINTS = [
  'Nobody was at the gate when we came. We lost twenty minutes.',
  'Not as in the photos. It could do with a good clean.',
]
const REPLIES = [
  'Asante sana! See you again soon.',
  'Thank you for telling us. That has been put right since.',
  'Karibu tena, any day.',
]

function commentFor(group: ListingGroup, rating: number, dice: Dice) {
  if (rating >= 4) return dice.pick(PRAISE[group])
  return dice.pick(rating === 3 ? SO_SO : COMPLAINTS)
}

/** The stars that a place starts with, the newest first. */
export function starsOf(listingId: string, count: number): number[] {
  const dice = diceFor(`stars of ${listingId}`)
  /** Some places are better than others. */
  const luck = dice.next() * 0.5
  return Array.from({ length: count }, () => {
    const stars = dice.next() + luck
    return stars > 0.55 ? 5 : stars > 0.25 ? 4 : stars > 0.1 ? 3 : 2
  })
}

/** What people wrote who gave them. */
function inventReviews(
  { id, category, reviewCount }: Pick<PlaceRecord, 'id' | 'category' | 'reviewCount'>,
  now: number,
): PlaceReview[] {
  const group = groupOf(category)
  const dice = diceFor(`reviews of ${id}`)
  const idOfFirst = idOf(`reviews:${id}`)
  const { positive, negative } = REVIEW_TAGS.renter_reviews_listing
  let writtenAt = now
  return starsOf(id, reviewCount).map((rating, index) => {
    const tags: readonly string[] = rating >= 4 ? positive : negative
    writtenAt -= dice.between(1, 12) * DAY_MS
    const ownerResponse = dice.chance(0.25) ? dice.pick(REPLIES) : null
    const isAshas = index === 0 && id === SEEN_BY_ASHA
    return {
      review: {
        id: countedId(idOfFirst, index),
        rating,
        accuracy: Math.min(5, Math.max(1, rating + dice.between(-1, 1))),
        tags: dice.chance(0.6) ? [dice.pick(tags)] : [],
        comment: dice.chance(0.8) ? commentFor(group, rating, dice) : null,
        reviewer: isAshas ? 'Asha W.' : `${dice.pick(FIRST_NAMES)} ${dice.pick(INITIALS)}.`,
        publishedAt: new Date(writtenAt).toISOString(),
        ownerResponse,
      },
      reviewerId: isAshas ? personId('renter') : null,
      reportedBy: new Set<string>(),
      repliedAt: ownerResponse ? writtenAt + DAY_MS : null,
    }
  })
}

/** The courts whose newest review is Asha's. */
const SEEN_BY_ASHA = idOf('listing:kirichwa-tennis')

const readSoFar = kept(() => new Map<string, PlaceReview[]>())

/** What is said of a place, the newest first. Made up when somebody first wants to read it. */
export function reviewsOf(world: World, listing: PlaceRecord): PlaceReview[] {
  const reviews = readSoFar(world).get(listing.id) ?? inventReviews(listing, world.now())
  readSoFar(world).set(listing.id, reviews)
  return reviews
}

const isShown = ({ reportedBy }: PlaceReview) => reportedBy.size < REVIEW_AUTO_HIDE_REPORTS

export const starsShown = (reviews: readonly PlaceReview[]): number[] =>
  reviews.filter(isShown).map(({ review }) => review.rating)

/** Keeps the stars that a place shows true to its reviews. */
export function rate(listing: PlaceRecord, stars: readonly number[]) {
  const { count, average } = ratingSummary(stars)
  listing.reviewCount = count
  listing.avgRating = count === 0 ? null : average
}

/** Shows a new review on the page of the place, and counts it. */
export function publishReview(
  world: World,
  listing: PlaceRecord,
  reviewerId: string,
  { id, rating, accuracy, tags, comment, reviewer, publishedAt }: Review,
) {
  const review = { id, rating, accuracy, tags, comment, reviewer, publishedAt }
  const reviews = reviewsOf(world, listing)
  reviews.unshift({ review, reviewerId, reportedBy: new Set(), repliedAt: null })
  rate(listing, starsShown(reviews))
}

const REVIEWS_PER_PAGE = 10

/** Ten reviews, from the one after `cursor`. */
export function reviewPage(reviews: readonly PlaceReview[], cursor?: string): ReviewPage {
  const shown = reviews.filter(isShown).map(({ review }) => review)
  const start = cursor ? shown.findIndex(({ id }) => id === cursor) + 1 : 0
  const page = shown.slice(start, start + REVIEWS_PER_PAGE)
  const isLast = start + REVIEWS_PER_PAGE >= shown.length
  const accuracies = shown.flatMap(({ accuracy }) => accuracy ?? [])
  return {
    summary: {
      ...ratingSummary(shown.map(({ rating }) => rating)),
      accuracy: accuracies.length > 0 ? ratingSummary(accuracies).average : null,
    },
    reviews: page,
    nextCursor: isLast ? null : page[page.length - 1]?.id,
  }
}

/** Nothing that others read may lead them past the app. */
export function refuseContactDetails(text: string) {
  if (detectLeakage(text).level !== 'none') refuse(400, 'CONTACT_DETAILS_NOT_ALLOWED')
}
