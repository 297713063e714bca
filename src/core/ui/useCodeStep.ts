import { QR_STEP_SECONDS } from '@/rules'

import { useNow } from './useNow'

/**
 * Codes that people scan change with each step of the server's clock. `stepAt` is the start of the
 * present one: from there, a code is the same text and so the same drawing until the next step.
 */
export function useCodeStep() {
  const now = useNow(1000)
  const seconds = Math.floor(now / 1000)
  const intoStep = seconds % QR_STEP_SECONDS
  return { now, stepAt: (seconds - intoStep) * 1000, secondsLeft: QR_STEP_SECONDS - intoStep }
}
