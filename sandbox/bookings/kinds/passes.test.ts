import type { Booking, BookingQrKey, ListingCheckIn } from '@/core/api/records/booking'
import type { DayPassQuote, MembershipQuote, PackQuote } from '@/core/api/records/quote'
import { DAY_MS, encodeQr, HOUR_MS, kes, ownerFeeFor } from '@/rules'

import { doorCode } from '../../listings/doorCode'
import { listingId } from '../../listings/place'
import { dayAfter, openSandbox, PITCH, time, tuesdayAt } from '../../testClient'

const GYM = listingId('brookside-gym')
/** Twelve bays, of which nine are taken every afternoon. */
const PARKING = listingId('muthithi-parking')

const from = (day: number, { place = GYM, people = 1 } = {}) => ({
  listing_id: place,
  date: dayAfter(day),
  people,
})

test('a gym admits so many a day, with passes and memberships together', async () => {
  const sandbox = openSandbox()
  sandbox.world.listings.get(GYM)!.inside.dayPassLimit = 5
  const quote = (day: number, people: number) =>
    sandbox.appOf('renter')<DayPassQuote>('POST', '/bookings/day-pass/quote', from(day, { people }))
  expect(await quote(1, 2)).toMatchObject({
    baseCents: kes(1200),
    passesLeft: 5,
    start: new Date(tuesdayAt('05:00', 1)).toISOString(),
    end: new Date(tuesdayAt('22:00', 1)).toISOString(),
  })
  await sandbox.book('booker', from(0, { people: 2 }), '/bookings/membership')
  await sandbox.book('approver', from(1, { people: 2 }), '/bookings/day-pass')
  expect((await quote(1, 1)).passesLeft).toBe(1)
  await expect(quote(1, 2)).rejects.toThrow('NOT_ENOUGH_DAY_PASSES')
  expect((await quote(2, 3)).passesLeft).toBe(3)
})

test('no passes are sold for a day on which the host keeps the gym shut', async () => {
  const { appOf, addPlace } = openSandbox()
  const place = addPlace('own gym', { category: 'sports_gym', dayPassPrice: kes(600) })
  const buy = () => appOf('renter')('POST', '/bookings/day-pass/quote', from(1, { place }))
  const shut = (start: string, end: string) => {
    const { start: first, end: last } = time(start, end, { daysLater: 1 })
    return appOf('owner')('POST', `/listings/${place}/blocks`, { start: first, end: last })
  }
  await shut('00:00', '14:00')
  await expect(buy()).resolves.toBeDefined()
  await shut('14:00', '23:59')
  await expect(buy()).rejects.toThrow('SLOT_BLOCKED')
})

test('a pass for a place keeps it from others, and isn’t sold where it is taken', async () => {
  const sandbox = openSandbox()
  const app = sandbox.appOf('renter')
  const bays = (people: number) => from(1, { place: PARKING, people })
  const quote = <Quote>(kind: string, people: number) =>
    app<Quote>('POST', `/bookings/${kind}/quote`, bays(people))

  expect((await quote<DayPassQuote>('day-pass', 3)).passesLeft).toBe(3)
  await expect(quote('day-pass', 4)).rejects.toThrow('NOT_ENOUGH_DAY_PASSES')
  await expect(quote('membership', 4)).rejects.toThrow('MEMBERSHIP_DATES_TAKEN')
  expect(await quote<MembershipQuote>('membership', 2)).toMatchObject({
    start: new Date(tuesdayAt('00:00', 1)).toISOString(),
    end: new Date(tuesdayAt('00:00', 1) + 30 * DAY_MS).toISOString(),
  })

  await sandbox.book('booker', bays(2), '/bookings/membership')
  const anHour = { ...time('08:00', '09:00', { place: PARKING, daysLater: 9 }), spots: 11 }
  await expect(app('POST', '/bookings', anHour)).rejects.toThrow('SLOT_TAKEN')
  await expect(app('POST', '/bookings', { ...anHour, spots: 10 })).resolves.toBeDefined()
})

test('a venue’s day is sold until it has begun, and with a deposit', async () => {
  const sandbox = openSandbox(tuesdayAt('06:00'))
  const place = sandbox.addPlace('hall', {
    category: 'venue_hall',
    pricePerHour: null,
    pricePerDay: kes(20_000),
    openingHours: null,
    depositRequired: true,
  })
  const quote = (day: number) =>
    sandbox.appOf('renter')<DayPassQuote>('POST', '/bookings/day-pass/quote', from(day, { place }))
  expect((await quote(1)).depositCents).toBe(kes(5000))
  await expect(quote(0)).rejects.toThrow('VENUE_DAY_STARTED')
})

test('a door takes one visit a day, of a pack only where nothing else opens it', async () => {
  const sandbox = openSandbox()
  const place = sandbox.addPlace('gym for all', {
    category: 'sports_gym',
    pricePerMonth: kes(4000),
    packVisits: 5,
    packPrice: kes(2000),
    packValidDays: 30,
  })
  const app = sandbox.appOf('renter')
  const listing = sandbox.world.listings.get(place)!
  const { latitude: lat, longitude: lng } = listing
  const scanDoor = async () => {
    const scan = { qr_data: doorCode(listing), location: { lat, lng } }
    return (await app<ListingCheckIn>('POST', '/checkin/listing-qr', scan)).booking_id
  }
  const buy = async (kind: string, day: number) =>
    (await sandbox.book('renter', from(day, { place }), `/bookings/${kind}`)).id
  const book = async (from: string, to: string, daysLater: number) =>
    (await sandbox.book('renter', time(from, to, { place, daysLater }))).id
  const packs = [await buy('pack', 0), await buy('pack', 1)]
  const hour = await book('11:00', '12:00', 0)

  sandbox.passUntil(tuesdayAt('11:00'))
  expect(await scanDoor()).toBe(hour)
  await expect(scanDoor()).rejects.toThrow('ALREADY_CHECKED_IN')
  sandbox.passUntil(tuesdayAt('10:00', 1))
  expect(await scanDoor()).toBe(packs[0])
  await expect(scanDoor()).rejects.toThrow('ALREADY_CHECKED_IN_TODAY')

  const membership = await buy('membership', 2)
  const laterHour = await book('15:00', '16:00', 2)
  sandbox.passUntil(tuesdayAt('10:00', 2))
  expect(await scanDoor()).toBe(membership)
  sandbox.passUntil(tuesdayAt('15:00', 2))
  expect(await scanDoor()).toBe(laterHour)

  const used = packs.map((id) => sandbox.world.bookings.get(id)?.visitsUsed)
  expect(used).toEqual([1, 0])
})

test('whoever was let in today loses no visit of a pack to a scan or “I’m here”, and a day pass opens', async () => {
  const sandbox = openSandbox()
  const { world, appOf } = sandbox
  const place = sandbox.addPlace('gym for all', {
    category: 'sports_gym',
    dayPassPrice: kes(500),
    packVisits: 5,
    packPrice: kes(2000),
    packValidDays: 30,
  })
  const { latitude: lat, longitude: lng } = world.listings.get(place)!
  const app = appOf('renter')
  const buy = async (kind: string, day = 0) =>
    (await sandbox.book('renter', from(day, { place }), `/bookings/${kind}`)).id
  const scan = async (id: string) => {
    const { payload, secret_hex } = await app<BookingQrKey>('GET', `/qr/booking/${id}`)
    const qr_data = encodeQr(payload, secret_hex, world.now())
    return appOf('owner')('POST', '/qr/scan', { qr_data })
  }
  const sayHere = (id: string) => app('POST', `/checkin/${id}/gps`, { location: { lat, lng } })
  const used = (id: string) => world.bookings.get(id)?.visitsUsed

  const [first, second] = [await buy('pack'), await buy('pack', 1)]
  sandbox.passUntil(tuesdayAt('10:00', 1))
  await scan(first)
  for (const again of [scan, sayHere]) {
    await expect(again(second)).rejects.toThrow('ALREADY_CHECKED_IN_TODAY')
  }
  await expect(scan(await buy('day-pass', 1))).resolves.toBeDefined()
  expect([used(first), used(second)]).toEqual([1, 0])

  sandbox.passUntil(tuesdayAt('10:00', 2))
  await sayHere(second)
  await expect(scan(first)).rejects.toThrow('ALREADY_CHECKED_IN_TODAY')
  expect([used(first), used(second)]).toEqual([1, 1])
})

describe('a pack of visits', () => {
  /** Two visits within a week from Wednesday on, for Asha. */
  async function buyPack() {
    const sandbox = openSandbox()
    const place = sandbox.addPlace('small gym', {
      category: 'sports_gym',
      pricePerHour: null,
      dayPassPrice: kes(500),
      packVisits: 2,
      packPrice: kes(800),
      packValidDays: 7,
      openingHours: null,
    })
    const app = sandbox.appOf('renter')
    const quote = await app<PackQuote>('POST', '/bookings/pack/quote', from(1, { place }))
    const { id } = await sandbox.book('renter', from(1, { place }), '/bookings/pack')
    const listing = sandbox.world.listings.get(place)!
    const { latitude: lat, longitude: lng } = listing
    return {
      ...sandbox,
      quote,
      listing,
      read: () => app<Booking>('GET', `/bookings/${id}`),
      end: () => app('POST', `/bookings/${id}/end`),
      scanDoor: (body = {}) =>
        app<ListingCheckIn>('POST', '/checkin/listing-qr', {
          qr_data: doorCode(listing),
          location: { lat, lng },
          ...body,
        }),
    }
  }

  test('opens the door once a day, until it is used up', async () => {
    const { quote, read, end, scanDoor, ...sandbox } = await buyPack()
    expect(quote).toMatchObject({ visits: 2, validDays: 7, baseCents: kes(800) })
    await expect(scanDoor()).rejects.toThrow('NO_BOOKING_NOW')

    sandbox.passUntil(tuesdayAt('23:30', 1))
    expect((await scanDoor()).visit).toEqual({ used: 1, total: 2, left: 1 })
    await expect(scanDoor()).rejects.toThrow('ALREADY_CHECKED_IN_TODAY')
    await expect(end()).rejects.toThrow('MEMBERSHIP_NO_END')
    sandbox.pass(HOUR_MS)
    expect((await scanDoor()).visit).toMatchObject({ used: 2, left: 0 })
    sandbox.passUntil(tuesdayAt('09:00', 3))
    await expect(scanDoor()).rejects.toThrow('PACK_USED_UP')
    expect((await read()).visits?.map(({ day }) => day)).toEqual([dayAfter(2), dayAfter(1)])

    sandbox.passUntil(tuesdayAt('02:00', 8))
    expect(await read()).toMatchObject({ status: 'completed', fundsReleasedAt: expect.any(String) })
    expect(sandbox.movedBy(await read())).toEqual({
      renter: 0,
      owner: kes(800) - ownerFeeFor(kes(800)),
    })
  })

  test('isn’t used at a door that is shut, by its hours or by the host', async () => {
    const { listing, read, scanDoor, ...sandbox } = await buyPack()
    listing.openingHours = sandbox.world.listings.get(PITCH)!.openingHours
    sandbox.passUntil(tuesdayAt('23:10', 1))
    await expect(scanDoor()).rejects.toThrow('CHECKIN_NOT_OPEN')
    listing.openingHours = null
    const { start, end } = time('23:00', '23:30', { daysLater: 1 })
    await sandbox.appOf('owner')('POST', `/listings/${listing.id}/blocks`, { start, end })
    await expect(scanDoor()).rejects.toThrow('CHECKIN_NOT_OPEN')
    expect((await read()).visits).toEqual([])
    sandbox.passUntil(tuesdayAt('23:30', 1))
    expect((await scanDoor()).visit).toMatchObject({ used: 1 })
  })

  test('is refused by a code that isn’t one, hangs elsewhere or was replaced', async () => {
    const { listing, passUntil, scanDoor } = await buyPack()
    passUntil(tuesdayAt('09:00', 1))
    const old = doorCode(listing)
    const refused = (body: object) => expect(scanDoor(body)).rejects
    await refused({ qr_data: 'https://example.com' }).toThrow('QR_UNREADABLE')
    await refused({ qr_data: old.replace(/.$/, (last) => (last === '0' ? '1' : '0')) }).toThrow(
      'QR_UNREADABLE',
    )
    await refused({ location: undefined }).toThrow('LOCATION_REQUIRED')
    await refused({ location: { lat: -4.04, lng: 39.67 } }).toThrow('TOO_FAR')
    listing.inside.doorCodeVersion += 1
    await refused({ qr_data: old }).toThrow('QR_REVOKED')
    await expect(scanDoor()).resolves.toBeDefined()
  })
})
