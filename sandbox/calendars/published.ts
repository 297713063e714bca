import { createHmac } from 'node:crypto'

import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS, isStayCategory } from '@/rules'

import { kept } from '../kept'
import type { StoredListing } from '../listings/records'
import { takenOf, type Taken } from '../listings/taken'
import type { World } from '../world'
import { writeCalendar, type CalendarEvent } from './ical'
import { outsideTimes } from './outside'

/* Calendars that have an address on this server. No other is ever read. */

const TOMORROW_AT_20 = 44 * 60

export const EXAMPLE_PATH = '/sandbox/calendars/example.ics'
export const GOOGLE_PATH = '/sandbox/calendars/google.ics'

/** Whoever knows the address reads the calendar, so it can't be guessed. */
const keyOf = ({ id }: StoredListing) =>
  createHmac('sha256', 'calendar').update(id).digest('hex').slice(0, 24)

export const pathOf = (listing: StoredListing) => `/calendars/${listing.id}/${keyOf(listing)}.ics`

/** The day on which the others begin, which stays the same as long as the world does. */
const firstDay = kept((world) => eatDateOf(world.now()))

/** Somebody has booked tomorrow’s evening from eight to ten on another site. */
function exampleEvents(world: World): CalendarEvent[] {
  const start = eatDateAt(firstDay(world), TOMORROW_AT_20)
  return [{ id: 'example', title: 'Reserved', start, end: start + 2 * HOUR_MS }]
}

/** Lunch with somebody, on each of the next three days. */
const googleEvents = (world: World): CalendarEvent[] =>
  [1, 2, 3].map((day) => {
    const start = eatDateAt(firstDay(world), 12 * 60) + day * DAY_MS
    return { id: `lunch-${day}`, title: 'Lunch', start, end: start + HOUR_MS }
  })

/** The bookings of a place and what its host blocks, but nothing that was read elsewhere. */
function eventsAt(world: World, listing: StoredListing): CalendarEvent[] {
  const outside = outsideTimes(listing).map(({ id }) => id)
  return takenOf(world, listing, outside).flatMap((taken) => eventOf(world, listing, taken) ?? [])
}

function eventOf(
  world: World,
  { category }: StoredListing,
  { id, start, end, isBlocked, reason }: Taken,
): CalendarEvent | null {
  const booking = world.bookings.get(id)
  // It may be gone in a quarter of an hour, but stand in the other calendar for half a day.
  if (booking?.status === 'pending_payment') return null
  const title = isBlocked
    ? ['Blocked', reason].filter(Boolean).join(': ')
    : `ZUVO booking ${booking?.bookingRef ?? ''}`.trim()
  // Other sites let homes by the night, from the day of the check-in to that of the check-out.
  return isStayCategory(category) && !isBlocked
    ? { id, title, firstDay: eatDateOf(start), until: eatDateOf(end) }
    : { id, title, start, end }
}

/** The text of the calendar at an address of this server; null where there is none. */
export function calendarAt(world: World, path: string): string | null {
  const write = (name: string, events: CalendarEvent[]) =>
    writeCalendar({ name, events, now: world.now() })
  if (path === EXAMPLE_PATH) return write('Another booking site', exampleEvents(world))
  if (path === GOOGLE_PATH) return write('Google Calendar', googleEvents(world))
  const listing = world.listings.get(path.split('/')[2] ?? '')
  return listing && path === pathOf(listing) ? write(listing.title, eventsAt(world, listing)) : null
}
