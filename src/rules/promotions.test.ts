/*
 * Checks the prices and periods of the three ways to pay for promotion, the conditions for
 * promoting at all, and where sponsored cards land among the results. Times are counted from one
 * fixed moment, and the cases sit on or next to a limit, so a changed comparison or rounding shows
 * up. The eligibility tables start from something promotable and change only what a row names.
 */
import { DAY_MS } from './internal/calendar'
import { kes } from './money'
import {
  activityPromotionProblem,
  boostFeeCents,
  bpsLabel,
  cpcCanServe,
  cpcProblem,
  featuredEventQuote,
  featuredQuote,
  insertSponsored,
  nairobiDay,
  promotionProblem,
} from './promotions'

const NOW = Date.parse('2027-03-01T09:00:00Z')
const inDays = (days: number) => NOW + days * DAY_MS

test('Featured is sold for one to four whole weeks', () => {
  expect(featuredQuote(1000, 0, NOW)).toEqual({
    weeks: 1,
    priceCents: kes(1000),
    endsAt: inDays(7),
  })
  expect(featuredQuote(1000, 5.7, NOW)).toMatchObject({ weeks: 4, priceCents: kes(4000) })
  // NaN survives the rounding and the clamp to one to four weeks, so it is the check on the price
  // that has to stop it.
  expect(() => featuredQuote(1000, NaN, NOW)).toThrow('priceCents')
})

test('an event is featured for its last four weeks at most', () => {
  expect(featuredEventQuote(1499.5, inDays(10), NOW)).toEqual({
    priceCents: kes(1500),
    startsAt: NOW,
    endsAt: inDays(10),
  })
  // 40 days ahead less the 28 days of lead leaves a start 12 days from now.
  expect(featuredEventQuote(1500, inDays(40), NOW)?.startsAt).toBe(inDays(12))
  expect(featuredEventQuote(1500, NOW, NOW)).toBeNull()
})

test('Boost is rounded down to whole shillings, up to its cap', () => {
  // 5% of 1,234,567 cents is 61,728.35, so 617 whole shillings are taken; the next case has a cap
  // of 60,000 cents, which is lower and wins.
  expect(boostFeeCents(1_234_567, 500, kes(5000))).toBe(61_700)
  expect(boostFeeCents(1_234_567, 500, kes(600))).toBe(kes(600))
  expect(boostFeeCents(-100, 500, kes(600))).toBe(0)
  expect([500, 250].map(bpsLabel)).toEqual(['5%', '2.5%'])
})

// The bid is checked before the budget. A fraction counts as too low even above the minimum, as
// 10.5 does, and 400 with 300 passes each range but couldn't pay for one tap.
test.each([
  [10, 100, null],
  [500, 500, null],
  [10.5, 100, 'BID_TOO_LOW'],
  [9, 100, 'BID_TOO_LOW'],
  [501, 1000, 'BID_TOO_HIGH'],
  [10, 99, 'BUDGET_TOO_LOW'],
  [10, 50_001, 'BUDGET_TOO_HIGH'],
  [400, 300, 'BUDGET_BELOW_BID'],
])('a bid of KES %d with KES %d a day: %s', (bid, daily, problem) => {
  expect(cpcProblem(bid, daily)).toBe(problem)
})

test('a pay-per-tap card rests when the day’s limit or the earnings are used up', () => {
  const today = nairobiDay(NOW)
  const promotion = {
    spentDay: today,
    spentDayCents: kes(480),
    bidCents: kes(20),
    dailyBudgetCents: kes(500),
  }
  // 480 spent plus a bid of 20 reaches the limit of 500 exactly, which is still allowed; from 481
  // it isn't.
  expect(cpcCanServe(promotion, kes(20), today)).toBe(true)
  expect(cpcCanServe(promotion, kes(19), today)).toBe(false)

  const usedUp = { ...promotion, spentDayCents: kes(481) }
  expect(cpcCanServe(usedUp, kes(20), today)).toBe(false)
  // Midnight in Nairobi is 21:00 UTC on the day before. From then on `spentDay` is no longer
  // today, so the old spending counts as zero without being reset.
  const nextMidnight = Date.parse('2027-03-02T00:00:00+03:00')
  expect(cpcCanServe(usedUp, kes(20), nairobiDay(nextMidnight - 1))).toBe(false)
  expect(cpcCanServe(usedUp, kes(20), nairobiDay(nextMidnight))).toBe(true)
})

// A missing rating is fine without reviews, but with the three reviews of the base listing it
// counts as 0.
test.each([
  [null, {}],
  [null, { reviewCount: 0, rating: null }],
  ['NOT_PROMOTABLE_CATEGORY', { group: 'aircraft' }],
  ['NOT_PROMOTABLE_CATEGORY', { group: undefined }],
  ['LISTING_NOT_LIVE', { status: 'paused' }],
  ['NEEDS_MORE_PHOTOS', { photos: 4 }],
  ['RATING_TOO_LOW', { rating: 3.9 }],
  ['RATING_TOO_LOW', { rating: null }],
  ['RECENT_OWNER_CANCELLATION', { ownerCancellations: 1 }],
] as const)('promoting a listing: %s for %j', (problem, change) => {
  const listing = {
    group: 'sports',
    status: 'active',
    photos: 5,
    reviewCount: 3,
    rating: 4,
    ownerCancellations: 0,
  } as const
  expect(promotionProblem({ ...listing, ...change })).toBe(problem)
})

// The base activity has no reviews, so the rating row must add one for its 3 to matter.
test.each([
  [null, {}],
  ['NO_UPCOMING_DATE', { hasUpcoming: false }],
  ['NEEDS_MORE_PHOTOS', { photos: 2 }],
  ['RATING_TOO_LOW', { reviewCount: 1, rating: 3 }],
  ['RECENT_OWNER_CANCELLATION', { hostCancellations: 1 }],
])('promoting an activity: %s for %j', (problem, change) => {
  const activity = {
    status: 'active',
    hasUpcoming: true,
    photos: 3,
    reviewCount: 0,
    rating: null,
    hostCancellations: 0,
  }
  expect(activityPromotionProblem({ ...activity, ...change })).toBe(problem)
})

describe('sponsored cards among the results', () => {
  const records = (ids: string): { id: string; sponsored?: boolean }[] =>
    [...ids].map((id) => ({ id }))
  /** Sponsored cards in brackets. */
  const merged = (items: string, sponsored: string) =>
    insertSponsored(records(items), records(sponsored))
      .map((record) => (record.sponsored ? `[${record.id}]` : record.id))
      .join('')

  // A second card needs six plain results before it, counted after the cards' own listings are
  // taken out. With `hc`, eight results leave six and both fit; with `Xf`, six leave five, so `f`
  // loses its card and returns as a plain result.
  test.each([
    [
      'three at most, six results apart',
      'abcdefghijklmnopqrst',
      'WXYZ',
      '[W]abcdef[X]ghijkl[Y]mnopqrst',
    ],
    ['the last card may close the list', 'abcdef', 'XY', '[X]abcdef[Y]'],
    ['one leads even an empty list', '', 'XY', '[X]'],
    ['a sponsored result is shown once, as sponsored', 'abcdefgh', 'hc', '[h]abdefg[c]'],
    ['a card that finds no place stays a plain result', 'abcdef', 'Xf', '[X]abcdef'],
    ['no cards', 'abc', '', 'abc'],
  ])('%s', (_, items, sponsored, expected) => {
    expect(merged(items, sponsored)).toBe(expected)
  })
})
