import {
  stayBookingProblem,
  stayNoShowAt,
  validateStaySettings,
  type StayBookingRequest,
} from './stayChecks'
import {
  eatDateAt,
  eatDateOf,
  isStayDate,
  nightsBetween,
  priceNights,
  stayEarlyReleaseCents,
  stayLateCheckoutPerMinute,
  stayNights,
  stayWindow,
  type StaySettings,
} from './stays'
import { approxPoint, areaOnly, shortAddress } from './whereabouts'

const kes = (shillings: number) => shillings * 100
const at = (nairobiTime: string) => Date.parse(`${nairobiTime}:00+03:00`)

describe('dates', () => {
  test('are Nairobi’s', () => {
    expect(eatDateOf(new Date('2024-02-28T21:00:00Z'))).toBe('2024-02-29')
    expect(eatDateOf(Date.parse('2024-02-28T20:59:59Z'))).toBe('2024-02-28')
    expect(eatDateAt('2024-06-07', 840)).toBe(at('2024-06-07T14:00'))
    expect(eatDateAt('2024-02-30', 0)).toBe(at('2024-03-01T00:00'))
    expect(stayWindow('2024-02-28', '2024-03-01')).toEqual({
      start: new Date(at('2024-02-28T14:00')),
      end: new Date(at('2024-03-01T10:00')),
    })
  })

  test('nights run over the end of a month', () => {
    expect(stayNights('2024-02-28', 3)).toEqual(['2024-02-28', '2024-02-29', '2024-03-01'])
    expect(stayNights('2024-02-28', -1)).toEqual([])
    expect(nightsBetween('2024-02-28', '2024-03-01')).toBe(2)
    expect(nightsBetween('2024-03-01', '2024-02-28')).toBe(-2)
  })

  test.each([
    ['2024-02-29', true],
    ['2023-02-29', false],
    ['2024-02-30', false],
    ['2024-13-01', false],
    ['2024-6-7', false],
    [20240607, false],
  ])('%s', (date, valid) => {
    expect(isStayDate(date)).toBe(valid)
  })
})

const home: StaySettings = {
  category: 'stays_apartment',
  nightlyCents: kes(5000),
  maxGuests: 4,
  baseGuests: 2,
  extraGuestCents: kes(1000),
  cleaningCents: kes(1500),
  minNights: 1,
  maxNights: 28,
  weeklyDiscountBps: 1000,
  monthlyDiscountBps: 2000,
  checkInMin: 840,
  checkOutMin: 600,
  priceRules: [
    { kind: 'weekly', days: [4, 5], from: 0, to: 1440, adjustBps: 2000, label: 'Weekend' },
  ],
}

describe('priceNights', () => {
  test('a week from Friday for three', () => {
    const price = priceNights(home, '2024-06-07', '2024-06-14', 3)
    expect(price).toMatchObject({
      nights: 7,
      extraGuestsCents: kes(7000),
      discountCents: kes(4400),
      baseCents: kes(39_600),
      cleaningCents: kes(1500),
    })
    const weekend = { cents: kes(6000), adjustBps: 2000, label: 'Weekend' }
    expect(price.lines.slice(0, 3)).toStrictEqual([
      { date: '2024-06-07', ...weekend },
      { date: '2024-06-08', ...weekend },
      { date: '2024-06-09', cents: kes(5000), adjustBps: 0 },
    ])
  })

  test.each([
    ['28 nights take the monthly discount', '2024-07-05', 2000, 29_600],
    ['or, without one, the weekly', '2024-07-05', 0, 14_800],
    ['27 nights take the weekly', '2024-07-04', 2000, 14_300],
    ['6 nights none', '2024-06-13', 2000, 0],
  ])('%s', (_, checkOut, monthlyDiscountBps, discount) => {
    const price = priceNights({ ...home, monthlyDiscountBps }, '2024-06-07', checkOut, 2)
    expect(price.discountCents).toBe(kes(discount))
  })
})

test.each<[string, { [Field in keyof StaySettings]?: unknown }, string | null]>([
  ['as it is', {}, null],
  ['no price', { nightlyCents: undefined }, 'NIGHTLY_PRICE_REQUIRED'],
  ['a price of NaN', { nightlyCents: NaN }, 'NIGHTLY_PRICE_REQUIRED'],
  ['a room for three', { category: 'stays_room', maxGuests: 3 }, 'ROOM_TOO_BIG'],
  ['a room of two', { category: 'stays_room', maxGuests: 2, bedrooms: 2 }, 'ROOM_TOO_BIG'],
  ['a room', { category: 'stays_room', maxGuests: 2 }, null],
  ['17 guests', { maxGuests: 17 }, 'INVALID_GUESTS'],
  ['half a guest', { maxGuests: 2.5 }, 'INVALID_GUESTS'],
  ['more guests included than allowed', { baseGuests: 5 }, 'INVALID_GUESTS'],
  ['cleaning for more than a night', { cleaningCents: kes(5001) }, 'INVALID_FEES'],
  ['a negative fee', { extraGuestCents: -100 }, 'INVALID_FEES'],
  ['29 nights', { maxNights: 29 }, 'INVALID_NIGHTS'],
  ['at least more than at most', { minNights: 8, maxNights: 7 }, 'INVALID_NIGHTS'],
  ['a night and a half', { minNights: 1.5 }, 'INVALID_NIGHTS'],
  ['the largest discount', { weeklyDiscountBps: 4000, monthlyDiscountBps: null }, null],
  ['a larger one', { monthlyDiscountBps: 4100 }, 'INVALID_DISCOUNT'],
  ['check-in at noon', { checkInMin: 720 }, null],
  ['check-in at 18:30', { checkInMin: 1110 }, 'INVALID_CHECK_IN_TIME'],
  ['check-out at 12:30', { checkOutMin: 750 }, 'INVALID_CHECK_OUT_TIME'],
])('settings: %s', (_, change, problem) => {
  expect(validateStaySettings({ ...home, ...change })).toBe(problem)
})

describe('stayBookingProblem', () => {
  const booking: StayBookingRequest = {
    checkIn: '2024-06-14',
    checkOut: '2024-06-17',
    guests: 2,
    settings: { minNights: 2, maxNights: 10, maxGuests: 6 },
    band: 'neutral',
    now: at('2024-06-07T11:59'),
    completedBookings: 3,
    calendarSynced: false,
  }
  const today = { checkIn: '2024-06-07', checkOut: '2024-06-09' }
  const tomorrow = { checkIn: '2024-06-08', checkOut: '2024-06-10' }

  test.each<[string, Partial<StayBookingRequest>, string | null]>([
    ['next week', {}, null],
    ['no such date', { checkOut: '2024-06-31' }, 'INVALID_DATES'],
    ['out before in', { checkOut: '2024-06-13' }, 'INVALID_DATES'],
    ['one night', { checkOut: '2024-06-15' }, 'BELOW_MINIMUM_NIGHTS'],
    ['eleven nights', { checkOut: '2024-06-25' }, 'TOO_LONG'],
    ['seven guests', { guests: 7 }, 'TOO_MANY_GUESTS'],
    ['a fraction of a guest', { guests: 1.5 }, 'TOO_MANY_GUESTS'],
    ['a restricted guest', { band: 'restricted' }, 'SCORE_RESTRICTED'],
    ['below the host’s band', { minBand: 'developing' }, 'HOST_REQUIRES_HIGHER_SCORE'],
    ['at the host’s band', { minBand: 'neutral' }, null],
    ['yesterday', { checkIn: '2024-06-06', checkOut: '2024-06-09' }, 'INVALID_DATES'],
    ['in 365 days', { checkIn: '2025-06-07', checkOut: '2025-06-09' }, null],
    ['in 366 days', { checkIn: '2025-06-08', checkOut: '2025-06-10' }, 'TOO_FAR_AHEAD'],
    ['a first stay', { completedBookings: 0 }, null],
    ['a long first stay', { completedBookings: 0, checkOut: '2024-06-18' }, 'NEW_GUEST_LIMIT'],
    ['a first stay for five', { completedBookings: 0, guests: 5 }, 'NEW_GUEST_LIMIT'],
    ['tomorrow, synced', { ...tomorrow, calendarSynced: true, sameDay: true }, 'TOO_SOON'],
    ['tomorrow, before noon', { ...tomorrow, sameDay: false }, null],
    ['at noon', { ...tomorrow, sameDay: false, now: at('2024-06-07T12:00') }, 'TOO_SOON'],
    ['at noon, same-day host', { ...tomorrow, now: at('2024-06-07T12:00') }, null],
    ['today until six', { ...today, now: at('2024-06-07T17:59') }, null],
    ['today at six', { ...today, now: at('2024-06-07T18:00') }, 'TOO_SOON'],
    ['today, with a low score', { ...today, band: 'caution' }, 'TOO_SOON'],
    ['today, which the host refuses', { ...today, sameDay: false }, 'TOO_SOON'],
  ])('%s', (_, change, problem) => {
    expect(stayBookingProblem({ ...booking, ...change })).toBe(problem)
  })
})

test('money of a long stay and of a late check-out', () => {
  expect(stayEarlyReleaseCents(kes(1000), 7)).toBe(kes(1000))
  expect(stayEarlyReleaseCents(kes(1000), 10)).toBe(kes(700))
  expect(stayEarlyReleaseCents(kes(1000), 9)).toBe(kes(777))
  expect([4800, 1000, 200].map((night) => stayLateCheckoutPerMinute(kes(night)))).toEqual([
    kes(10),
    kes(2),
    kes(1),
  ])
})

test('a no-show is one from eight in the morning after', () => {
  const eight = new Date(at('2024-06-08T08:00'))
  expect(stayNoShowAt(new Date(at('2024-06-07T14:00')))).toEqual(eight)
  expect(stayNoShowAt(new Date(at('2024-06-07T00:00')))).toEqual(eight)
})

test('the public point of a home is near it and stays put', () => {
  expect(approxPoint('abc', -1.2921, 36.8219)).toEqual({ lat: -1.29119, lng: 36.82123 })
})

test.each([
  ['Flat 3, 12 Riverside Drive, Westlands, Nairobi', 'Westlands, Nairobi'],
  ['Flat 3, 12 Riverside Drive, Nairobi 00100', 'Nairobi 00100'],
  ['12 Riverside Drive, Nairobi', 'Nairobi'],
  ['Flat 3, Riverside Drive, Nairobi', 'Nairobi'],
  ['Flat 3, Kilimani, Nairobi', 'Kilimani, Nairobi'],
  ['Flat 3, 12 Riverside Drive', null],
  ['12 Riverside Drive', null],
  [' Kilimani ', 'Kilimani'],
  [' , , ', null],
  [null, null],
])('the area of "%s" is %s', (address, area) => {
  expect(areaOnly(address)).toBe(area)
})

test.each([
  ['Outering Road, Thika Road, Nairobi', false, 'Thika Road, Nairobi'],
  ['Thika Road, Nairobi', false, 'Thika Road, Nairobi'],
  ['Thika Road, Nairobi', true, 'Nairobi'],
  [null, false, null],
])('lists say of "%s", with locationApprox %s, that it is in %s', (addressText, isHome, said) => {
  expect(shortAddress({ addressText, locationApprox: isHome })).toBe(said)
})
