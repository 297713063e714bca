import { DAY_SHORT, MONTHS } from './dates'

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
