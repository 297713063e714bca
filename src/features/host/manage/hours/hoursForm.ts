import type { ManagedListing } from '@/core/api/records/listing'
import { dayLabel, shortClock } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import {
  DOW_LABEL,
  isDayPassCategory,
  isEnquiryCategory,
  isStayCategory,
  NIGHT_PRICED_AT_MIN,
  type OpeningHours,
  type PriceRule,
  validateOpeningHours,
  validatePriceRules,
  type Weekday,
} from '@/rules'

/** When a place is open, and when it costs more or less. */
export type Hours = {
  /** Around the clock. The week is kept for when that ends. */
  always: boolean
  week: OpeningHours
  rules: readonly PriceRule[]
}

/**
 * One thing that somebody has changed. It only touches its own part, so it can be done again to what
 * the server has by the time it is saved.
 */
export type Change = (hours: Hours) => Hours

export const WEEKDAYS: readonly Weekday[] = [0, 1, 2, 3, 4, 5, 6]
const USUAL_DAY = [360, 1380] as const
export const USUAL_WEEK: OpeningHours = {
  0: USUAL_DAY,
  1: USUAL_DAY,
  2: USUAL_DAY,
  3: USUAL_DAY,
  4: USUAL_DAY,
  5: USUAL_DAY,
  6: USUAL_DAY,
}

/** `week` stands in for a place that is always open. */
export const hoursOf = (
  { openingHours, priceRules }: ManagedListing,
  week: OpeningHours,
): Hours => ({ always: !openingHours, week: openingHours ?? week, rules: priceRules ?? [] })

// Opening hours

export const openAlways =
  (always: boolean): Change =>
  (hours) => ({ ...hours, always })

const withDay = (hours: Hours, day: Weekday, time: OpeningHours[Weekday]): Hours => ({
  ...hours,
  week: { ...hours.week, [day]: time },
})

export const closeOn =
  (day: Weekday): Change =>
  (hours) =>
    withDay(hours, day, null)

export const openOn =
  (day: Weekday): Change =>
  (hours) =>
    withDay(hours, day, USUAL_DAY)

export const opensAt =
  (day: Weekday, opens: number): Change =>
  (hours) => {
    const time = hours.week[day]
    return time ? withDay(hours, day, [opens, time[1]]) : hours
  }

export const closesAt =
  (day: Weekday, closes: number): Change =>
  (hours) => {
    const time = hours.week[day]
    return time ? withDay(hours, day, [time[0], closes]) : hours
  }

export const copyMonday: Change = (hours) => {
  const monday = hours.week[0]
  return { ...hours, week: { ...hours.week, 1: monday, 2: monday, 3: monday, 4: monday } }
}

// Prices

/** The same for two rules that say the same. */
export const keyOf = (rule: PriceRule): string => {
  const days = rule.kind === 'weekly' ? rule.days : rule.kind === 'date' ? rule.date : ''
  return [rule.kind, days, rule.from, rule.to, rule.adjustBps, rule.label ?? ''].join('|')
}

export const addRule =
  (rule: PriceRule): Change =>
  (hours) => {
    const isThere = hours.rules.some((other) => keyOf(other) === keyOf(rule))
    return isThere ? hours : { ...hours, rules: [...hours.rules, rule] }
  }

export const removeRule =
  (rule: PriceRule): Change =>
  (hours) => ({ ...hours, rules: hours.rules.filter((other) => keyOf(other) !== keyOf(rule)) })

/** What is wrong with a list of prices, if anything is. */
export function rulesProblem(rules: readonly PriceRule[]): string | null {
  const problem = validatePriceRules(rules)
  if (!problem) return null
  return problem === 'PRICE_RULES_OVERLAP'
    ? 'That overlaps another price on the same day.'
    : 'Check the days and times.'
}

/**
 * What a special price of a place is for: some hours, or whole nights. Null where people pay the same
 * at all times: for passes, a menu, or what its owner quotes.
 */
export type PricedBy = 'hours' | 'nights' | null

export function pricedBy({
  category,
  pricePerHour,
  pricePerDay,
}: Pick<ManagedListing, 'category' | 'pricePerHour' | 'pricePerDay'>): PricedBy {
  if (isStayCategory(category)) return pricePerDay ? 'nights' : null
  const isByTheDay = Boolean(pricePerDay) && !isDayPassCategory(category)
  return (pricePerHour || isByTheDay) && !isEnquiryCategory(category) ? 'hours' : null
}

export const holdsAtNight = ({ from, to }: Pick<PriceRule, 'from' | 'to'>) =>
  from <= NIGHT_PRICED_AT_MIN && NIGHT_PRICED_AT_MIN < to

const timesText = ({ from, to }: PriceRule) =>
  from === 0 && to === 1440 ? 'all day' : `${shortClock(from)}–${shortClock(to)}`

function daysText(rule: PriceRule): string {
  switch (rule.kind) {
    case 'weekly':
      return rule.days.map((day) => DOW_LABEL[day]).join(', ')
    case 'date':
      return dayLabel(rule.date)
    case 'holiday':
      return 'Kenyan public holidays'
  }
}

/** "Weekend evenings · Fri, Sat · 6pm–10pm", or for nights "Weekend · Fri, Sat" */
export const ruleText = (rule: PriceRule, byNight: boolean): string =>
  joined(rule.label, daysText(rule), !(byNight && holdsAtNight(rule)) && timesText(rule))

/**
 * Why hours can't be saved, if they can't. Two people's changes can be fine each, and impossible
 * together.
 */
export function hoursProblem({ always, week, rules }: Hours): string | null {
  if (!always && validateOpeningHours(week)) {
    return 'A day closes before it opens. Check the opening hours.'
  }
  return rulesProblem(rules)
}
