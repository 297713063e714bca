import {
  CALENDAR_READ_EVERY_MS,
  eatDateAt,
  isStayCategory,
  MAX_LINKED_CALENDARS,
  STAY_CHECK_IN_DEFAULT,
  STAY_CHECK_OUT_DEFAULT,
  stayWindow,
} from '@/rules'

import { newId } from '../ids'
import type { ReadCalendar, StoredListing } from '../listings/records'
import { refuse } from '../refusal'
import type { World } from '../world'
import { readCalendar, type BusyTime } from './ical'
import { calendarAt, pathOf } from './published'

/** From a whole day on, a home is busy from check-in, and free after the check-out of the last. */
function timeOf({ category, stay }: StoredListing, time: BusyTime) {
  if ('start' in time) return time
  const { firstDay, until } = time
  if (!isStayCategory(category)) return { start: eatDateAt(firstDay, 0), end: eatDateAt(until, 0) }
  const { checkInMin = STAY_CHECK_IN_DEFAULT, checkOutMin = STAY_CHECK_OUT_DEFAULT } = stay ?? {}
  const { start, end } = stayWindow(firstDay, until, checkInMin, checkOutMin)
  return { start: start.getTime(), end: end.getTime() }
}

/** Reads a calendar again. One that can't be read keeps blocking what it last did. */
export function read<Calendar extends ReadCalendar>(
  world: World,
  listing: StoredListing,
  calendar: Calendar,
): Calendar {
  const now = world.now()
  const text = world.controls.calendarsDown
    ? null
    : calendarAt(world, new URL(calendar.url).pathname)
  const times = text === null ? null : readCalendar(text)
  if (!times) return { ...calendar, triedAt: now, error: 'The calendar doesn’t answer.' }
  const busy = times.map((time) => timeOf(listing, time)).filter(({ end }) => end > now)
  return { ...calendar, busy, readAt: now, triedAt: now, error: null }
}

export function readAll(world: World, listing: StoredListing) {
  const { inside } = listing
  inside.calendars = inside.calendars.map((calendar) => read(world, listing, calendar))
  if (inside.google) inside.google = read(world, listing, inside.google)
}

/** Reads those whose time has come. */
export function readDue(world: World) {
  const last = world.now() - CALENDAR_READ_EVERY_MS
  for (const listing of world.listings.values()) {
    const { calendars, google } = listing.inside
    const isDue = ({ triedAt }: ReadCalendar) => triedAt <= last
    if (calendars.some(isDue) || (google && isDue(google))) readAll(world, listing)
  }
}

/** Only calendars of this server are known to be safe over http. */
function addressIn(world: World, url: string): URL {
  const text = url.replace(/^webcal:/i, 'https:')
  const address = URL.canParse(text) ? new URL(text) : refuse(400, 'INVALID_ICAL_URL')
  const isSafe = address.protocol === 'https:' || calendarAt(world, address.pathname) !== null
  return isSafe ? address : refuse(400, 'INVALID_ICAL_URL')
}

type NewLink = Pick<ReadCalendar, 'label' | 'url'> & {
  /** The one whose place it takes. */
  insteadOf?: string | null
}

/** The calendar at an address, read for the first time. One that can't be read isn't linked. */
export function link(
  world: World,
  listing: StoredListing,
  { label, url, insteadOf }: NewLink,
): ReadCalendar {
  const calendars = listing.inside.calendars.filter(({ id }) => id !== insteadOf)
  const { href, pathname } = addressIn(world, url)
  // With its own one, a place would block the time of its bookings for good.
  const known = [pathOf(listing), ...calendars.map((calendar) => new URL(calendar.url).pathname)]
  if (known.includes(pathname)) refuse(409, 'CALENDAR_ALREADY_LINKED')
  if (calendars.length >= MAX_LINKED_CALENDARS) refuse(409, 'TOO_MANY_CALENDARS')
  const unread = { id: newId(), label, url: href, busy: [], triedAt: 0 }
  const calendar = read(world, listing, { ...unread, readAt: null, error: null })
  if (calendar.error) refuse(400, 'CALENDAR_UNREADABLE')
  listing.inside.calendars = [...calendars, calendar]
  return calendar
}
