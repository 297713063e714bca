/**
 * How long it takes to price every half hour of the next 14 days of one listing that has opening
 * hours, as many price rules as are allowed, and a last-minute offer. Screens do this while
 * somebody scrolls through times, on phones many times slower than this machine.
 */
import { lastMinuteApplies, offerDiscountCents } from '../../src/rules/offers'
import { isOpenThrough, type OpeningHours } from '../../src/rules/openingHours'
import {
  MAX_PRICE_RULES,
  priceStay,
  validatePriceRules,
  type PriceRule,
} from '../../src/rules/priceRules'
import { eatDateAt, eatDateOf, stayNights } from '../../src/rules/stays'
import { HOUR_MS, MINUTE_MS } from '../../src/rules/time'

/**
 * Only printed beside the result; a slower run doesn't fail.
 */
const AIM_MS = 10
/**
 * 14 days of 48 half hours make 672 starts.
 */
const SLOTS = 14 * 48
const WARM_UP_RUNS = 20
/**
 * Odd, so that the median is a run that was measured, with 50 on either side.
 */
const RUNS = 101

/**
 * Read once, so that every run prices the same times with the same offers.
 */
const now = Date.now()
const today = eatDateOf(now)

/**
 * Minutes since midnight: 360 is 6:00, and 1440 the end of the day.
 */
const sixToMidnight = [360, 1440] as const
const hours: OpeningHours = {
  0: sixToMidnight,
  1: sixToMidnight,
  2: sixToMidnight,
  3: sixToMidnight,
  4: sixToMidnight,
  5: [0, 1440],
  6: [0, 1200],
}

const weekdays = [0, 1, 2, 3, 4, 5, 6] as const
const rules: PriceRule[] = [
  ...weekdays.flatMap((day): PriceRule[] => [
    { kind: 'weekly', days: [day], from: 360, to: 600, adjustBps: -2000, label: 'Off-peak' },
    { kind: 'weekly', days: [day], from: 1020, to: 1320, adjustBps: 2500, label: 'Peak' },
  ]),
  { kind: 'holiday', from: 0, to: 1440, adjustBps: 5000 },
  ...stayNights(today, 5).map((date): PriceRule => ({
    kind: 'date',
    date,
    from: 720,
    to: 840,
    adjustBps: 1000,
  })),
]
// Fails rather than time an easier listing: fewer rules than the limit, or rules that don't pass
// validation, would make the result mean something else.
if (rules.length !== MAX_PRICE_RULES || validatePriceRules(rules)) {
  throw new Error('The measured listing could not be saved like this')
}

function priceEverySlot(): number[] {
  const midnight = eatDateAt(today, 0)
  return Array.from({ length: SLOTS }, (_, slot) => {
    // Starts are half an hour apart but each stay lasts an hour, so neighbours overlap: slot 13 is
    // 6:30 to 7:30 on the first day.
    const start = midnight + slot * 30 * MINUTE_MS
    const end = start + HOUR_MS
    // A closed time costs no pricing. Its 0 is also what the count of open times below goes by.
    if (!isOpenThrough(hours, start, end)) return 0
    const { baseCents } = priceStay({
      pricePerHourCents: 250_000,
      pricePerDayCents: 1_500_000,
      rules,
      start,
      end,
      blocks: 'calendar',
    })
    const offerBps = lastMinuteApplies(360, start, now) ? 2000 : 0
    return baseCents - offerDiscountCents(baseCents, offerBps)
  })
}

function timeMs(run: () => unknown): number {
  const startedAt = performance.now()
  run()
  return performance.now() - startedAt
}

// Not timed: the first runs include the engine's work of compiling and optimising the code.
for (let run = 0; run < WARM_UP_RUNS; run++) priceEverySlot()
const times = Array.from({ length: RUNS }, () => timeMs(priceEverySlot)).sort((a, b) => a - b)
const median = times[Math.floor(RUNS / 2)] ?? NaN
/**
 * One more run, outside the timed ones, just for the count.
 */
const open = priceEverySlot().filter((cents) => cents > 0).length

console.log(`${SLOTS} half hours, ${open} of them open, priced with ${rules.length} rules:`)
console.log(`${median.toFixed(2)} ms (median of ${RUNS} runs; the aim is ${AIM_MS} ms)`)
