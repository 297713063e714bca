import { campaignEntryProblem, campaignLeft, campaignPhase, campaignProblem } from './campaigns'
import type { ListingGroup } from './categories'
import { DAY_MS } from './internal/calendar'

const NOW = Date.parse('2027-03-01T09:00:00Z')
const inDays = (days: number) => NOW + days * DAY_MS

const campaign = {
  name: 'Black Friday',
  slug: 'black-friday',
  startsAt: inDays(0),
  endsAt: inDays(45),
  groups: ['sports', 'stays'] as ListingGroup[],
  minBps: 1000,
  maxBps: 3000,
  feeCutBps: 2500,
  theme: 'black',
  status: 'published',
}

test.each([
  [null, {}],
  [null, { name: '🎄'.repeat(40), slug: 'deals2025', minBps: 3000, useUntil: inDays(45) }],
  ['CAMPAIGN_NAME', { name: ' ab ' }],
  ['CAMPAIGN_NAME', { name: 'a'.repeat(41) }],
  ['CAMPAIGN_SLUG', { slug: 'Black-Friday' }],
  ['CAMPAIGN_SLUG', { slug: 'black--friday' }],
  ['CAMPAIGN_SLUG', { slug: '-friday' }],
  ['CAMPAIGN_SLUG', { slug: 'a'.repeat(41) }],
  ['CAMPAIGN_DATES', { endsAt: inDays(0) }],
  ['CAMPAIGN_TOO_LONG', { endsAt: inDays(45) + 1 }],
  ['CAMPAIGN_USE_UNTIL', { useUntil: inDays(44) }],
  ['CAMPAIGN_GROUPS', { groups: [] }],
  ['CAMPAIGN_GROUPS', { groups: ['sports', 'venue'] }],
  ['CAMPAIGN_DISCOUNT_RANGE', { minBps: 0 }],
  ['CAMPAIGN_DISCOUNT_RANGE', { minBps: 3500 }],
  ['CAMPAIGN_DISCOUNT_RANGE', { maxBps: 5500 }],
  ['CAMPAIGN_FEE_CUT', { feeCutBps: 1000 }],
  ['CAMPAIGN_THEME', { theme: 'blue' }],
])('setting up: %s for %j', (problem, change) => {
  expect(campaignProblem({ ...campaign, ...change })).toBe(problem)
})

test.each([
  [null, {}, {}],
  [null, { startsAt: inDays(10) }, { maxBookings: 500 }],
  ['CAMPAIGN_NOT_OPEN', { status: 'draft' }, {}],
  ['CAMPAIGN_ENDED', { endsAt: NOW }, {}],
  ['CAMPAIGN_NOT_FOR_CATEGORY', {}, { category: 'car', group: 'car' }],
  ['CAMPAIGN_NOT_FOR_CATEGORY', {}, { group: null }],
  ['CAMPAIGN_DISCOUNT', {}, { discountBps: 500 }],
  ['CAMPAIGN_DISCOUNT', {}, { discountBps: 1250 }],
  ['CAMPAIGN_QUANTITY', {}, { maxBookings: 0 }],
  ['CAMPAIGN_QUANTITY', {}, { maxBookings: 501 }],
] as const)('joining: %s for %j, %j', (problem, change, entryChange) => {
  const entry = { category: 'sports_pitch', group: 'sports', discountBps: 1000 } as const
  expect(campaignEntryProblem({ ...campaign, ...change }, { ...entry, ...entryChange }, NOW)).toBe(
    problem,
  )
})

test('what is left is told only when it is little', () => {
  expect(campaignLeft(null, 400)).toBeNull()
  expect(campaignLeft(50, 24)).toBeNull()
  expect(campaignLeft(50, 25)).toBe(25)
  expect(campaignLeft(50, 51)).toBe(0)
})

test('a campaign is announced three days ahead and is over at its end', () => {
  const at = (now: number, status = 'published') =>
    campaignPhase({ startsAt: inDays(10), endsAt: inDays(20), status }, now)
  expect([inDays(7) - 1, inDays(7), inDays(10), inDays(20)].map((now) => at(now))).toEqual([
    'off',
    'soon',
    'live',
    'off',
  ])
  expect(at(inDays(15), 'draft')).toBe('off')
})
