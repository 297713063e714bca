import { isWhole } from './validation'

/** Discounts are given in steps of 5 %, so that renters see round numbers. */
const DISCOUNT_STEP_BPS = 500

export const isDiscount = (bps: unknown, minBps: number, maxBps: number): boolean =>
  isWhole(bps, minBps, maxBps) && bps % DISCOUNT_STEP_BPS === 0
