/** What owners may set up for their places, and how much of it. */
import { kes } from './money'
import { MINUTE_MS } from './time'

/** Of an hour, a day, a month or a service. */
export const LISTING_MIN_PRICE_CENTS = kes(100)

/** Characters, the fewest and the most. */
export const LISTING_TITLE_LENGTH = [5, 100] as const
export const LISTING_DESCRIPTION_LENGTH = [20, 2000] as const

/** Places that several renters book at the same time, and seats of an aircraft. */
export const LISTING_MAX_PLACES = 5000
export const AIRCRAFT_MAX_SEATS = 50

/** People who run places for one owner. */
export const MAX_MANAGERS = 50
/** People who check others in, for each place. */
export const MAX_ATTENDANTS = 10
/** Characters */
export const ATTENDANT_NAME_MAX = 60

/** Calendars of other platforms that one place follows. */
export const MAX_LINKED_CALENDARS = 5
export const CALENDAR_READ_EVERY_MS = 15 * MINUTE_MS
