import { inDays, percentOf, shortHours } from '@/core/format/figures'
import { readAmount } from '@/core/format/money'
import {
  ADVENTURE_HOST_FEE_BPS,
  ADVENTURE_RELEASE_AFTER_MS,
  organiserPayout,
  PASS_PERIOD_MS,
  formatKes,
} from '@/rules'

const FEE = `ZUVO’s ${percentOf(ADVENTURE_HOST_FEE_BPS)}`
const netOf = (cents: number) => formatKes(organiserPayout(cents, ADVENTURE_HOST_FEE_BPS).netCents)

/** What a price brings, and when. */
export function priceHint(price: string): string {
  const cents = readAmount(price)
  return cents
    ? `Attendees pay exactly ${formatKes(cents)}. You get ${netOf(cents)} per person after ${FEE}, paid ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after each date. Paid hosts need ID verification.`
    : 'Free to join — no fees.'
}

export function passHint(pass: string): string {
  const cents = readAmount(pass)
  return cents
    ? `Members pay ${formatKes(cents)} for every date in ${inDays(PASS_PERIOD_MS)}. You get ${netOf(cents)} after ${FEE}, ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after each pass ends.`
    : 'Let regulars pay once a month instead of per date.'
}
