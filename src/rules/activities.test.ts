import {
  adventureRefund,
  adventureTicketPrice,
  contributionPrice,
  durationLabel,
  goalPercent,
  nextPassPeriod,
  organiserPayout,
  passRefund,
  tierOnSale,
  validateTiers,
  weeklySessionStarts,
} from './activities'
import {
  activityTypeIcon,
  activityTypeLabel,
  levelLabel,
  type AdventureKind,
} from './activityTypes'

const HOUR = 3_600_000
const DAY = 24 * HOUR

test('labels go by the kind, and unknown types and kinds keep a face', () => {
  expect(activityTypeLabel('class', 'music')).toBe('Music')
  expect(activityTypeLabel('event', 'church')).toBe('Church & faith')
  expect(activityTypeLabel('adventure', 'sky_diving')).toBe('sky_diving')
  expect(activityTypeIcon('adventure', 'sky_diving')).toBe('🧭')
  expect(activityTypeIcon('event', 'sky_diving')).toBe('✨')
  const newKind = 'race' as AdventureKind
  expect(activityTypeLabel(newKind, 'run')).toBe('Run club')
  expect(activityTypeIcon(newKind, 'relay')).toBe('🧭')
  expect(levelLabel('class', 'moderate')).toBe('All levels')
  expect(levelLabel('adventure', 'moderate')).toBe('Moderate')
})

test.each([
  [0, '0 min'],
  [45, '45 min'],
  [60, '1h'],
  [90, '1.5h'],
  [100, '1.7h'],
  [1_440, '1 day'],
  [1_500, '1 day 1h'],
  [2_850, '2 days'],
  [2_880, '2 days'],
  [3_000, '2 days 2h'],
])('%d minutes read %s', (minutes, label) => {
  expect(durationLabel(minutes)).toBe(label)
})

describe('weekly dates', () => {
  const WEDNESDAY = 3
  const startsFrom = (from: string, time: string) =>
    weeklySessionStarts([WEDNESDAY], time, new Date(from)).map((at) => new Date(at).toISOString())

  test('run for four weeks, the last day included', () => {
    expect(startsFrom('2025-03-05T09:00:00+03:00', '18:00')).toEqual([
      '2025-03-05T15:00:00.000Z',
      '2025-03-12T15:00:00.000Z',
      '2025-03-19T15:00:00.000Z',
      '2025-03-26T15:00:00.000Z',
      '2025-04-02T15:00:00.000Z',
    ])
  })

  test('begin a week later when today’s hour has passed, also after midnight in Nairobi', () => {
    expect(startsFrom('2025-03-05T20:00:00+03:00', '18:00')[0]).toBe('2025-03-12T15:00:00.000Z')
    expect(startsFrom('2025-03-05T01:00:00+03:00', '02:00')[0]).toBe('2025-03-04T23:00:00.000Z')
    expect(startsFrom('2025-03-05T01:00:00+03:00', 'noon')).toEqual([])
  })
})

test('a ticket costs its places, and never less than nothing', () => {
  const price = (baseCents: number) => ({
    baseCents,
    platformFeeCents: 0,
    platformFeeBps: 0,
    totalCents: baseCents,
  })
  expect(adventureTicketPrice(150_000, 3)).toEqual(price(450_000))
  expect(adventureTicketPrice(150_000, -1)).toEqual(price(0))
})

test.each([NaN, 100.5, 2 ** 53])('%d cents are no price of a ticket or a gift', (cents) => {
  const message = 'must be a non-negative integer number of cents'
  expect(() => adventureTicketPrice(cents, 1)).toThrow(message)
  expect(() => contributionPrice(cents)).toThrow(message)
})

test('a host who cancels gives back the fees, too; an attendee goes by the policy', () => {
  const ticket = {
    policy: 'flexible',
    start: new Date('2027-03-05T09:00:00Z'),
    now: new Date('2027-03-05T08:00:00Z'),
    baseCents: 100_000,
    feesCents: 5_000,
  } as const
  expect(adventureRefund({ ...ticket, by: 'host' })).toEqual({
    refundCents: 105_000,
    hostKeepsCents: 0,
    refundPercent: 100,
  })
  expect(adventureRefund({ ...ticket, by: 'attendee' })).toEqual({
    refundCents: 0,
    hostKeepsCents: 100_000,
    refundPercent: 0,
  })
})

const tier = (name: string, priceCents = 5_000, capacity = 100) => ({ name, priceCents, capacity })
test.each([
  ['no tier', [], null],
  ['free and KES 50', [tier('Free', 0), tier('Regular')], null],
  ['nine tiers, even nameless', Array.from({ length: 9 }, () => tier('')), 'TOO_MANY_TIERS'],
  ['a blank name', [tier('  ')], 'INVALID_TIER_NAME'],
  ['no name', [{ priceCents: 0, capacity: 1 }], 'INVALID_TIER_NAME'],
  ['a name of 30 emoji', [tier('🎉'.repeat(30))], null],
  ['a name of 31 letters', [tier('a'.repeat(31))], 'INVALID_TIER_NAME'],
  ['one name twice', [tier('VIP'), tier(' vip ')], 'DUPLICATE_TIER_NAME'],
  ['KES 49.99', [tier('VIP', 4_999)], 'INVALID_TIER_PRICE'],
  ['half a cent', [tier('VIP', 5_000.5)], 'INVALID_TIER_PRICE'],
  ['a negative price', [tier('VIP', -5_000)], 'INVALID_TIER_PRICE'],
  ['no place', [tier('VIP', 0, 0)], 'INVALID_TIER_CAPACITY'],
  ['more places than the event', [tier('A'), tier('B', 0, 101)], 'TIERS_OVER_CAPACITY'],
])('tiers with %s', (_, tiers, problem) => {
  expect(validateTiers(tiers, 200)).toBe(problem)
})

test('a tier sells until its end', () => {
  const salesEndAt = '2027-03-05T15:00:00Z'
  const end = Date.parse(salesEndAt)
  expect(tierOnSale({ active: true, salesEndAt }, end - 1)).toBe(true)
  expect(tierOnSale({ active: true, salesEndAt }, end)).toBe(false)
  expect(tierOnSale({ active: true, salesEndAt: null }, end)).toBe(true)
  expect(tierOnSale({ active: false }, end)).toBe(false)
})

describe('a monthly pass', () => {
  const now = Date.parse('2027-03-05T09:00:00Z')

  test('renewed early starts when the current one ends', () => {
    const soon = now + 5 * DAY
    expect(nextPassPeriod(now, new Date(soon))).toEqual({ startsAt: soon, endsAt: soon + 30 * DAY })
    const fromNow = { startsAt: now, endsAt: now + 30 * DAY }
    expect(nextPassPeriod(now, now - DAY)).toEqual(fromNow)
    expect(nextPassPeriod(now)).toEqual(fromNow)
  })

  test.each([
    ['holder', 'an unused pass after 48 hours', 48 * HOUR, false, 300_000],
    ['holder', 'an unused pass later', 48 * HOUR + 1, false, 0],
    ['holder', 'a used pass', HOUR, true, 0],
    ['host', 'a pass after 10 of 30 days', 10 * DAY, true, 200_000],
    ['host', 'a pass before its start', -DAY, false, 300_000],
    ['host', 'a pass after its end', 31 * DAY, false, 0],
    ['host', 'a pass after an hour, down to the shilling', HOUR, false, 299_500],
  ] as const)('cancelled by the %s: %s', (by, _, afterMs, used, refund) => {
    const bought = { paidAt: now, startsAt: now, endsAt: now + 30 * DAY, baseCents: 300_000 }
    expect(passRefund({ ...bought, by, used, now: now + afterMs })).toBe(refund)
  })
})

test('the platform’s share of ticket income is rounded to the shilling', () => {
  expect(organiserPayout(150_000)).toEqual({
    grossCents: 150_000,
    feeCents: 7_500,
    netCents: 142_500,
  })
  expect(organiserPayout(99_900, 700)).toMatchObject({ feeCents: 7_000, netCents: 92_900 })
  expect(organiserPayout(0)).toMatchObject({ feeCents: 0, netCents: 0 })
})

test('a goal is reached at 100 percent', () => {
  expect(goalPercent(199_900, 200_000)).toBe(99)
  expect(goalPercent(500_000, 200_000)).toBe(100)
  expect(goalPercent(500_000, 0)).toBeNull()
})
