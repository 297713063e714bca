/** Discounts are given in steps of 5 %, so that renters see round numbers. */
const DISCOUNT_STEP_BPS = 500

export const isDiscount = (bps: number, minBps: number, maxBps: number): boolean =>
  bps % DISCOUNT_STEP_BPS === 0 && bps >= minBps && bps <= maxBps
