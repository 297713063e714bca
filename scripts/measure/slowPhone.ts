import type { Page } from 'playwright-core'

/** How many times slower than this machine's a cheap phone's processor is taken to be. */
export const SLOWER = 4

export async function slowDown(phone: Page) {
  const devTools = await phone.context().newCDPSession(phone)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return devTools
}

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN
