/*
 * Tests calendars in both directions: what is read from other sites blocks time here, and what is
 * booked here is written for others. Most tests go through the sandbox's own requests, with feeds
 * that the sandbox serves itself, and move its clock to make the next reading due. The last one
 * calls the reader and the writer directly with text. Dates count from the sandbox's Tuesday, 12
 * January 2027.
 */
import type { CalendarLinks, GoogleCalendarState } from '@/core/api/records/calendar'
import type { BookedWindow } from '@/core/api/records/listing'
import { MINUTE_MS } from '@/rules'

import { listingId } from '../listings/place'
import { dayAfter, openSandbox, PITCH, time, tuesdayAt } from '../testClient'
import { readCalendar, writeCalendar } from './ical'

const HERE = 'http://sandbox'
const EXAMPLE = `${HERE}/sandbox/calendars/example.ics`
const FLAT = listingId('riverside-flat')
const COTTAGE = listingId('karen-cottage')

const iso = (clock: string, daysLater: number) =>
  new Date(tuesdayAt(clock, daysLater)).toISOString()

/**
 * Adds calendar helpers to a new sandbox. They act as the owner for the pitch and as the stay host
 * for other places, since only those who run a place may see or link its calendars.
 */
function openCalendars() {
  const sandbox = openSandbox()
  const link = (url: string, place = PITCH) =>
    sandbox.appOf(place === PITCH ? 'owner' : 'stayHost')<CalendarLinks>(
      'POST',
      `/listings/${place}/calendars`,
      { label: 'Airbnb', url },
    )
  const feedOf = async (place: string) => {
    const app = sandbox.appOf(place === PITCH ? 'owner' : 'stayHost')
    return (await app<CalendarLinks>('GET', `/listings/${place}/calendars`)).exportUrl
  }
  const textAt = async (url: string) => (await sandbox.fetch(new Request(url))).text()
  // The window runs over nine days from Tuesday 10:00, wide enough for the later bookings and busy
  // times of these tests.
  const busyAt = (place: string) =>
    sandbox.appOf('renter')<BookedWindow[]>(
      'GET',
      `/listings/${place}/booked?from=${iso('10:00', 0)}&to=${iso('10:00', 9)}`,
    )
  return { ...sandbox, link, feedOf, textAt, busyAt }
}

test('what is booked on another site can’t be booked here', async () => {
  const { link, appOf } = openCalendars()
  const quote = () =>
    appOf('renter')('POST', '/bookings/quote', time('21:00', '22:00', { daysLater: 1 }))
  // Has to succeed first, or the refusal below would prove nothing about the link.
  await quote()
  // Linking reads the calendar at once: syncedAt is still the 10:00 at which the sandbox opens.
  expect(await link(EXAMPLE)).toMatchObject({
    calendars: [{ label: 'Airbnb', events: 1, error: null, syncedAt: iso('10:00', 0) }],
    shared: false,
  })
  await expect(quote()).rejects.toThrow('SLOT_BLOCKED')
})

test('the calendar of a home has its nights; others read it every quarter of an hour', async () => {
  const { book, feedOf, textAt, link, busyAt, pass, appOf } = openCalendars()
  // One place of the sandbox reads the feed of another, so a single test covers both writing and
  // reading.
  await link(await feedOf(FLAT), COTTAGE)
  const nights = { listing_id: FLAT, check_in: dayAfter(2), check_out: dayAfter(4), guests: 2 }
  const { id, bookingRef } = await book('renter', nights, '/bookings/stays')
  const text = await textAt(await feedOf(FLAT))
  // Check-in two days after the 12th is the 14th. DTEND is the day of check-out, the 16th, which
  // no longer belongs to the event, so the nights are the 14th and 15th.
  expect(text).toContain('DTSTART;VALUE=DATE:20270114\r\nDTEND;VALUE=DATE:20270116')
  expect(text).toContain(bookingRef)
  // Taken after the booking but before the next reading is due, so the booking must be missing
  // from it.
  const before = await busyAt(COTTAGE)

  pass(15 * MINUTE_MS)
  // Whoever leaves on the day of the check-in, or comes on that of the check-out, isn't in the way.
  const [added] = (await busyAt(COTTAGE)).filter(
    ({ start }) => !before.some((known) => known.start === start),
  )
  // The feed has only dates; the cottage turns them into 14:00 on the first day and 10:00 on the
  // last.
  expect(added).toEqual({ start: iso('14:00', 2), end: iso('10:00', 4), full: true })
  // What was read elsewhere isn't told to others as time of this place.
  expect(await textAt(await feedOf(COTTAGE))).not.toContain('20270114')

  // A cancelled booking leaves the feed, and the next reading takes its time away again.
  await appOf('renter')('POST', `/bookings/${id}/cancel`, {})
  pass(15 * MINUTE_MS)
  expect(await busyAt(COTTAGE)).toEqual(before)
})

test('a calendar that can’t be read for a while keeps its time blocked, and says why', async () => {
  const { world, link, appOf } = openCalendars()
  await link(EXAMPLE)
  // Set after a successful link, so that there is an earlier reading to fall back on: the count
  // stays 1 next to the error.
  world.controls.calendarsDown = true
  const { calendars } = await appOf('owner')<CalendarLinks>(
    'POST',
    `/listings/${PITCH}/calendars/sync`,
  )
  expect(calendars).toMatchObject([{ events: 1, error: expect.any(String) }])
  const wanted = time('21:00', '22:00', { daysLater: 1 })
  await expect(appOf('renter')('POST', '/bookings/quote', wanted)).rejects.toThrow('SLOT_BLOCKED')
})

test.each([
  ['no address', 'my calendar', 'INVALID_ICAL_URL'],
  ['an open line', 'http://example.com/a.ics', 'INVALID_ICAL_URL'],
  ['an address elsewhere', 'webcal://example.com/a.ics', 'CALENDAR_UNREADABLE'],
  ['one that is linked', EXAMPLE, 'CALENDAR_ALREADY_LINKED'],
])('%s isn’t linked', async (_, url, code) => {
  const { link, feedOf } = openCalendars()
  // The last row needs this link to clash with. The webcal address passes the check of its form
  // and fails only when it is read.
  await link(EXAMPLE)
  await expect(link(url)).rejects.toThrow(code)
  // Its own bookings would block themselves.
  await expect(link(await feedOf(PITCH))).rejects.toThrow('CALENDAR_ALREADY_LINKED')
})

test('only those who run a place see its calendars; the address of its own can’t be guessed', async () => {
  const { appOf, fetch } = openCalendars()
  const path = `/listings/${PITCH}/calendars`
  await expect(appOf('renter')('GET', path)).rejects.toThrow('OWNER_ONLY')
  const guessed = await fetch(new Request(`${HERE}/calendars/${PITCH}/${'0'.repeat(24)}.ics`))
  expect(guessed.status).toBe(404)
})

test('Google tells when its owner is busy, once they allow it', async () => {
  const { appOf, fetch, busyAt } = openCalendars()
  const owner = appOf('owner')
  const google = `/listings/${PITCH}/google-calendar`
  const { url } = await owner<{ url: string }>('POST', `${google}/connect`)
  // Connecting just gives an address; nothing is connected until the owner consents there.
  expect(await owner<GoogleCalendarState>('GET', google)).toEqual({
    available: true,
    connected: null,
  })
  // Stands for the owner pressing the button on the consent page.
  await fetch(new Request(url, { method: 'POST' }))
  expect(await owner<GoogleCalendarState>('GET', google)).toMatchObject({ connected: { busy: 3 } })
  // One of the three busy times, used to see that they reach the place and go away with the
  // connection.
  const lunch = { start: iso('12:00', 1), end: iso('13:00', 1), full: true }
  expect(await busyAt(PITCH)).toContainEqual(lunch)
  await owner('DELETE', google)
  expect(await busyAt(PITCH)).not.toContainEqual(lunch)
})

test('calendars of others are read as they are written', () => {
  // Holds each sign that needs a backslash in front, a letter of more than one byte, and enough
  // text to be folded.
  const title = 'Wanjirũ; pitch, lights \\ and a name that goes on far beyond the end of its line'
  const events = [
    { id: 'a', title, start: tuesdayAt('18:00'), end: tuesdayAt('20:00') },
    { id: 'b', title: 'Away', firstDay: dayAfter(1), until: dayAfter(3) },
  ]
  const text = writeCalendar({ name: 'Mine', events, now: tuesdayAt('10:00') })
  // The limit counts bytes, not characters: ũ takes two in UTF-8, so a count of characters could
  // let a line grow too long.
  expect(text.split('\r\n').every((line) => Buffer.byteLength(line) <= 75)).toBe(true)
  const summary =
    'SUMMARY:Wanjirũ\\; pitch\\, lights \\\\ and a name that goes on far beyond the end of its line'
  // A folded line goes on after a line break and a space; taking those out gives the whole title
  // back.
  expect(text.replaceAll('\r\n ', '')).toContain(summary)
  expect(readCalendar(text)).toMatchObject([
    { start: tuesdayAt('18:00'), end: tuesdayAt('20:00') },
    { firstDay: dayAfter(1), until: dayAfter(3) },
  ])

  // Joined with a bare line feed, so the reader has to accept that as well as the writer's CRLF.
  const calendar = (...lines: string[]) =>
    readCalendar(
      ['BEGIN:VCALENDAR', 'BEGIN:VEVENT', ...lines, 'END:VEVENT', 'END:VCALENDAR'].join('\n'),
    )
  // Nairobi is three hours ahead of UTC, so 17:00Z is 20:00 there, and the two notations make one
  // event from 18:00 to 20:00.
  const local = ['DTSTART;TZID=Africa/Nairobi:20270112T180000', 'DTEND:20270112T170000Z']
  expect(calendar(...local)).toMatchObject([{ start: tuesdayAt('18:00'), end: tuesdayAt('20:00') }])
  // A transparent event doesn't make its owner busy, so it takes no time.
  expect(calendar(...local, 'TRANSP:TRANSPARENT')).toEqual([])
  // A date without an end lasts one day: it begins on the 12th and runs until the 13th.
  expect(calendar('DTSTART;VALUE=DATE:20270112')).toMatchObject([{ until: dayAfter(1) }])
  // Null says that the text is no calendar at all, unlike the empty list of one that blocks
  // nothing.
  expect(readCalendar('<html>Sign in</html>')).toBeNull()
})
