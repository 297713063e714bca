/** How soon something can be used after the app was opened. */
import type { Browser } from 'playwright-core'

import { PHONE } from '../../e2e/chromium'
import { signIn } from '../../e2e/journey'
import type { ServedSandbox } from '../../e2e/sandbox'
import { median, untilShownMs } from './slowPhone'

const RUNS = 9
const SLOW_SERVER_MS = 1000
/** Longer than the app waits before it writes down what it has got. */
const UNTIL_SAVED_MS = 4000
const PLACES = /List · [1-9]/

/** How many times as long as the empty app's the first screen takes, with nothing on the phone yet. */
export async function measureFirstScreen(browser: Browser, appUrl: string, emptyUrl: string) {
  const open = async (url: string) => {
    const context = await browser.newContext(PHONE)
    const { ms } = await untilShownMs(context, url, /Sign in/)
    await context.close()
    return ms
  }
  // In pairs, so that whatever else this machine does slows both.
  const app: number[] = []
  const ratios: number[] = []
  for (let run = 0; run < RUNS; run++) {
    const ms = await open(appUrl)
    app.push(ms)
    ratios.push(ms / (await open(emptyUrl)))
  }
  return { ms: median(app), ratio: median(ratios) }
}

/** The second start of somebody who is signed in, until places can be seen. */
export async function measureSavedPlaces(browser: Browser, appUrl: string, sandbox: ServedSandbox) {
  const context = await browser.newContext(PHONE)
  const first = await context.newPage()
  await first.goto(appUrl)
  await signIn(first, 'renter')
  await first.getByText(PLACES).waitFor()
  await first.waitForTimeout(UNTIL_SAVED_MS)
  await first.close()

  const open = async (delayMs: number) => {
    await sandbox.control('controls', { delayMs })
    const { phone, ms } = await untilShownMs(context, appUrl, PLACES)
    await phone.close()
    return ms
  }
  const fast: number[] = []
  const ratios: number[] = []
  for (let run = 0; run < RUNS; run++) {
    const ms = await open(0)
    fast.push(ms)
    ratios.push((await open(SLOW_SERVER_MS)) / ms)
  }
  await sandbox.control('controls', { delayMs: 0 })
  await context.close()
  return { ms: median(fast), ratio: median(ratios) }
}
