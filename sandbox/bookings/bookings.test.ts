import type {
  Booking,
  BookingQrKey,
  BookingSession,
  CancellationPreview,
} from '@/core/api/records/booking'
import type { BookingReview } from '@/core/api/records/listing'
import type { BookingQuote } from '@/core/api/records/quote'
import { encodeQr, formatKes, kes, MINUTE_MS, renterTotalCents, SLOT_HOLD_MS } from '@/rules'

import { listingId } from '../listings/place'
import type { Role } from '../people/seed'
import { dayAfter, openSandbox, PITCH, time, tuesdayAt } from '../testClient'

type Sandbox = ReturnType<typeof openSandbox>

const show = async (sandbox: Sandbox, { id }: Pick<Booking, 'id'>) => {
  const { payload, secret_hex } = await sandbox.appOf('renter')<BookingQrKey>(
    'GET',
    `/qr/booking/${id}`,
  )
  return encodeQr(payload, secret_hex, sandbox.world.now())
}

const scan = (sandbox: Sandbox, code: string, location?: object, as: Role = 'owner') =>
  sandbox.appOf(as)('POST', '/qr/scan', { qr_data: code, location })

describe('the price', () => {
  test('is what the slot picker showed, and stays the same until the booking', async () => {
    const app = openSandbox().appOf('renter')
    const quote = await app<BookingQuote>('POST', '/bookings/quote', time('14:00', '16:00'))
    expect(quote).toMatchObject({ units: { kind: 'hours', count: 2 }, depositCents: 0 })
    expect(quote.totalChargedCents).toBe(
      renterTotalCents({
        baseCents: 2 * kes(2500),
        loyaltyTier: 'bronze',
        insuranceTier: 'basic',
        band: 'reliable',
      }),
    )
    const { totalCharged } = await app<Booking>('POST', '/bookings', time('14:00', '16:00'))
    expect(totalCharged).toBe(quote.totalChargedCents)
  })

  test('takes off the best offer, and booking credit from the fee, once', async () => {
    const sandbox = openSandbox()
    const app = sandbox.appOf('renter')
    await app('POST', '/credits/redeem', { code: 'SAFARI300' })
    const firstVisit = time('10:00', '12:00', { place: listingId('kirichwa-tennis'), daysLater: 1 })

    const quote = await app<BookingQuote>('POST', '/bookings/quote', firstVisit)
    expect(quote.offer).toMatchObject({ kind: 'first_visit', percent: 15, discountCents: kes(360) })
    const { referralCreditCents = 0 } = quote
    expect(referralCreditCents).toBeGreaterThan(0)
    const { baseCents, platformFeeCents, protectionFeeCents, totalChargedCents } = quote
    expect(baseCents + platformFeeCents + protectionFeeCents).toBe(totalChargedCents)
    expect(totalChargedCents % kes(50)).toBe(0)

    await sandbox.book('renter', firstVisit)
    const again = await app<BookingQuote>(
      'POST',
      '/bookings/quote',
      time('14:00', '16:00', { place: listingId('kirichwa-tennis'), daysLater: 1 }),
    )
    expect(again.offer).toBeUndefined()
    expect(await app('GET', '/referrals/me')).toMatchObject({
      creditCents: kes(300) - referralCreditCents,
    })
  })
})

describe('holding a time', () => {
  test('fails when somebody else was faster since the quote', async () => {
    const sandbox = openSandbox()
    const app = sandbox.appOf('renter')
    await app('POST', '/bookings/quote', time('14:00', '15:00'))
    await sandbox.book('booker', time('14:00', '15:00'))
    await expect(app('POST', '/bookings', time('14:00', '15:00'))).rejects.toThrow('SLOT_TAKEN')
  })

  const tomorrow = { daysLater: 1 }
  test.each<[string, Role, ReturnType<typeof time>, string]>([
    ['taken', 'renter', time('18:30', '19:30'), 'SLOT_TAKEN'],
    ['over', 'renter', time('08:00', '09:00'), 'TOO_SOON'],
    ['past closing time', 'renter', time('22:00', '23:30'), 'CLOSED_THAT_DAY'],
    ['one’s own place', 'owner', time('14:00', '15:00'), 'CANNOT_BOOK_OWN_LISTING'],
    [
      'a paused place',
      'renter',
      time('14:00', '15:00', { place: listingId('paused') }),
      'LISTING_NOT_FOUND',
    ],
    [
      'adults only',
      'teen',
      time('17:00', '18:00', { place: listingId('adults-only') }),
      'TOO_YOUNG',
    ],
    ['unpaid overtime', 'latecomer', time('14:00', '15:00', tomorrow), 'OVERTIME_UNPAID'],
  ])('is refused: %s', async (_, role, wanted, code) => {
    await expect(openSandbox().appOf(role)('POST', '/bookings', wanted)).rejects.toThrow(code)
  })

  test('needs a checked ID and licence for a car, but shows its price without', async () => {
    const sandbox = openSandbox()
    const car = sandbox.addPlace('car', { category: 'car', pricePerDay: kes(5000) })
    const wanted = time('14:00', '16:00', { place: car })
    const app = sandbox.appOf('booker')
    await expect(app('POST', '/bookings', wanted)).rejects.toThrow('LICENCE_REQUIRED')
    sandbox.personOf('booker').record.kyc_status = 'none'
    await expect(app('POST', '/bookings', wanted)).rejects.toThrow('KYC_REQUIRED')
    await expect(app('POST', '/bookings/quote', wanted)).resolves.toBeDefined()
  })

  test('keeps it from others for ten minutes, and counts how many fit in', async () => {
    const sandbox = openSandbox()
    const [first, second] = [sandbox.appOf('renter'), sandbox.appOf('booker')]
    const hall = sandbox.addPlace('hall', { category: 'sports_court', capacity: 3 })
    const wanted = time('14:00', '15:00', { place: hall })

    await first('POST', '/bookings', { ...wanted, spots: 2 })
    await expect(second('POST', '/bookings', { ...wanted, spots: 2 })).rejects.toThrow('SLOT_TAKEN')
    await expect(second('POST', '/bookings', wanted)).resolves.toBeDefined()
    sandbox.pass(SLOT_HOLD_MS)
    await expect(second('POST', '/bookings', { ...wanted, spots: 3 })).resolves.toBeDefined()
  })

  test('pressed twice holds once; of two that overlap only the later one stays', async () => {
    const sandbox = openSandbox()
    const app = sandbox.appOf('renter')
    const hold = (from: string, to: string, daysLater = 0) =>
      app<Booking>('POST', '/bookings', time(from, to, { daysLater }))
    const statusOf = async ({ id }: Booking) =>
      (await app<Booking>('GET', `/bookings/${id}`)).status

    const first = await hold('14:00', '15:00')
    expect((await hold('14:00', '15:00')).id).toBe(first.id)
    const others = [await hold('15:00', '16:00'), await hold('14:00', '15:00', 1)]
    expect(await statusOf(first)).toBe('pending_payment')
    expect((await hold('13:00', '15:00')).id).not.toBe(first.id)
    expect(await statusOf(first)).toBe('payment_failed')
    expect(await Promise.all(others.map(statusOf))).toEqual(['pending_payment', 'pending_payment'])
  })

  test('doesn’t end another day’s pass, nor give its credit away twice', async () => {
    const sandbox = openSandbox()
    const app = sandbox.appOf('renter')
    const place = sandbox.addPlace('gym', { category: 'sports_gym', dayPassPrice: kes(8000) })
    const passOn = (day: number) => ({ listing_id: place, date: dayAfter(day), people: 1 })
    await app('POST', '/credits/redeem', { code: 'SAFARI300' })
    const credit = async (day: number) =>
      (await app<BookingQuote>('POST', '/bookings/day-pass/quote', passOn(day))).referralCreditCents

    const first = await app<Booking>('POST', '/bookings/day-pass', passOn(1))
    expect(await credit(1)).toBe(kes(300))
    expect(await credit(2)).toBe(0)
    await app('POST', '/bookings/day-pass', passOn(2))
    expect(sandbox.world.bookings.get(first.id)?.status).toBe('pending_payment')
  })
})

test('what somebody sees before they hold a time is what they pay, also after a change of mind', async () => {
  const app = openSandbox().appOf('renter')
  const credit = () => app('POST', '/credits/redeem', { code: 'SAFARI300' })
  const quote = async (wanted: object) =>
    (await app<BookingQuote>('POST', '/bookings/quote', wanted)).totalChargedCents
  const hold = async (wanted: object) =>
    (await app<Booking>('POST', '/bookings', wanted)).totalCharged

  const [morning, noon] = [time('10:00', '14:00'), time('11:00', '15:00')]
  const full = await hold(morning)
  await credit()
  const cheaper = await quote(morning)
  expect(cheaper).toBeLessThan(full)
  expect(await hold(morning)).toBe(cheaper)
  // The credit in what is let go counts for what comes in its place.
  expect(await quote(noon)).toBe(cheaper)
  expect(await hold(noon)).toBe(cheaper)
})

test('a booking is nobody else’s business', async () => {
  const sandbox = openSandbox()
  const { id } = await sandbox.book('renter', time('14:00', '15:00'))
  const stranger = sandbox.appOf('booker')
  await expect(stranger('GET', `/bookings/${id}`)).rejects.toThrow('BOOKING_NOT_FOUND')
  await expect(stranger('POST', `/bookings/${id}/cancel`, {})).rejects.toThrow('BOOKING_NOT_FOUND')
  await expect(sandbox.appOf('owner')('GET', `/qr/booking/${id}`)).rejects.toThrow('FORBIDDEN')
  const renter = sandbox.appOf('renter')
  await renter('PATCH', `/bookings/${id}/billing`, { name: 'Asha Ltd', email: 'pay@example.com' })
  const billingName = async (app: typeof renter) =>
    (await app<Booking>('GET', `/bookings/${id}`)).billingName
  expect(await billingName(renter)).toBe('Asha Ltd')
  expect(await billingName(sandbox.appOf('owner'))).toBeNull()
})

describe('at the gate', () => {
  test('the renter’s code lets them in once, in time and on site', async () => {
    const sandbox = openSandbox()
    const booking = await sandbox.book('renter', time('14:00', '15:00'))
    await expect(scan(sandbox, await show(sandbox, booking))).rejects.toThrow('QR_EXPIRED')

    sandbox.passUntil(tuesdayAt('13:50'))
    const code = await show(sandbox, booking)
    const mombasa = { lat: -4.04, lng: 39.67 }
    await expect(scan(sandbox, code, mombasa)).rejects.toThrow('WRONG_LOCATION')
    await expect(scan(sandbox, code, undefined, 'booker')).rejects.toThrow('NOT_YOUR_LISTING')
    await expect(scan(sandbox, 'https://example.com')).rejects.toThrow('TOKEN_INVALID')

    expect(await scan(sandbox, code)).toEqual({
      renter_name: 'Asha Wanjiru',
      booking_ref: booking.bookingRef,
    })
    await expect(scan(sandbox, code)).rejects.toThrow('ALREADY_CHECKED_IN')
    sandbox.pass(2 * MINUTE_MS)
    await expect(scan(sandbox, code)).rejects.toThrow('TOKEN_INVALID')
  })

  test('a code without payment opens nothing', async () => {
    const sandbox = openSandbox(tuesdayAt('13:55'))
    const held = await sandbox.appOf('renter')<Booking>('POST', '/bookings', time('14:00', '15:00'))
    await expect(scan(sandbox, await show(sandbox, held))).rejects.toThrow('PAYMENT_PENDING')
  })

  test('a key fetched before the booking was moved still opens', async () => {
    const sandbox = openSandbox()
    const booking = await sandbox.book('renter', time('14:00', '15:00'))
    const key = await sandbox.appOf('renter')<BookingQrKey>('GET', `/qr/booking/${booking.id}`)
    await sandbox.fetch(
      new Request(`http://sandbox/sandbox/bookings/${booking.id}/jump`, {
        method: 'POST',
        body: JSON.stringify({ to: 'start' }),
      }),
    )
    const code = encodeQr(key.payload, key.secret_hex, sandbox.world.now())
    await expect(scan(sandbox, code)).resolves.toBeDefined()
  })

  test('so does being there', async () => {
    const sandbox = openSandbox()
    const { id } = await sandbox.book('renter', time('14:00', '15:00'))
    const { latitude, longitude } = sandbox.world.listings.get(PITCH)!
    const checkIn = (lat: number, accuracy_m = 10) =>
      sandbox.appOf('renter')('POST', `/checkin/${id}/gps`, {
        location: { lat, lng: longitude, accuracy_m },
      })
    await expect(checkIn(latitude)).rejects.toThrow('CHECKIN_NOT_OPEN')
    sandbox.passUntil(tuesdayAt('14:05'))
    await expect(checkIn(latitude + 0.002)).rejects.toThrow('TOO_FAR')
    await expect(checkIn(latitude, 900)).rejects.toThrow('GPS_ACCURACY_TOO_LOW')
    await checkIn(latitude)
    await expect(checkIn(latitude)).rejects.toThrow('ALREADY_CHECKED_IN')
  })

  test('whoever never comes is a no-show, and the owner is paid', async () => {
    const sandbox = openSandbox()
    const { id, ownerPayout } = await sandbox.book('renter', time('14:00', '15:00'))
    const before = sandbox.personOf('owner').record.wallet_balance_cents ?? 0
    const completed = () => sandbox.personOf('renter').record.completed_bookings
    sandbox.passUntil(tuesdayAt('14:29'))
    const completedBefore = completed()
    sandbox.passUntil(tuesdayAt('14:30'))
    expect(completed()).toBe(completedBefore)
    const app = sandbox.appOf('renter')
    expect(await app('GET', `/bookings/${id}`)).toMatchObject({
      status: 'completed',
      timer: { status: 'no_show' },
    })
    const gained = () => (sandbox.personOf('owner').record.wallet_balance_cents ?? 0) - before
    // They may have been there until the end, and have as long as others to report something.
    sandbox.passUntil(tuesdayAt('17:00') - 1)
    expect(gained()).toBeLessThan(ownerPayout)
    sandbox.pass(1)
    expect(gained()).toBeGreaterThanOrEqual(ownerPayout)
  })
})

describe('a running session', () => {
  const start = async (sandbox: Sandbox, wanted: ReturnType<typeof time>, at: number) => {
    const booking = await sandbox.book('renter', wanted)
    sandbox.passUntil(at)
    await scan(sandbox, await show(sandbox, booking))
    const app = sandbox.appOf('renter')
    return {
      read: () => app<Booking>('GET', `/bookings/${booking.id}`),
      session: () => app<BookingSession>('GET', `/bookings/${booking.id}/session`),
      extend: (minutes: number) => app('POST', `/bookings/${booking.id}/extend`, { minutes }),
    }
  }

  test('of a pitch can be extended until the next booking, and then just closes', async () => {
    const sandbox = openSandbox()
    // The pitch is taken from 19:00.
    const pitch = await start(sandbox, time('17:00', '18:00'), tuesdayAt('17:00'))
    const available = ({ extension_options = [] }: BookingSession) =>
      extension_options.filter((option) => option.available).map(({ minutes }) => minutes)

    expect(available(await pitch.session())).toEqual([30, 60])
    await expect(pitch.extend(120)).rejects.toThrow('SLOT_TAKEN')

    sandbox.passUntil(tuesdayAt('18:10'))
    expect((await pitch.session()).extend_window).toMatchObject({ time_up: true, open: true })
    await pitch.extend(30)
    sandbox.pass(5000)
    expect(await pitch.read()).toMatchObject({
      endDatetime: new Date(tuesdayAt('18:30')).toISOString(),
      timer: { status: 'extended' },
    })
    await pitch.extend(30)
    sandbox.pass(5000)

    sandbox.passUntil(tuesdayAt('19:00'))
    expect(await pitch.read()).toMatchObject({
      status: 'completed',
      overtimeCharge: 0,
      // As if both hours had been booked at once: the fee is rounded once.
      ownerPayout: kes(4750),
    })
  })

  test('that was brought forward into the night is extended as in the evening', async () => {
    const sandbox = openSandbox(tuesdayAt('02:00'))
    const { id } = await sandbox.book('renter', time('17:00', '18:00'))
    await sandbox.fetch(
      new Request(`http://sandbox/sandbox/bookings/${id}/jump`, {
        method: 'POST',
        body: JSON.stringify({ to: 'start' }),
      }),
    )
    await scan(sandbox, await show(sandbox, { id }))
    const { extension_options } = await sandbox.appOf('renter')<BookingSession>(
      'GET',
      `/bookings/${id}/session`,
    )
    expect(extension_options).toContainEqual(
      expect.objectContaining({ minutes: 30, available: true }),
    )
  })

  test('of a car costs extra when it comes back late: first from the deposit', async () => {
    const sandbox = openSandbox()
    const car = sandbox.addPlace('car', {
      category: 'car',
      pricePerHour: kes(6000),
      pricePerDay: null,
      depositRequired: true,
    })
    const rental = await start(sandbox, time('12:00', '13:00', { place: car }), tuesdayAt('12:00'))
    // 150 shillings a minute.
    sandbox.passUntil(tuesdayAt('14:00'))
    const { id, depositAmount } = await rental.read()
    expect((await rental.session()).overtime.rate_per_min_cents).toBe(kes(150))

    const app = sandbox.appOf('renter')
    const owed = kes(60 * 150) - depositAmount
    expect(await app('POST', `/bookings/${id}/end`)).toMatchObject({
      overtimeFromDeposit: depositAmount,
      overtimeOwed: owed,
    })
    await expect(app('POST', '/bookings', time('16:00', '17:00'))).rejects.toThrow(
      'OVERTIME_UNPAID',
    )

    await app('POST', `/bookings/${id}/overtime/pay`, {})
    const settle = () =>
      sandbox.appOf('owner')('POST', `/bookings/${id}/overtime/settle`, { how: 'waived' })
    await expect(settle()).rejects.toThrow('OVERTIME_PAYMENT_IN_PROGRESS')
    sandbox.pass(5000)
    await expect(settle()).rejects.toThrow('NOTHING_OWED')
    expect(await sandbox.appOf('owner')('GET', '/notifications')).toMatchObject({
      items: [
        { title: `${formatKes(owed)} overtime paid` },
        { title: 'Take the return photos' },
        { title: 'New booking', body: 'Mpaka Road Five-a-side · Tue, 12 Jan · 12:00' },
      ],
    })

    const { path } = await app<{ path: string }>('GET', `/bookings/${id}/invoice-link`)
    const receipt = await (await sandbox.fetch(new Request(`http://sandbox${path}`))).text()
    const [total, ...paid] = [...receipt.split('<tfoot>')[1]!.matchAll(/KES ([\d,]+)/g)].map(
      ([, amount]) => Number(amount!.replace(',', '')),
    )
    expect(paid.reduce((sum, one) => sum + one)).toBe(total)
    await expect(app('POST', '/bookings', time('16:00', '17:00'))).resolves.toBeDefined()
  })
})

describe('cancelling', () => {
  // The pitch gives back everything until two days before, 70 % until one, then nothing.
  test.each([
    ['three days before', 3, 100],
    ['the day before', 1, 70],
    ['on the day', 0, 0],
  ])('%s gives back what was announced, to the wallet', async (_, daysLater, percent) => {
    const sandbox = openSandbox()
    const app = sandbox.appOf('renter')
    const booking = await sandbox.book('renter', time('14:00', '15:00', { daysLater }))
    const before = sandbox.personOf('renter').record.wallet_balance_cents ?? 0

    const terms = await app<CancellationPreview>('GET', `/bookings/${booking.id}/cancellation`)
    expect(terms.renterRefundCents).toBe((kes(2500) * percent) / 100)
    await app('POST', `/bookings/${booking.id}/cancel`, {})
    expect(sandbox.personOf('renter').record.wallet_balance_cents).toBe(
      before + terms.renterRefundCents,
    )
    await expect(app('POST', `/bookings/${booking.id}/cancel`, {})).rejects.toThrow(
      'NOT_CANCELLABLE',
    )
  })

  test('by the owner gives back all of it, and frees the time', async () => {
    const sandbox = openSandbox()
    const { id, totalCharged } = await sandbox.book('renter', time('14:00', '15:00'))
    const before = sandbox.personOf('renter').record.wallet_balance_cents ?? 0
    await sandbox.appOf('owner')('POST', `/bookings/${id}/cancel`, {})
    expect(sandbox.personOf('renter').record.wallet_balance_cents).toBe(before + totalCharged)
    await expect(
      sandbox.appOf('booker')('POST', '/bookings', time('14:00', '15:00')),
    ).resolves.toBeDefined()
  })
})

test('reviews go public when both sides have written', async () => {
  const sandbox = openSandbox()
  const { id } = await sandbox.book('renter', time('14:00', '15:00'))
  const [renter, owner] = [sandbox.appOf('renter'), sandbox.appOf('owner')]
  const path = `/bookings/${id}/review`
  const mine = { rating: 5, accuracy: 4, tags: ['Clean'], comment: 'Good lights.' }
  await expect(renter('POST', path, mine)).rejects.toThrow('NOT_REVIEWABLE')

  sandbox.passUntil(tuesdayAt('13:50'))
  await scan(sandbox, await show(sandbox, { id }))
  sandbox.passUntil(tuesdayAt('15:30'))
  await expect(renter('POST', path, { ...mine, comment: 'Call 0712345678' })).rejects.toThrow(
    'CONTACT_DETAILS_NOT_ALLOWED',
  )
  await renter('POST', path, mine)
  expect((await owner<BookingReview>('GET', path)).theirs).toBeNull()

  await owner('POST', path, { rating: 4, tags: ['On time'] })
  expect((await renter<BookingReview>('GET', path)).theirs).toMatchObject({ rating: 4 })
  expect(await renter('GET', `/listings/${PITCH}/reviews`)).toMatchObject({
    reviews: expect.arrayContaining([expect.objectContaining({ comment: 'Good lights.' })]),
  })
})
