/*
 * Pins the edges of the review rules: how long a review can be edited, which tags survive, how
 * ratings are averaged and which score event follows.
 */
import { canEditReview, cleanReviewTags, ratingSummary, reviewScoreEvent } from './reviews'
import { HOUR_MS, MINUTE_MS } from './time'

test('a review can be changed for two days, until it is published', () => {
  const now = Date.parse('2027-03-03T09:00:00Z')
  expect(canEditReview(now - 48 * HOUR_MS + MINUTE_MS, false, now)).toBe(true)
  // The limit itself is excluded: at exactly 48 hours the review is closed.
  expect(canEditReview(now - 48 * HOUR_MS, false, now)).toBe(false)
  expect(canEditReview(now, true, now)).toBe(false)
})

test('tags have to fit the stars', () => {
  const clean = (rating: number, ...tags: string[]) =>
    cleanReviewTags('renter_reviews_listing', rating, tags)
  // Four stars select the positive list, three the negative one. Duplicates go before the limit of
  // four applies, and the order given is kept.
  expect(clean(4, 'Clean', 'Clean', 'Overpriced')).toEqual(['Clean'])
  expect(clean(3, 'Clean', 'Overpriced')).toEqual(['Overpriced'])
  expect(clean(5, 'Ready on time', 'Clean', 'Easy to find', 'Friendly host', 'Good value')).toEqual(
    ['Ready on time', 'Clean', 'Easy to find', 'Friendly host'],
  )
})

test('the average has two decimals and ignores what isn’t a star', () => {
  // Three ratings are whole stars from 1 to 5: (5 + 4 + 4) / 3 = 4.333, rounded to 4.33.
  expect(ratingSummary([5, 4, 4, 0, 6, 4.5])).toEqual({
    average: 4.33,
    count: 3,
    distribution: [0, 0, 0, 2, 1],
  })
  expect(ratingSummary([])).toEqual({ average: 0, count: 0, distribution: [0, 0, 0, 0, 0] })
})

test.each([
  ['owner_reviews_renter', { rating: 5 }, 'ownerReviewPositive'],
  ['owner_reviews_renter', { rating: 4 }, undefined],
  ['owner_reviews_renter', { rating: 2 }, 'ownerReviewNegative'],
  ['renter_reviews_listing', { rating: 1, accuracy: 5 }, 'listingAccurate'],
  ['renter_reviews_listing', { rating: 5, accuracy: 2 }, 'listingInaccurate'],
  ['renter_reviews_listing', { rating: 1 }, undefined],
] as const)('%s with %j moves a score by %s', (direction, review, event) => {
  // For a listing only accuracy counts, not the rating. Where no score moves the result is null,
  // which ?. turns into undefined.
  expect(reviewScoreEvent(direction, review)?.event).toBe(event)
})
