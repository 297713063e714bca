import type { CalendarLinks } from '@/core/api/records/calendar'
import type { Enquiry } from '@/core/api/records/enquiry'
import type { Inbox } from '@/core/api/records/notice'
import { HOUR_MS, kes } from '@/rules'

import { listingId } from '../listings/place'
import { PASSWORD, personId } from '../people/seed'
import { dayAfter, openSandbox, time, tuesdayAt } from '../testClient'

const GARDEN = listingId('brookside-garden')

const askFor = (daysLater: number, more: object = {}) => {
  const { start, end } = time('15:00', '23:00', { daysLater })
  return { event_type: 'wedding', start, end, guest_count: 80, catering_plan: 'none', ...more }
}
const quoteOf = (shillings: number, more: object = {}) => ({
  items: [{ label: 'Venue hire', amount_cents: kes(shillings) }],
  expires_in_hours: 48,
  ...more,
})

/** Asha asks Meera’s garden for a price, a week ahead. */
async function openEnquiry(more: object = {}) {
  const sandbox = openSandbox()
  const renter = sandbox.appOf('renter')
  const owner = sandbox.appOf('venueHost')
  const { id } = await renter<Enquiry>('POST', `/listings/${GARDEN}/enquiry`, askFor(7, more))
  const path = `/enquiries/${id}`
  return {
    sandbox,
    renter,
    owner,
    path,
    quote: (body: object) => owner('POST', `${path}/quote`, body),
    accept: (body: object = { alcohol_confirmed: false }) =>
      renter<{ booking: { id: string } }>('POST', `${path}/accept`, body),
    read: (as = renter) => as<Enquiry>('GET', path),
  }
}

test('both sides come to terms on another day, which is then kept from everybody else', async () => {
  const { sandbox, renter, path, quote, accept, read } = await openEnquiry()
  sandbox.pass(HOUR_MS)
  await quote(quoteOf(90_000))
  sandbox.pass(HOUR_MS)
  await renter('POST', `${path}/request-changes`, { message: 'Could it be Wednesday?' })
  expect((await read()).changesRequested).toEqual({ message: 'Could it be Wednesday?' })
  sandbox.pass(HOUR_MS)

  const { start, end } = time('15:00', '23:00', { daysLater: 8 })
  await quote(quoteOf(80_000, { start, end }))
  const { price, changesRequested, negotiation } = await read()
  expect(changesRequested).toBeUndefined()
  expect(negotiation.map((entry) => ('state' in entry ? entry.state : entry.type))).toEqual([
    'request',
    'replaced',
    'event',
    'current',
  ])

  const { booking } = await accept()
  const held = sandbox.world.bookings.get(booking.id)!
  expect(held).toMatchObject({
    status: 'pending_payment',
    startDatetime: start,
    baseAmount: kes(80_000),
    totalCharged: price?.totalChargedCents,
  })

  // Whoever wants the whole day finds it taken, and the renter’s own day pass doesn’t end the deal.
  const pass = (day: string) => ({ listing_id: GARDEN, date: day, people: 1 })
  const captain = sandbox.appOf('captain')
  await expect(captain('POST', '/bookings/day-pass/quote', pass('2027-01-20'))).rejects.toThrow()
  await captain('POST', '/bookings/day-pass/quote', pass('2027-01-21'))
  await renter('POST', '/bookings/day-pass', pass('2027-01-21'))
  expect(held.status).toBe('pending_payment')

  await renter('POST', `/payments/bookings/${booking.id}/initiate`, {})
  sandbox.world.prompts.at(-1)!.at = 0
  sandbox.tick()
  expect(await read()).toMatchObject({ status: 'booked', booking: { status: 'confirmed' } })
})

test('whoever comes to their wedding late is let in until its end', async () => {
  const { sandbox, renter, quote, accept } = await openEnquiry()
  await quote(quoteOf(90_000))
  const { booking } = await accept()
  await renter('POST', `/payments/bookings/${booking.id}/initiate`, {})
  sandbox.world.prompts.at(-1)!.at = 0
  sandbox.tick()

  const { latitude: lat, longitude: lng } = sandbox.world.listings.get(GARDEN)!
  sandbox.passUntil(tuesdayAt('22:59', 7))
  await renter('POST', `/checkin/${booking.id}/gps`, { location: { lat, lng } })
  sandbox.passUntil(tuesdayAt('23:30', 7))
  expect(await renter('GET', `/bookings/${booking.id}`)).toMatchObject({
    status: 'completed',
    timer: { status: 'ended' },
  })
})

test('a time that is gone can’t be quoted, but another can', async () => {
  const { sandbox, owner, quote, read } = await openEnquiry()
  const day = { listing_id: GARDEN, date: '2027-01-19', people: 1 }
  await sandbox.book('captain', day, '/bookings/day-pass')
  expect((await read(owner)).availability).toEqual({ requested: 'SLOT_TAKEN' })
  await expect(quote(quoteOf(90_000))).rejects.toThrow('SLOT_TAKEN')
  const { start, end } = time('15:00', '23:00', { daysLater: 9 })
  await quote(quoteOf(90_000, { start, end }))
})

test.each([
  ['nobody answers', 'pending', 24, 'no_reply', /^No quote/, /^Somebody asks/],
  ['nobody accepts', 'quoted', 48, 'quote_expired', /^The quote has run out/, /^The quote has run/],
  ['nobody pays', 'accepted', 12, 'payment_failed', /out unpaid/, /out unpaid/],
] as const)('it closes when %s', async (_, until, hours, closedReason, renterReads, ownerReads) => {
  const { sandbox, path, quote, accept, read } = await openEnquiry()
  if (until !== 'pending') await quote(quoteOf(90_000))
  if (until === 'accepted') await accept()
  sandbox.pass(hours * HOUR_MS - 1)
  expect((await read()).status).toBe(until)
  sandbox.pass(1)
  expect(await read()).toMatchObject({ status: 'expired', closedReason })
  const route = path.replace('enquiries', 'enquiry')
  const told = (text: RegExp) => ({ text: expect.stringMatching(text), route })
  expect(sandbox.toldTo('renter')).toMatchObject(told(renterReads))
  expect(sandbox.toldTo('venueHost')).toMatchObject(told(ownerReads))
})

test('what was let on another site a minute ago can’t be had by accepting a quote', async () => {
  const { sandbox, owner, quote, accept } = await openEnquiry()
  const ownerId = personId('venueHost')
  const terms = { pricePerHour: null, pricePerDay: kes(20_000), openingHours: null }
  const hall = sandbox.addPlace('hall', { category: 'venue_hall', ownerId, ...terms })
  const { exportUrl: url } = await owner<CalendarLinks>('GET', `/listings/${hall}/calendars`)
  await owner('POST', `/listings/${GARDEN}/calendars`, { label: 'The hall beside it', url })
  await quote(quoteOf(90_000))
  const day = { listing_id: hall, date: dayAfter(7), people: 1 }
  await sandbox.book('booker', day, '/bookings/day-pass')
  await expect(accept()).rejects.toThrow('SLOT_BLOCKED')
})

test('alcohol has to be confirmed, and is in the price', async () => {
  const { quote, accept, read } = await openEnquiry({ alcohol_planned: true, guest_count: 201 })
  await quote(quoteOf(100_000))
  expect((await read()).price?.surchargeCents).toBe(kes(3000))
  await expect(accept()).rejects.toThrow('ALCOHOL_CONFIRMATION_REQUIRED')
  await accept({ alcohol_confirmed: true })
})

test('each side does its own part only, and strangers see nothing', async () => {
  const { sandbox, renter, owner, path, quote, read } = await openEnquiry()
  const stranger = sandbox.appOf('captain')
  await expect(stranger('GET', path)).rejects.toThrow('ENQUIRY_NOT_FOUND')
  await expect(renter('POST', `${path}/quote`, quoteOf(1000))).rejects.toThrow('FORBIDDEN')
  await quote(quoteOf(90_000))
  await expect(owner('POST', `${path}/accept`, {})).rejects.toThrow('FORBIDDEN')

  await owner('POST', `${path}/decline`, { reason: 'They never pay' })
  expect(JSON.stringify(await read(owner))).toContain('They never pay')
  expect(JSON.stringify(await read())).not.toContain('They never pay')
  await expect(quote(quoteOf(90_000))).rejects.toThrow('ENQUIRY_CLOSED')
})

test.each([
  ['NOT_A_VENUE', {}, listingId('mpaka-five')],
  ['EVENT_TOO_SOON', askFor(0), GARDEN],
  ['INVALID_EVENT_TYPE', askFor(7, { event_type: 'scenic' }), GARDEN],
  ['INVALID_BUDGET', askFor(7, { budget_min_cents: 200, budget_max_cents: 100 }), GARDEN],
  ['ENQUIRY_EXISTS', askFor(8), GARDEN],
])('refuses with %s', async (code, body, place) => {
  const { renter } = await openEnquiry()
  await expect(renter('POST', `/listings/${place}/enquiry`, body)).rejects.toThrow(code)
})

test('a flight needs a route and a seat for everybody', async () => {
  const sandbox = openSandbox(tuesdayAt('10:00'))
  const place = sandbox.addPlace('plane', {
    category: 'aircraft_plane',
    capacity: 5,
    ownerId: personId('pilot'),
  })
  const ask = (more: object) =>
    sandbox.appOf('renter')<{ id: string }>('POST', `/listings/${place}/enquiry`, {
      ...askFor(7, { event_type: 'scenic', guest_count: 5 }),
      ...more,
    })
  await expect(ask({})).rejects.toThrow('ROUTE_REQUIRED')
  await expect(ask({ route_from: 'Wilson', guest_count: 6 })).rejects.toThrow('TOO_MANY')
  const { id } = await ask({ route_from: 'Wilson' })
  expect(await sandbox.appOf('pilot')('GET', `/enquiries/${id}`)).toMatchObject({
    routeFrom: 'Wilson',
    routeTo: 'Wilson',
    isOwner: true,
  })
})

test('whoever leaves ZUVO keeps nobody waiting for an answer', async () => {
  const { sandbox, renter, owner, path, read } = await openEnquiry()
  const juma = sandbox.appOf('striker')
  const asked = await juma<Enquiry>('POST', `/listings/${GARDEN}/enquiry`, askFor(9))
  const leave = (app: typeof renter) =>
    app('POST', '/users/me/delete', { confirm: 'DELETE', password: PASSWORD })
  const latestOf = async (app: typeof renter) =>
    (await app<Inbox>('GET', '/notifications')).items[0]

  await leave(juma)
  expect(await owner('GET', `/enquiries/${asked.id}`)).toMatchObject({
    status: 'withdrawn',
    renterProfile: { name: 'Deleted user' },
  })
  expect(await latestOf(owner)).toMatchObject({ title: 'An enquiry was withdrawn' })

  await leave(owner)
  expect(await read()).toMatchObject({ status: 'expired', closedReason: 'owner_left' })
  await expect(renter('POST', `${path}/withdraw`)).rejects.toThrow('ENQUIRY_CLOSED')
  expect(await latestOf(renter)).toMatchObject({ data: { route: `/enquiry/${path.slice(11)}` } })
})
