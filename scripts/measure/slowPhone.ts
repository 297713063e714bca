import type { BrowserContext, Page } from 'playwright-core'

/** How many times slower than this machine's a cheap phone's processor is taken to be. */
export const SLOWER = 4

export async function slowDown(phone: Page) {
  const devTools = await phone.context().newCDPSession(phone)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return devTools
}

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN

/** Opens an address on a slow phone, and tells which ms had the first frame with such a text. */
export async function untilShownMs(context: BrowserContext, url: string, text: RegExp) {
  const phone = await context.newPage()
  await slowDown(phone)
  await phone.addInitScript((source) => {
    new MutationObserver((_, observer) => {
      if (!new RegExp(source).test(document.body?.textContent ?? '')) return
      observer.disconnect()
      requestAnimationFrame(() => performance.mark('shown'))
    }).observe(document, { subtree: true, childList: true, characterData: true })
  }, text.source)
  await phone.goto(url, { waitUntil: 'commit' })
  const shownAt = () => performance.getEntriesByName('shown')[0]?.startTime
  const ms = await (await phone.waitForFunction(shownAt)).jsonValue()
  return { phone, ms: ms ?? NaN }
}

/** The frames that take more than 50 ms from now on. */
export const watchFrames = (phone: Page) =>
  phone.evaluateHandle(() => {
    const longMs: number[] = []
    new PerformanceObserver((frames) => {
      longMs.push(...frames.getEntries().map(({ duration }) => duration))
    }).observe({ type: 'long-animation-frame' })
    return longMs
  })
