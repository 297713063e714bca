import type { Booking } from '@/core/api/records/booking'

import { moneyText, noShowText, overtimeText } from './completionText'

describe('after a late return', () => {
  const late = {
    endDatetime: '2027-01-12T15:00:00Z',
    timer: { actualStart: null, status: 'ended', overtimeMinutes: 20 },
    ownerPayout: 500_000,
    depositAmount: 100_000,
    overtimeCharge: 300_000,
    overtimeFromDeposit: 100_000,
    fundsReleaseAt: '2027-01-12T17:00:00Z',
    fundsReleasedAt: null,
  } as Booking
  const anHourLater = { now: Date.parse('2027-01-12T16:00:00Z') }

  test.each([
    [
      'is owed',
      { overtimeOwed: 200_000 },
      'Includes KES 1,000 overtime (20 min) — KES 2,000 more when the renter pays.',
      'Overtime 20 min: KES 3,000 — KES 1,000 from your deposit, KES 2,000 still to pay.',
    ],
    [
      'was paid',
      { overtimeOwed: 0 },
      'Includes KES 3,000 overtime (20 min).',
      'Overtime 20 min: KES 3,000 — KES 1,000 from your deposit.',
    ],
    [
      'was let go',
      { overtimeOwed: 0, overtimeSettledHow: 'waived' as const, overtimeSettledCents: 200_000 },
      'Includes KES 1,000 overtime (20 min).',
      'Overtime 20 min: KES 3,000 — KES 1,000 from your deposit.',
    ],
  ])('when the rest %s, the owner is promised only what arrives', (_, rest, owner, renter) => {
    expect(overtimeText({ ...late, ...rest }, true)).toBe(owner)
    expect(overtimeText({ ...late, ...rest }, false)).toBe(renter)
  })

  test('where no payout is told, the owner reads only what is still to come', () => {
    const alone = (overtimeOwed: number) => overtimeText({ ...late, overtimeOwed }, true, true)
    expect(alone(200_000)).toBe('Overtime 20 min: KES 2,000 when the renter pays.')
    expect(alone(0)).toBeNull()
  })

  test('a renter gets back what is left of the deposit', () => {
    expect(moneyText({ ...late, overtimeFromDeposit: 40_000 }, 'renter', anHourLater)).toBe(
      'Your KES 600 deposit will be returned at 20:00 if no issue is reported.',
    )
    expect(moneyText(late, 'renter', anHourLater)).toBe('Thanks for booking with ZUVO.')

    // The owner has had the rest of it for some damage.
    const fundsReleasedAt = '2027-01-14T17:00:00Z'
    const refundedTo = [{ to: 'wallet' as const, cents: 25_000 }]
    expect(moneyText({ ...late, fundsReleasedAt, refundedTo }, 'renter', anHourLater)).toBe(
      'Your KES 250 deposit was returned to your ZUVO wallet.',
    )
  })

  test.each([
    ['owner', 'your'],
    ['manager', 'the owner’s'],
  ] as const)('the %s reads whose wallet the money goes to', (reader, whose) => {
    const payout = `KES 5,000 will be added to ${whose} wallet at 20:00`
    expect(moneyText(late, reader, anHourLater)).toBe(`${payout}, once the dispute window closes.`)
    expect(moneyText(late, reader, { now: Date.parse('2027-01-20T16:00:00Z') })).toBe(
      `KES 5,000 will be added to ${whose} wallet once it’s settled.`,
    )
  })
})

test('after a car was brought back early, both sides read what its photos change', () => {
  const early = {
    listing: { title: 'Silver saloon', category: 'car' },
    endDatetime: '2027-01-14T15:00:00Z',
    ownerPayout: 900_000,
    depositAmount: 500_000,
    fundsReleaseAt: '2027-01-14T17:00:00Z',
    fundsReleasedAt: null,
  } as Booking
  const now = Date.parse('2027-01-12T16:00:00Z')
  const deposit =
    'Your KES 5,000 deposit will be returned at 20:00 on Thu, 14 Jan if no issue is reported.'
  expect(moneyText(early, 'renter', { now })).toBe(
    `${deposit} It comes sooner once the owner has taken the return photos.`,
  )
  expect(moneyText(early, 'renter', { now, lacksPhotos: false })).toBe(deposit)
  expect(moneyText(early, 'owner', { now })).toMatch(
    /once the return photos are taken .* The photos also free the rest of the time for others\.$/,
  )
})

test('a no-show reads until when the time is theirs all the same', () => {
  const booking = {
    listing: { title: 'Mpaka Road Five-a-side', category: 'sports_pitch' },
    endDatetime: '2027-01-12T14:00:00Z',
  } as Booking
  const why = 'Nobody checked in within 30 minutes of the start time.'
  const during = Date.parse('2027-01-12T12:31:00Z')
  expect(noShowText(booking, false, during)).toBe(
    `${why} The time is paid for, so it stays yours until 17:00.`,
  )
  expect(noShowText(booking, true, during)).toBe(
    `${why} The time is paid for, so nobody else can have it until 17:00.`,
  )
  expect(noShowText(booking, false, Date.parse(booking.endDatetime))).toBe(why)
  // Its owner doesn’t hand it over any more.
  const car = { ...booking, listing: { title: 'Silver saloon', category: 'car' } } as Booking
  expect(noShowText(car, false, during)).toBe(noShowText(booking, true, during))
})
