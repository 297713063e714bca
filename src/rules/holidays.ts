import { addDays, midnightOf, nairobi, type DateText } from './internal/calendar'

/** One-off holidays that the government announces, such as an election day: date to name. */
export const GAZETTED_HOLIDAYS: Readonly<Record<DateText, string>> = {}

const SUNDAY = 6

/** Easter of the western churches, by the Meeus/Jones/Butcher method: "2025-04-20" for 2025. */
export function easterSunday(year: number): DateText {
  const quotient = (a: number, b: number) => Math.floor(a / b)
  const century = quotient(year, 100)
  const yearOfCentury = year % 100
  const moonCycle = year % 19
  const moonDrift = quotient(century - quotient(century + 8, 25) + 1, 3)
  const fullMoon = (19 * moonCycle + century - quotient(century, 4) - moonDrift + 15) % 30
  const daysToSunday =
    (32 + 2 * (century % 4) + 2 * quotient(yearOfCentury, 4) - fullMoon - (yearOfCentury % 4)) % 7
  const late = quotient(moonCycle + 11 * fullMoon + 22 * daysToSunday, 451)
  const monthAndDay = fullMoon + daysToSunday - 7 * late + 114
  return dateText(year, quotient(monthAndDay, 31), (monthAndDay % 31) + 1)
}

const holidaysByYear = new Map<number, ReadonlyMap<DateText, string>>()

/** Every public holiday of a year, date to name. One on a Sunday is also kept on a free day after. */
export function kenyaPublicHolidays(year: number): ReadonlyMap<DateText, string> {
  const known = holidaysByYear.get(year)
  if (known) return known

  const listed = listedHolidays(year)
  const holidays = new Map(listed)
  for (const [date, name] of listed) {
    if (nairobi(midnightOf(date)).weekday !== SUNDAY) continue
    let observed = addDays(date, 1)
    while (holidays.has(observed)) observed = addDays(observed, 1)
    holidays.set(observed, `${name} (observed)`)
  }
  holidaysByYear.set(year, holidays)
  return holidays
}

/** The holiday's name, or null on an ordinary day. */
export function kenyaHoliday(date: DateText): string | null {
  if (!/^\d{4}-/.test(date)) return null
  return kenyaPublicHolidays(Number(date.slice(0, 4))).get(date) ?? null
}

/** In the order in which they claim a free weekday when several fall on a Sunday. */
function listedHolidays(year: number): [DateText, string][] {
  const easter = easterSunday(year)
  return [
    [dateText(year, 1, 1), 'New Year’s Day'],
    [dateText(year, 5, 1), 'Labour Day'],
    [dateText(year, 6, 1), 'Madaraka Day'],
    [dateText(year, 10, 10), 'Mazingira Day'],
    [dateText(year, 10, 20), 'Mashujaa Day'],
    [dateText(year, 12, 12), 'Jamhuri Day'],
    [dateText(year, 12, 25), 'Christmas Day'],
    [dateText(year, 12, 26), 'Boxing Day'],
    [addDays(easter, -2), 'Good Friday'],
    [addDays(easter, 1), 'Easter Monday'],
    ...Object.entries(GAZETTED_HOLIDAYS).filter(([date]) => date.startsWith(`${year}-`)),
  ]
}

const dateText = (year: number, month: number, day: number): DateText =>
  [
    String(year).padStart(4, '0'),
    String(month).padStart(2, '0'),
    String(day).padStart(2, '0'),
  ].join('-')
