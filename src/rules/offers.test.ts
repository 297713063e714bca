/*
 * Follows an owner's discount from the check on whether it may be offered, through the amount it
 * takes off, to the words renters read. The checks that compare with the present are given one
 * fixed moment, so their results don't depend on the clock. Weekly price rules that lower the
 * price join the offers as quiet hours, and the last test picks one badge from a mixed list.
 */
import { DAY_MS, type Weekday } from './internal/calendar'
import { kes } from './money'
import {
  daysLabel,
  lastMinuteApplies,
  minuteLabel,
  offerBadge,
  offerDiscountCents,
  offerProblem,
  publicOffer,
  quietHourOffers,
  stayOfferWins,
  type PublicOffer,
} from './offers'
import { MINUTE_MS } from './time'

const NOW = Date.parse('2027-03-01T09:00:00Z')
const inDays = (days: number) => NOW + days * DAY_MS

describe('what an owner may offer', () => {
  const offer = { kind: 'first_visit', discountBps: 2000, endsAt: inDays(30) }
  // At 400 days this listing is too old for a launch offer; the stay below is exactly at the
  // 60-day limit, which still counts.
  const pitch = { category: 'sports_pitch', createdAt: inDays(-400), priceRaisedAt: null } as const
  const newStay = { ...pitch, category: 'stays_house', createdAt: inDays(-60) } as const

  // The limits are inclusive: 91 days are the 90 of a first visit plus the one that lets the last
  // day be whole.
  test.each([
    ['the last moment of the last day', { endsAt: inDays(91) }, pitch],
    ['half off', { discountBps: 5000 }, pitch],
    ['a launch offer on the listing’s 60th day', { kind: 'launch' }, newStay],
    ['a long launch offer on a stay', { kind: 'launch', endsAt: inDays(91) }, newStay],
    ['a last-minute window', { kind: 'last_minute', windowMinutes: 60 }, pitch],
    ['a price raised 30 days ago', {}, { ...pitch, priceRaisedAt: inDays(-30) }],
  ])('%s passes', (_, change, listing) => {
    expect(offerProblem({ ...offer, ...change }, listing, NOW)).toBeNull()
  })

  // `offerProblem` returns the first problem it meets, and the rows follow its order. The launch
  // offer that ends a millisecond past 15 days is also on too old a listing, but the end is
  // checked first; the one that ends in 10 days gets as far as the age. 750 lies between the
  // limits of 500 and 5000, so it is `isDiscount` that turns it down.
  test.each([
    ['OFFERS_NOT_FOR_CATEGORY', {}, { ...pitch, category: 'venue_hall' as const }],
    ['OFFERS_NOT_FOR_CATEGORY', {}, { ...pitch, category: 'aircraft_plane' as const }],
    ['INVALID_OFFER', { kind: 'quiet_hours' }, pitch],
    ['LAST_MINUTE_NOT_FOR_CATEGORY', { kind: 'last_minute', windowMinutes: 60 }, newStay],
    ['INVALID_OFFER_WINDOW', { kind: 'last_minute', windowMinutes: 90 }, pitch],
    ['INVALID_OFFER_WINDOW', { kind: 'last_minute' }, pitch],
    ['INVALID_OFFER_DISCOUNT', { discountBps: 750 }, pitch],
    ['INVALID_OFFER_DISCOUNT', { discountBps: 0 }, pitch],
    ['INVALID_OFFER_DISCOUNT', { discountBps: '2000' as unknown as number }, pitch],
    ['INVALID_OFFER_DISCOUNT', { discountBps: 5500 }, pitch],
    ['INVALID_OFFER_END', { endsAt: NOW }, pitch],
    ['INVALID_OFFER_END', { endsAt: NaN }, pitch],
    ['INVALID_OFFER_END', { endsAt: inDays(91) + 1 }, pitch],
    ['INVALID_OFFER_END', { kind: 'launch', endsAt: inDays(15) + 1 }, pitch],
    ['LAUNCH_OFFER_TOO_LATE', { kind: 'launch', endsAt: inDays(10) }, pitch],
    ['PRICE_RAISED_RECENTLY', {}, { ...pitch, priceRaisedAt: inDays(-30) + MINUTE_MS }],
  ])('%s: %j', (problem, change, listing) => {
    expect(offerProblem({ ...offer, ...change }, listing, NOW)).toBe(problem)
  })
})

test('a last-minute offer still covers a time that began under 15 minutes ago', () => {
  // The start may lie less than 15 minutes back, and ahead by as much as the full window.
  const startsIn = (minutes: number) => lastMinuteApplies(60, NOW + minutes * MINUTE_MS, NOW)
  expect([-15, -14, 60, 61].map(startsIn)).toEqual([false, true, true, false])
})

test('a discount is in whole shillings, and a stay keeps its own unless the offer beats it', () => {
  // 5 % of KES 10 is 50 cents, and halves round up.
  expect(offerDiscountCents(kes(10), 500)).toBe(kes(1))
  // 10 % of KES 10,000 equals the KES 1,000 for the length of the stay, and a tie leaves that one
  // in place.
  expect(stayOfferWins(kes(10_000), kes(1_000), 1000)).toBe(false)
  expect(stayOfferWins(kes(10_000), kes(1_000), 1500)).toBe(true)
})

// Duplicates are dropped and the days sorted first. Three or more days in a row get a dash, two a
// comma. Sunday is 6 and Monday 0, so a run doesn't carry on from Sunday to Monday.
test.each<[Weekday[], string]>([
  [[6, 5, 5], 'Sat, Sun'],
  [[6, 0, 1, 2, 3], 'Mon–Thu, Sun'],
  [[0, 1, 2, 4, 5], 'Mon–Wed, Fri, Sat'],
  [[0, 1, 2, 3, 4, 5, 6], 'Every day'],
  [[], ''],
])('weekdays %j read "%s"', (days, label) => {
  expect(daysLabel(days)).toBe(label)
})

test('minutes of the day read as on a 12-hour clock', () => {
  // 1440, the end of a day, reads like its start.
  expect([0, 360, 605, 720, 810, 1440].map(minuteLabel)).toEqual([
    '12am',
    '6am',
    '10:05am',
    '12pm',
    '1:30pm',
    '12am',
  ])
})

describe('what renters read', () => {
  // Already the 2nd in Nairobi.
  const endsAt = Date.parse('2027-04-01T22:00:00Z')
  const texts = (offer: PublicOffer | null) => offer && [offer.label, offer.detail]
  const campaign = { kind: 'campaign', discountBps: 1250, endsAt } as const

  test('a campaign’s last bookings are counted down, and then the offer is gone', () => {
    const withLeft = (left?: number | null) =>
      publicOffer(campaign, 'sports_pitch', { name: 'Easter', left })
    expect(texts(withLeft(null))).toEqual([
      'Easter · 12.5% off',
      'A Easter deal — book by 2027-04-02.',
    ])
    // A missing `left` means the same as null, no countdown; only 0 is sold out.
    expect(texts(withLeft())).toEqual(texts(withLeft(null)))
    expect(texts(withLeft(3))).toEqual(['Easter · 12.5% off', 'Only 3 left at this price.'])
    expect(withLeft(0)).toBeNull()
  })

  test('a campaign offer whose campaign is unknown is a plain deal', () => {
    // Without the campaign there is no name to show, so the label falls back to that of the kind
    // and, on a stay, speaks of the nights.
    const deal = publicOffer(campaign, 'stays_room')
    expect(texts(deal)).toEqual(['Deal · 12.5% off the nights', 'A deal — book by 2027-04-02.'])
    expect(offerBadge(deal ? [deal] : [])).toBe('−12.5% deal')
  })

  test.each([
    ['first_visit', 'stays_room', 'First visit · 20% off the nights', 'Your first stay here.'],
    [
      'first_visit',
      'services_hair',
      'First visit · 20% off',
      'Your first appointment here. Off the menu price.',
    ],
    ['first_visit', undefined, 'First visit · 20% off', 'Your first booking here.'],
    [
      'launch',
      'stays_room',
      'Launch offer · 20% off the nights',
      'Opening offer: the first 3 bookings.',
    ],
    ['launch', 'car', 'Launch offer · 20% off', 'Opening offer, for everyone.'],
  ] as const)('%s on %s', (kind, category, label, detail) => {
    // `endsAt` stays the exact moment in UTC; the Nairobi date is used only in texts.
    expect(publicOffer({ kind, discountBps: 2000, endsAt }, category)).toEqual({
      kind,
      percent: 20,
      label,
      detail,
      endsAt: '2027-04-01T22:00:00.000Z',
    })
  })

  test.each([
    [60, '1 hour'],
    [90, '1.5 hours'],
    [undefined, '3 hours'],
  ])('a last-minute window of %s minutes', (windowMinutes, hours) => {
    // An offer without a window is read as one of 180 minutes.
    const offer = publicOffer({ kind: 'last_minute', discountBps: 500, endsAt, windowMinutes })
    expect(offer?.detail).toBe(`Times starting within ${hours} of booking.`)
  })

  test('only the cheaper hours of the week are quiet hours', () => {
    const mornings = { days: [0, 1, 2, 3, 4], from: 360, to: 600 } as const
    // Only the first rule passes: the second makes the time dearer, and the others are for a date
    // and for holidays, not weekly. An adjustment of -2000 basis points reads as 20 %.
    const offers = quietHourOffers([
      { kind: 'weekly', ...mornings, adjustBps: -2000 },
      { kind: 'weekly', ...mornings, adjustBps: 2000 },
      { kind: 'date', date: '2027-12-24', from: 0, to: 1440, adjustBps: -2000 },
      { kind: 'holiday', from: 0, to: 1440, adjustBps: -2000 },
    ])
    expect(offers).toEqual([
      {
        kind: 'quiet_hours',
        percent: 20,
        label: 'Mon–Fri 6am–10am · 20% off',
        detail: 'Quiet hours: book these times for less.',
        endsAt: null,
        ...mornings,
      },
    ])
    expect(quietHourOffers(null)).toEqual([])
  })

  test('a stay’s quiet hours are its cheaper nights', () => {
    // The rule's own label, trimmed, replaces the standard hint, and `nights` puts that word where
    // the hours would stand.
    const [offer] = quietHourOffers(
      [
        {
          kind: 'weekly',
          days: [6, 0, 1, 2, 3],
          from: 0,
          to: 1440,
          adjustBps: -1500,
          label: ' Weeknights ',
        },
      ],
      { nights: true },
    )
    expect(offer).toMatchObject({
      label: 'Mon–Thu, Sun nights · 15% off',
      detail: 'Weeknights',
      nights: true,
    })
  })

  test('the tile names the best offer, the earlier of equal ones', () => {
    // Label and detail stay empty because the badge is made from the kind, percent, nights and
    // campaign alone.
    const offer = (kind: PublicOffer['kind'], percent: number, more = {}): PublicOffer => ({
      kind,
      percent,
      label: '',
      detail: '',
      endsAt: null,
      ...more,
    })
    const sale = (left?: number | null) => ({ campaign: { name: 'Easter', left } })

    expect(offerBadge([])).toBeNull()
    // Launch and last-minute tie at 20, and a later offer must be strictly better to win.
    expect(
      offerBadge([offer('first_visit', 10), offer('launch', 20), offer('last_minute', 20)]),
    ).toBe('−20% launch')
    expect(offerBadge([offer('quiet_hours', 15)])).toBe('−15% quiet hours')
    expect(offerBadge([offer('quiet_hours', 15, { nights: true })])).toBe('−15% some nights')
    expect(offerBadge([offer('campaign', 30, sale(null))])).toBe('−30% Easter')
    expect(offerBadge([offer('campaign', 30, sale())])).toBe('−30% Easter')
    expect(offerBadge([offer('campaign', 30, sale(4))])).toBe('−30% Easter · 4 left')
    // A sold-out campaign is dropped before the best offer is chosen, so here 10 % wins over 30 %.
    expect(offerBadge([offer('campaign', 30, sale(0)), offer('first_visit', 10)])).toBe(
      '−10% first visit',
    )
  })
})
