/*
 * Checks the rules for bookable services: menu items, prices, deposits, free start times, home
 * visits and duration labels. Most groups keep one valid request and spread a change over it, so a
 * case shows just what sets it apart. Times are written on Nairobi's clock and amounts in
 * shillings, while the rules work with instants and cents; the helpers below convert between them.
 */
import {
  homeVisitCustomerProblem,
  homeVisitProblem,
  serviceDurationLabel,
  serviceItemProblem,
  servicePaymentPlan,
  servicePrice,
  serviceSlots,
  type ServiceItem,
  type ServiceSlotsRequest,
} from './services'

const kes = (shillings: number) => shillings * 100
/**
 * The fixed offset keeps results the same whatever time zone the tests run in.
 */
const at = (nairobiTime: string) => Date.parse(`${nairobiTime}:00+03:00`)

describe('serviceItemProblem', () => {
  const braids: ServiceItem = {
    name: 'Braids',
    durationMin: 90,
    priceCents: kes(5000),
    where: 'both',
  }

  // Fields are unknown here so that values of the wrong type compile. The first problem found is
  // returned, so a case has to pass the checks before its own: 735 is a multiple of 15 and fails
  // only on the upper limit, while 50 is in range but no multiple. The 25 percent deposit is
  // itself valid, and fails because KES 4,999 is under 5,000.
  test.each<[string, { [Field in keyof ServiceItem]?: unknown }, string | null]>([
    ['as it is', {}, null],
    ['no name', { name: undefined }, 'INVALID_SERVICE_NAME'],
    ['a letter between spaces', { name: ' B ' }, 'INVALID_SERVICE_NAME'],
    ['61 letters', { name: 'B'.repeat(61) }, 'INVALID_SERVICE_NAME'],
    ['12 hours', { durationMin: 720 }, null],
    ['more than 12 hours', { durationMin: 735 }, 'INVALID_DURATION'],
    ['50 minutes', { durationMin: 50 }, 'INVALID_DURATION'],
    ['KES 99', { priceCents: kes(99) }, 'INVALID_PRICE'],
    ['half a shilling', { priceCents: 10_050 }, 'INVALID_PRICE'],
    ['nowhere', { where: 'beach' }, 'INVALID_WHERE'],
    ['the smallest deposit', { depositPercent: 20 }, null],
    ['a smaller one', { depositPercent: 15 }, 'INVALID_DEPOSIT'],
    ['a larger one than half', { depositPercent: 51 }, 'INVALID_DEPOSIT'],
    [
      'a deposit on little',
      { depositPercent: 25, priceCents: kes(4999) },
      'DEPOSIT_ONLY_FOR_BIG_JOBS',
    ],
    ['delivery in 30 days', { deliveryDays: 30 }, null],
    ['delivery in no time', { deliveryDays: 0 }, 'INVALID_DELIVERY_DAYS'],
  ])('%s', (_, change, problem) => {
    expect(serviceItemProblem('services_hair', { ...braids, ...change })).toBe(problem)
  })

  test('a spa visits no homes', () => {
    // These braids are offered at both places, which includes the home.
    expect(serviceItemProblem('services_spa', braids)).toBe('HOME_VISITS_NOT_ALLOWED')
    expect(serviceItemProblem('services_spa', { ...braids, where: 'shop' })).toBeNull()
  })
})

describe('servicePrice', () => {
  const request = { atHome: true, travelFeeCents: kes(500), providerFeeWaived: false }

  test('takes the offer off the menu price and the fee off the payout', () => {
    // The offer of 1,000 basis points takes 10% off 3,500, but not off the travel fee. The
    // provider's fee is 10% of the whole 3,650, travel included, which leaves 3,650 - 365 = 3,285.
    expect(servicePrice({ ...request, priceCents: kes(3500), offerBps: 1000 })).toEqual({
      offerCents: kes(350),
      baseCents: kes(3150),
      surchargeCents: kes(500),
      totalChargedCents: kes(3650),
      providerFeeCents: kes(365),
      providerPayoutCents: kes(3285),
      platformFeeCents: 0,
      protectionFeeCents: 0,
      depositCents: 0,
    })
  })

  test('charges no travel to the shop, and rounds half a shilling up', () => {
    // 15% of 1,250 is 187.50, rounded up to 188. The fee on the remaining 1,062 is 106.20, rounded
    // down to 106. The travel fee in the request is ignored.
    const price = servicePrice({ ...request, priceCents: kes(1250), offerBps: 1500, atHome: false })
    expect(price).toMatchObject({
      offerCents: kes(188),
      totalChargedCents: kes(1062),
      providerFeeCents: kes(106),
    })
  })

  test('leaves the provider everything when the fee is waived', () => {
    // A missing offer counts as 0, so the payout is 3,500 plus 500 for the way.
    const price = servicePrice({ ...request, priceCents: kes(3500), providerFeeWaived: true })
    expect(price).toMatchObject({ providerFeeCents: 0, providerPayoutCents: kes(4000) })
  })
})

describe('servicePaymentPlan', () => {
  const start = at('2024-06-10T10:00')
  const plan = { start, totalCents: kes(12_345), depositPercent: 25 }
  const allNow = { payNowCents: kes(12_345), balanceCents: 0, balanceDueAt: null }

  test('a deposit, and the balance two days before', () => {
    // Exactly 72 hours ahead still allows a deposit. 25% of 12,345 is 3,086.25, rounded to 3,086;
    // the balance is the total less that, so the two parts add up whatever the rounding.
    expect(servicePaymentPlan({ ...plan, now: at('2024-06-07T10:00') })).toEqual({
      payNowCents: kes(3086),
      balanceCents: kes(9259),
      balanceDueAt: new Date(at('2024-06-08T10:00')),
    })
  })

  test('everything at once when the day is near or no deposit is asked', () => {
    // One minute under 72 hours is already near.
    expect(servicePaymentPlan({ ...plan, now: at('2024-06-07T10:01') })).toEqual(allNow)
    const now = at('2024-06-01T10:00')
    expect(servicePaymentPlan({ ...plan, now, depositPercent: null })).toEqual(allNow)
  })
})

describe('serviceSlots', () => {
  // Minutes since midnight, 9:00 to 18:00. They belong to key 0, which is Monday: 3 June 2024 is
  // one, and the day after has no hours.
  const nineToSix = [540, 1080] as const
  const request: ServiceSlotsRequest = {
    now: at('2024-06-02T12:00'),
    date: '2024-06-03',
    busy: [],
    capacity: 2,
    durationMin: 60,
    openingHours: { 0: nineToSix, 1: null, 2: null, 3: null, 4: null, 5: null, 6: null },
  }
  // Adding three hours makes the UTC text show Nairobi's clock, from which the slice cuts hours
  // and minutes.
  const times = (change: Partial<ServiceSlotsRequest>) =>
    serviceSlots({ ...request, ...change }).map((start) =>
      new Date(Date.parse(start) + 3 * 3_600_000).toISOString().slice(11, 16),
    )

  test('every quarter of an hour that ends by closing time', () => {
    // An hour's work can start from 9:00 to 17:00, which is 8 × 4 + 1 = 33 starts.
    expect(times({})).toHaveLength(33)
    expect(serviceSlots(request)[0]).toBe('2024-06-03T06:00:00.000Z')
    expect(times({}).pop()).toBe('17:00')
    // Without opening hours only midnight limits the day, and 23:30 plus 30 minutes just reaches
    // it.
    expect(times({ openingHours: null, durationMin: 30 }).pop()).toBe('23:30')
    expect(times({ date: '2024-06-04' })).toEqual([])
  })

  test('with the notice asked for, or an hour', () => {
    const now = at('2024-06-03T15:05')
    // An hour's notice from 15:05 ends at 16:05, so the next quarter is 16:15. A notice of 0 is
    // respected, not replaced by the default.
    expect(times({ now })).toEqual(['16:15', '16:30', '16:45', '17:00'])
    expect(times({ now, noticeMs: 0 })[0]).toBe('15:15')
  })

  test('while the provider has a hand free', () => {
    const ten = { start: at('2024-06-03T10:00'), end: at('2024-06-03T11:00') }
    expect(times({ busy: [{ ...ten, full: false }] })).toHaveLength(33)
    // Starts whose hour would overlap 10:00 to 11:00. Those at 9:00 and 11:00 only touch it and
    // stay free. With a capacity of 2, one full entry blocks as much as two single ones.
    const taken = ['09:15', '09:30', '09:45', '10:00', '10:15', '10:30', '10:45']
    const left = times({}).filter((time) => !taken.includes(time))
    expect(times({ busy: [{ ...ten, full: true }] })).toEqual(left)
    expect(times({ busy: [ten, ten].map((one) => ({ ...one, full: false })) })).toEqual(left)
  })
})

test('at-home massage needs a trusted provider and a trusted customer', () => {
  // Both values sit exactly on their minimum, which is enough; falling short in either one is not.
  const provider = { ownerScore: 800, ownerCompletions: 10 }
  expect(homeVisitProblem('services_massage', provider)).toBeNull()
  for (const lacking of [{ ownerScore: 799 }, { ownerCompletions: 9 }]) {
    const newcomer = { ...provider, ...lacking }
    expect(homeVisitProblem('services_massage', newcomer)).toBe('HOME_MASSAGE_NOT_YET')
    expect(homeVisitProblem('services_hair', newcomer)).toBeNull()
  }
  // A good record doesn't help here, as the shop-only rule is checked first.
  expect(homeVisitProblem('services_spa', provider)).toBe('HOME_VISITS_NOT_ALLOWED')

  expect(homeVisitCustomerProblem('services_massage', 699)).toBe('HOME_MASSAGE_SCORE_TOO_LOW')
  expect(homeVisitCustomerProblem('services_massage', 700)).toBeNull()
  expect(homeVisitCustomerProblem('services_hair', 0)).toBeNull()
})

// Parts that are zero are left out, so 120 has no minutes; with both gone, the label falls back to
// "0 min".
test.each([
  [90, '1 h 30 min'],
  [120, '2 h'],
  [45, '45 min'],
  [0, '0 min'],
])('%i minutes read "%s"', (minutes, label) => {
  expect(serviceDurationLabel(minutes)).toBe(label)
})
