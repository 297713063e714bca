import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/rules'

/** A share in basis points: "5%", "1.5%". */
export const percentOf = (bps: number) => `${bps / 100}%`

/** What a price is changed by: "+25%", "−12.5%". */
export const pctLabel = (bps: number) => `${bps > 0 ? '+' : '−'}${Math.abs(bps) / 100}%`

/** "1 night", "2 nights", and "1.5 hrs" but "0.5 hr". */
export const countOf = (count: number, unit: string) =>
  `${count} ${unit}${count > 1 || count === 0 ? 's' : ''}`

/** A time that a rule allows: "15 minutes", "48 hours", "7 days". */
export const inMinutes = (ms: number) => countOf(ms / MINUTE_MS, 'minute')
export const inHours = (ms: number) => countOf(ms / HOUR_MS, 'hour')
/** The same where one is no figure: "within an hour of the start". */
export const anHour = (ms: number) => (ms === HOUR_MS ? 'an hour' : inHours(ms))
export const inDays = (ms: number) => countOf(ms / DAY_MS, 'day')
/** "24 h", where there is little room. */
export const shortHours = (ms: number) => `${ms / HOUR_MS} h`

/** "850 m", "1.2 km". */
export function formatDistance(metres: number): string {
  if (metres < 1000) return `${Math.round(metres)} m`
  return `${(Math.round(metres / 100) / 10).toFixed(1)} km`
}
