/** How a map answers that has thousands of places. */
import type { Browser, Page } from 'playwright-core'

import { PHONE } from '../../e2e/chromium'
import { signIn } from '../../e2e/journey'
import { FULL } from './full'
import { median, untilShownMs, watchFrames } from './slowPhone'

const RUNS = 5
const TAPS = 3
/** By then a map has come to rest, and a tap has had all its effects. */
const PAUSE_MS = 2000
/** The number on the button that leads to their list, and a price on a pin. */
const ON_THE_MAP = new RegExp(`List · ${FULL.places}[^]*K/h`)

/** Where pins with a price are that nothing covers. */
const pinsInSight = (phone: Page) =>
  phone.evaluate(() =>
    Array.from(document.querySelectorAll('.leaflet-marker-icon'))
      .filter(({ textContent }) => textContent?.includes('K/h'))
      .map((pin) => {
        const { x, y, width, height } = pin.getBoundingClientRect()
        return { pin, x: x + width / 2, y: y + height / 2 }
      })
      .filter(({ pin, x, y }) => pin.contains(document.elementFromPoint(x, y)))
      .map(({ x, y }) => ({ x, y })),
  )

/**
 * For somebody who is signed in: from the app's start until all places are on the map, and the long
 * frames while pins are tapped.
 */
export async function measureFullMap(browser: Browser, appUrl: string) {
  const context = await browser.newContext(PHONE)
  const first = await context.newPage()
  await first.goto(appUrl)
  await signIn(first, 'renter')
  await first.getByText(`List · ${FULL.places}`).waitFor()
  await first.close()

  const startsMs: number[] = []
  const longFramesMs: number[] = []
  for (let run = 0; run < RUNS; run++) {
    const { phone, ms } = await untilShownMs(context, appUrl, ON_THE_MAP)
    startsMs.push(ms)
    await phone.waitForTimeout(PAUSE_MS)
    const longFrames = await watchFrames(phone)
    for (let tap = 0; tap < TAPS; tap++) {
      const pins = await pinsInSight(phone)
      const pin = pins[Math.floor((tap * pins.length) / TAPS)]
      if (!pin) throw new Error('No pin can be tapped.')
      await phone.touchscreen.tap(pin.x, pin.y)
      await phone.getByRole('button', { name: 'Close' }).waitFor()
      await phone.waitForTimeout(PAUSE_MS)
    }
    longFramesMs.push(...(await longFrames.jsonValue()))
    await phone.close()
  }
  await context.close()
  return { startMs: median(startsMs), longFramesMs }
}
