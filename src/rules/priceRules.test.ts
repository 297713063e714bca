import {
  adjustmentAt,
  lineDays,
  priceDays,
  priceHours,
  priceStay,
  validatePriceRules,
  type PriceRule,
} from './priceRules'

const at = (nairobiTime: string) => Date.parse(`${nairobiTime}:00+03:00`)
const kes = (shillings: number) => shillings * 100
const allDay = { from: 0, to: 1440 }

// 2024-06-03 is a Monday.
const mondayEvening: PriceRule = {
  kind: 'weekly',
  days: [0],
  from: 1080,
  to: 1320,
  adjustBps: 2000,
  label: 'Peak',
}

describe('the rule in force', () => {
  const rules: PriceRule[] = [
    { ...allDay, kind: 'weekly', days: [0, 2, 3], adjustBps: -1000, label: 'Quiet' },
    { ...allDay, kind: 'weekly', days: [2], adjustBps: 500 },
    { kind: 'holiday', from: 480, to: 1440, adjustBps: 2500 },
    { ...allDay, kind: 'date', date: '2024-12-25', adjustBps: 5000, label: 'Party' },
  ]
  test.each([
    ['a date beats a holiday', '2024-12-25T10:00', { bps: 5000, label: 'Party' }],
    ['a holiday beats a weekday', '2024-12-26T10:00', { bps: 2500, label: 'Boxing Day' }],
    ['outside its hours it does not', '2024-12-26T07:59', { bps: -1000, label: 'Quiet' }],
    ['an observed holiday', '2023-01-02T10:00', { bps: 2500, label: 'New Year’s Day (observed)' }],
    ['the first of two weekly ones', '2024-06-05T10:00', { bps: -1000, label: 'Quiet' }],
    ['the day is Nairobi’s', '2024-06-06T00:00', { bps: -1000, label: 'Quiet' }],
    ['none', '2024-06-07T00:00', { bps: 0 }],
  ])('%s', (_, time, expected) => {
    expect(adjustmentAt(rules, at(time))).toEqual(expected)
  })
})

describe('priceHours', () => {
  test('splits the time where the price changes', () => {
    const evening = [at('2024-06-03T17:30'), at('2024-06-03T19:00')] as const
    const lines = [
      { minutes: 30, rateCents: kes(1000), adjustBps: 0, unit: 'hour' },
      { minutes: 60, rateCents: kes(1200), adjustBps: 2000, label: 'Peak', unit: 'hour' },
    ]
    const priced = priceHours(kes(1000), [mondayEvening], ...evening)
    expect(priced).toEqual({ baseCents: kes(1700), lines })
    expect(priceHours(kes(1000), [mondayEvening], ...evening, 3)).toEqual({
      baseCents: kes(5100),
      lines,
    })
  })

  test('goes by the minute only when the time is not made of half hours', () => {
    const from = at('2024-06-03T17:45')
    const minutes = (length: number) =>
      priceHours(kes(1000), [mondayEvening], from, from + length * 60_000).lines.map(
        (line) => line.minutes,
      )
    expect(minutes(45)).toEqual([15, 30])
    expect(minutes(60)).toEqual([30, 30])
  })

  test('rounds once, at the end', () => {
    // 3 × KES 33.50 is 100.50; three roundings would make 102.
    const from = at('2024-06-04T10:00')
    expect(priceHours(kes(67), [], from, from + 90 * 60_000).baseCents).toBe(kes(101))
  })

  test.each([NaN, -100, 0.5, 2 ** 53])('no price comes of a rate of %d', (rate) => {
    expect(() => priceHours(rate, [], 0, 3_600_000)).toThrow('non-negative integer number of cents')
  })
})

test('priceDays takes each day at the rule of the same time of day', () => {
  expect(priceDays(kes(3000), [mondayEvening], at('2024-06-02T18:00'), 3, 2)).toEqual({
    baseCents: kes(2 * (3000 + 3600 + 3000)),
    lines: [
      { minutes: 1440, rateCents: kes(3000), adjustBps: 0, unit: 'day' },
      { minutes: 1440, rateCents: kes(3600), adjustBps: 2000, label: 'Peak', unit: 'day' },
      { minutes: 1440, rateCents: kes(3000), adjustBps: 0, unit: 'day' },
    ],
  })
  expect(priceDays(kes(3000), [], 0, 0)).toEqual({ baseCents: 0, lines: [] })
})

describe('priceStay', () => {
  const hour = (minutes: number) => ({
    minutes,
    rateCents: kes(500),
    adjustBps: 0,
    unit: 'hour',
  })
  const day = (minutes: number) => ({ minutes, rateCents: kes(3000), adjustBps: 0, unit: 'day' })
  const cappedDay = (minutes: number) => ({ ...day(minutes), capped: true })
  const both = { pricePerHourCents: kes(500), pricePerDayCents: kes(3000) }
  const byDay = { pricePerHourCents: null, pricePerDayCents: kes(3000) }
  const byHour = { pricePerHourCents: kes(500), pricePerDayCents: null }

  test.each([
    ['hours win a tie', both, 'calendar', '03T10:00', '03T16:00', 3000, [hour(360)]],
    ['the day caps the hours', both, 'calendar', '03T10:00', '03T20:00', 3000, [cappedDay(600)]],
    ['days end at midnight', both, 'calendar', '03T10:00', '05T12:00', 9000, [cappedDay(3000)]],
    [
      'or 24 hours after the pick-up',
      both,
      'rolling',
      '03T10:00',
      '05T12:00',
      7000,
      [cappedDay(2880), hour(120)],
    ],
    ['an hour costs a day', byDay, 'calendar', '03T10:00', '03T11:00', 3000, [day(60)]],
    ['hours join over midnight', byHour, 'calendar', '03T23:00', '04T01:00', 1000, [hour(120)]],
  ] as const)('%s', (_, prices, blocks, start, end, shillings, lines) => {
    const [from, to] = [at(`2024-06-${start}`), at(`2024-06-${end}`)]
    expect(priceStay({ ...prices, rules: [], start: from, end: to, blocks })).toEqual({
      baseCents: kes(shillings),
      lines,
    })
  })

  test('the day price takes the rule of its first moment, for every place', () => {
    const start = at('2024-06-03T18:00')
    const end = at('2024-06-04T18:00')
    const priced = priceStay({
      ...both,
      rules: [mondayEvening],
      start,
      end,
      places: 2,
      blocks: 'rolling',
    })
    expect(priced).toEqual({
      baseCents: kes(7200),
      lines: [
        {
          minutes: 1440,
          rateCents: kes(3600),
          adjustBps: 2000,
          label: 'Peak',
          unit: 'day',
          capped: true,
        },
      ],
    })
  })

  test('a listing without a price has none', () => {
    const request = { rules: [], start: 0, end: 3_600_000, blocks: 'calendar' } as const
    expect(() =>
      priceStay({ ...request, pricePerHourCents: null, pricePerDayCents: null }),
    ).toThrow('listing has no price')
  })
})

test.each([
  [60, 1],
  [2880, 2],
  [2881, 3],
  // As a sum of parts of days may come out.
  [2880.0000000001, 2],
])('%d minutes are %i days', (minutes, days) => {
  expect(lineDays({ minutes, rateCents: 0, adjustBps: 0, unit: 'day' })).toBe(days)
})

describe('validatePriceRules', () => {
  const weekly = (days: number[], from: number, to: number) => ({
    kind: 'weekly',
    days,
    from,
    to,
    adjustBps: 500,
  })
  const holiday = (from: number, to: number) => ({ kind: 'holiday', from, to, adjustBps: 500 })
  const onDate = (date: string) => ({ ...allDay, kind: 'date', date, adjustBps: 500 })

  test.each([
    ['shared evening', [weekly([5], 1080, 1320), weekly([5, 6], 1260, 1380)], true],
    ['one after the other', [weekly([5], 1080, 1260), weekly([5], 1260, 1380)], false],
    ['other days', [weekly([5], 1080, 1320), weekly([6], 1080, 1320)], false],
    ['other kinds', [weekly([5], 0, 1440), onDate('2024-06-08'), holiday(0, 1440)], false],
    ['two for holidays', [holiday(0, 600), holiday(570, 900)], true],
    ['two for holidays at other hours', [holiday(0, 600), holiday(600, 900)], false],
    ['the same date', [onDate('2024-06-08'), onDate('2024-06-08')], true],
    ['two dates', [onDate('2024-06-08'), onDate('2024-06-09')], false],
  ])('overlap: %s', (_, rules, overlap) => {
    expect(validatePriceRules(rules)).toBe(overlap ? 'PRICE_RULES_OVERLAP' : null)
  })

  test.each([
    ['halved', { adjustBps: -5000 }, true],
    ['doubled', { adjustBps: 10_000, label: 'Rush' }, true],
    ['no change', { adjustBps: 0 }, false],
    ['2.5%', { adjustBps: 250 }, false],
    ['more than doubled', { adjustBps: 10_500 }, false],
    ['a quarter past', { from: 15 }, false],
    ['no time', { from: 600, to: 600 }, false],
    ['a label that is no text', { label: { text: 'Rush' } }, false],
    ['an unknown kind', { kind: 'monthly' }, false],
    ['no weekdays', { kind: 'weekly' }, false],
    ['an empty list of weekdays', { kind: 'weekly', days: [] }, false],
    ['an eighth weekday', { kind: 'weekly', days: [7] }, false],
    ['no such date', { kind: 'date', date: '2025-02-29' }, false],
  ])('rule: %s', (_, change, valid) => {
    const rules = [{ ...holiday(0, 1440), ...change }]
    expect(validatePriceRules(rules)).toBe(valid ? null : 'PRICE_RULES_INVALID')
  })

  test('takes 20 rules and nothing that is not a list of rules', () => {
    const rules = Array.from({ length: 21 }, (_, i) => weekly([0], i * 30, i * 30 + 30))
    expect(validatePriceRules(rules.slice(1))).toBeNull()
    expect(validatePriceRules(rules)).toBe('PRICE_RULES_INVALID')
    expect(validatePriceRules([null])).toBe('PRICE_RULES_INVALID')
    expect(validatePriceRules(null)).toBe('PRICE_RULES_INVALID')
  })
})
