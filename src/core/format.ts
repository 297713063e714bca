import { serverNow } from '@/core/api/serverClock'
import {
  clockOf,
  DAY_MS,
  eatDateAt,
  formatKes,
  groupOf,
  HOUR_MS,
  isAircraftCategory,
  isServiceCategory,
  isStayCategory,
  MINUTE_MS,
  minuteLabel,
  tabOf,
  type DateText,
  type ListingCategory,
} from '@/rules'

export { clockOf, formatKes }

export type Instant = string | number | Date

/** Kenya keeps UTC+3 all year, so the phone needs no time-zone data, which it may lack. */
const NAIROBI_OFFSET_MS = 3 * HOUR_MS

/** By number, counted from Sunday (0) as activities and leagues do. */
export const DAY_SHORT = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const
export const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ')
const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sept Oct Nov Dec'.split(' ')

/** Keeps what belongs together on one line: "+254 7** *** 678", "ZV-2027-0000012". */
export const unbroken = (text: string) =>
  text.replaceAll(' ', '\u00a0').replaceAll(/[-–]/g, '$&\u2060')

const COUNTED =
  'people|(?:guest|night|day|week|month|year|hour|minute|visit|player|passenger|member|contributor|booking|team|spot)s?|activit(?:y|ies)|together'

/**
 * "KES 40,000", "24 h", "1 h 30 min", "2 guests", "Mon, 3 Feb 14:00", "10 – 31", "incl. fees",
 * "M-Pesa", "5-a-side", "⭐ Trusted", and what stands before a sign.
 */
const TIES = new RegExp(
  [
    '(?<=KES|incl\\.) ',
    ' (?=[→✓✅·×›])|(?<=[×⭐]) ',
    `(?<=\\d) (?=(?:h|hrs?|min|km|m|${COUNTED}|${MONTHS.join('|')})\\b)`,
    '(?<=\\d h) (?=\\d+ min)',
    `(?<=\\b(?:${DAY_SHORT.join('|')}),) (?=\\d)`,
    `(?<=\\d (?:${MONTHS.join('|')}),?) (?=\\d\\d:|\\d{4}\\b)`,
    '(?<=\\d(?:am|pm)?) ?– ?(?=\\d)',
    '(?<=M)-(?=Pesa)|-a-(?=side)',
  ].join('|'),
  'g',
)

/** Lets a text wrap, but not within what is read in one. `Prose` does it by itself. */
export const withWholeAmounts = (text: string) => text.replaceAll(TIES, (tie) => unbroken(tie))

/**
 * Prices for a column so narrow that one may not fit with large letters. Each has a line of its own,
 * which breaks before the unit if it must, and never within a figure or a word: "KES 4,050/da".
 */
export const inNarrowLines = (prices: string) =>
  prices.replaceAll(' · ', '\n').replaceAll('/', '\u200b/')

/** What there is to say, on one line: "Hike · 6h". */
export const joined = (...parts: (string | number | false | null | undefined)[]) =>
  parts.filter(Boolean).join(' · ')

/** A date whose UTC fields read what a clock in Nairobi shows. */
export const inNairobi = (at: Instant) => new Date(new Date(at).getTime() + NAIROBI_OFFSET_MS)

const dayOfMonth = (date: Date) => `${date.getUTCDate()} ${MONTHS[date.getUTCMonth()]}`

/** "3 Feb", in Nairobi. */
export const shortDate = (at: Instant) => dayOfMonth(inNairobi(at))

/** "Mon, 3 Feb", in Nairobi. */
export function formatDate(at: Instant): string {
  const date = inNairobi(at)
  return `${DAY_SHORT[date.getUTCDay()]}, ${dayOfMonth(date)}`
}

/** "Monday", in Nairobi. */
export const weekdayOf = (at: Instant) => WEEKDAYS[inNairobi(at).getUTCDay()] ?? ''

/** "Monday, 3 Feb", in Nairobi. */
export const longDate = (at: Instant) => `${weekdayOf(at)}, ${dayOfMonth(inNairobi(at))}`

/** "Feb 2027", in Nairobi. */
export function monthText(at: Instant): string {
  const date = inNairobi(at)
  return `${MONTHS[date.getUTCMonth()]} ${date.getUTCFullYear()}`
}

/** "05", for clocks and dates. */
export const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "09:05", in Nairobi. */
export function formatTime(at: Instant): string {
  const date = inNairobi(at)
  return `${twoDigits(date.getUTCHours())}:${twoDigits(date.getUTCMinutes())}`
}

/** "Mon, 3 Feb · 09:05", in Nairobi. */
export const whenText = (at: Instant) => `${formatDate(at)} · ${formatTime(at)}`

/** "Mon, 3 Feb, 09:05": within a sentence. */
export const dateAndTime = (at: Instant) => `${formatDate(at)}, ${formatTime(at)}`

/** "19:00", or "Sun, 3 Jan 19:00" of what began on another day. */
export function endText(start: Instant, end: Instant): string {
  const day = formatDate(end)
  return day === formatDate(start) ? formatTime(end) : `${day} ${formatTime(end)}`
}

/** "18:00 – 19:00", or "09:00 – Sun, 3 Jan 09:00". */
export const hoursText = (start: Instant, end: Instant) =>
  `${formatTime(start)} – ${endText(start, end)}`

/** "Sat, 2 Jan · 18:00 – 19:00", or "Sat, 2 Jan · 09:00 – Sun, 3 Jan 09:00". */
export const rangeText = (start: Instant, end: Instant) =>
  `${formatDate(start)} · ${hoursText(start, end)}`

/** "Mon, 3 Feb" of a date in Nairobi, "2027-02-03". */
export const dayLabel = (date: DateText) => formatDate(`${date}T12:00:00+03:00`)

/** A minute of the day: "9:00", "18:30". */
export const timeOfDay = (minutes: number) =>
  `${Math.floor(minutes / 60)}:${twoDigits(minutes % 60)}`

/** Where a day's opening or a price ends or begins: "6pm", "7:30am", "midnight" at the end of it. */
export const shortClock = (minutes: number) =>
  minutes === 1440 ? 'midnight' : minuteLabel(minutes)

/** A share in basis points: "5%", "1.5%". */
export const percentOf = (bps: number) => `${bps / 100}%`

/** What a price is changed by: "+25%", "−12.5%". */
export const pctLabel = (bps: number) => `${bps > 0 ? '+' : '−'}${Math.abs(bps) / 100}%`

/** "1 night", "2 nights", and "1.5 hrs" but "0.5 hr". */
export const countOf = (count: number, unit: string) =>
  `${count} ${unit}${count > 1 || count === 0 ? 's' : ''}`

/** "Asha’s", but "Mpaka Rovers’". */
export const possessive = (name: string) => `${name}${name.endsWith('s') ? '’' : '’s'}`

/** A time that a rule allows: "15 minutes", "48 hours", "7 days". */
export const inMinutes = (ms: number) => countOf(ms / MINUTE_MS, 'minute')
export const inHours = (ms: number) => countOf(ms / HOUR_MS, 'hour')
/** The same where one is no figure: "within an hour of the start". */
export const anHour = (ms: number) => (ms === HOUR_MS ? 'an hour' : inHours(ms))
export const inDays = (ms: number) => countOf(ms / DAY_MS, 'day')
/** "24 h", where there is little room. */
export const shortHours = (ms: number) => `${ms / HOUR_MS} h`

/** How long ago: "now", "5m", "3h", "6d", then the date. */
export function timeAgo(at: Instant, now: Instant = serverNow()): string {
  const seconds = Math.round((new Date(now).getTime() - new Date(at).getTime()) / 1000)
  const minutes = Math.floor(seconds / 60)
  const hours = Math.floor(minutes / 60)
  const days = Math.floor(hours / 24)
  if (minutes < 1) return 'now'
  if (hours < 1) return `${minutes}m`
  if (days < 1) return `${hours}h`
  return days < 7 ? `${days}d` : formatDate(at)
}

/** The moment at which it is `hour` o’clock in Nairobi, so many days after today there. */
export function eatSlot(dayOffset: number, hour: number, now: Instant = serverNow()): Date {
  const midnight = inNairobi(now).setUTCHours(0, 0, 0, 0) - NAIROBI_OFFSET_MS
  return new Date(midnight + (dayOffset * 24 + hour) * HOUR_MS)
}

/** This hour of a date in Nairobi. */
export const momentOf = (date: DateText, hour: number) => new Date(eatDateAt(date, hour * 60))

/** "850 m", "1.2 km". */
export function formatDistance(metres: number): string {
  if (metres < 1000) return `${Math.round(metres)} m`
  return `${(Math.round(metres / 100) / 10).toFixed(1)} km`
}

/** A price for a map pin or a chip, without its currency: "450", "1.5K", "12K". */
export function compactKes(cents?: number | null): string {
  if (!cents) return ''
  const shillings = Math.round(cents / 100)
  if (shillings < 1000) return String(shillings)
  const thousands = shillings / 1000
  return `${thousands < 10 ? Math.round(shillings / 100) / 10 : Math.round(thousands)}K`
}

/** "1500", "1,500", "1 500.00" */
const WHOLE_NUMBER = /^(\d+|\d{1,3}(?:[,\s]\d{3})+)(?:\.0{0,2})?$/

/**
 * What somebody typed as a whole number. Null for nothing typed, undefined for all that isn't one:
 * "12,50" could mean 12 or 1,250, so nothing may be sent.
 */
export function readWholeNumber(text: string): number | null | undefined {
  if (text.trim() === '') return null
  const digits = WHOLE_NUMBER.exec(text.trim())?.[1]
  return digits === undefined ? undefined : Number(digits.replace(/\D/g, ''))
}

/** The same for an amount in shillings, in cents: also as M-Pesa writes it, "Ksh1,500.00". */
export function readAmount(text: string): number | null | undefined {
  const shillings = readWholeNumber(text.replace(/^\s*(KES|KSH\.?)(?=\s*\d)/i, ''))
  const cents = shillings && shillings * 100
  return Number.isSafeInteger(cents ?? 0) ? cents : undefined
}

/** An amount as a form starts with it: "1500", or nothing. */
export const amountText = (cents?: number | null) =>
  cents == null ? '' : String(Math.round(cents / 100))

/** The Explore tab that shows this category. */
export const categoryKey = (category: ListingCategory) => tabOf(groupOf(category))

/** Lists of listings come in snake case, a single listing in camel case; all in cents. */
type PricedListing = {
  category: ListingCategory
  price_per_day?: number | null
  pricePerDay?: number | null
  price_per_hour?: number | null
  pricePerHour?: number | null
}

/** The owner’s price in one line: "KES 2,500/hr · KES 15,000/day". */
export function priceLabel(listing: PricedListing): string {
  const { category } = listing
  const perDay = listing.price_per_day ?? listing.pricePerDay
  const perHour = listing.price_per_hour ?? listing.pricePerHour

  if (isServiceCategory(category)) return 'Menu prices'
  if (isAircraftCategory(category)) {
    return perHour ? `from ${formatKes(perHour)}/flight hr` : 'Quote on request'
  }
  const day = perDay ? `${formatKes(perDay)}/${isStayCategory(category) ? 'night' : 'day'}` : ''
  const hour = perHour ? `${formatKes(perHour)}/hr` : ''
  return joined(hour, day)
}

/** "asha" is "A". */
export const initialOf = (name: string) => [...name.trim()][0]?.toUpperCase() ?? ''

/** "asha wanjiru kamau" is "AW". */
export const initialsOf = (name: string) =>
  name.trim().split(/\s+/).slice(0, 2).map(initialOf).join('')

/** "Asha Wanjiru Kamau" is Asha; nobody's name is "". */
export const firstNameOf = (name: string | null | undefined) =>
  (name ?? '').trim().split(/\s+/)[0] ?? ''

/** "event" is "Event". */
export const capitalised = (word: string) => word.charAt(0).toUpperCase() + word.slice(1)

/** "9:05", and "72:00" for more than an hour. */
export function countdown(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`
}
