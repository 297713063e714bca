/** How soon a touch is answered, and how evenly a long list scrolls. */
import type { Browser, CDPSession, Locator, Page } from 'playwright-core'

import { PHONE } from '../../e2e/chromium'
import { press, signIn } from '../../e2e/journey'
import type { ServedSandbox } from '../../e2e/sandbox'
import { median, slowDown, watchFrames } from './slowPhone'

/** As they follow each other in the list, which stays where it was while a place is open. */
const PLACES = [
  'Rhapta Road Turf',
  'School Lane Seven-a-side',
  'Mpaka Road Five-a-side',
  'Kwa Kibet Football Pitch',
]
const DEAR_IN_THE_EVENING = 'Rhapta Road Turf'
/** By turns dear and cheap, so that each tap changes the price. */
const HOURS = ['19:00', '11:00', '18:00', '12:00', '20:00', '10:00', '19:00', '11:00', '18:00']
/** By then a tap has had all its effects, and the next one isn't taken for a slip of the finger. */
const PAUSE_MS = 1000
const TIMES_EACH = 4
export const LONG_LIST = 300
const FLINGS = 8
const FLING_MS = 600

/**
 * From the finger's lifting to the first frame with something else that screen readers tell by
 * themselves, as they do a price: it comes with a place's page.
 */
async function untilToldMs(phone: Page, target: Locator): Promise<number> {
  const drawn = phone.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const told = document.querySelectorAll('[aria-live=polite]')
        const before = Array.from(told, ({ textContent }) => textContent).join()
        let liftedAt = 0
        addEventListener('touchend', (event) => void (liftedAt = event.timeStamp), {
          capture: true,
          once: true,
        })
        new MutationObserver((_, observer) => {
          const told = document.querySelectorAll('[aria-live=polite]')
          const now = Array.from(told, ({ textContent }) => textContent).join()
          if (!liftedAt || now === before) return
          observer.disconnect()
          requestAnimationFrame(() => resolve(performance.now() - liftedAt))
        }).observe(document.body, { subtree: true, childList: true, characterData: true })
      }),
  )
  await target.tap()
  return drawn
}

/** The sandbox draws its photos, which keeps a browser busy; servers send ready ones, like these. */
async function sendPhotos(phone: Page) {
  const clip = { x: 0, y: 200, width: 412, height: 232 }
  const body = await phone.screenshot({ type: 'jpeg', clip })
  await phone.route('**/media/**', (route) => route.fulfill({ body, contentType: 'image/jpeg' }))
}

/** A phone that shows pitches as a list. */
async function openList(browser: Browser, url: string, longFrom?: ServedSandbox) {
  const phone = await (await browser.newContext(PHONE)).newPage()
  await phone.goto(url)
  await sendPhotos(phone)
  if (longFrom) await lengthenList(phone, longFrom)
  await signIn(phone, 'renter')
  await press(phone, 'Pitch')
  await phone.getByRole('button', { name: /List · \d+$/ }).click()
  return phone
}

const tileOf = (phone: Page, place: string) =>
  phone.getByRole('button', { name: new RegExp(`^${place}, KES`) })

/**
 * From a tap on a place to its page: the first time, and once the place is known, in comparison with
 * an app whose places have an empty page.
 */
export async function measurePages(browser: Browser, appUrl: string, emptyPlaceUrl: string) {
  const phone = await openList(browser, appUrl)
  const other = await openList(browser, emptyPlaceUrl)
  const open = async (onPhone: Page, place: string) => {
    const tile = tileOf(onPhone, place)
    await tile.scrollIntoViewIfNeeded()
    await onPhone.waitForTimeout(PAUSE_MS)
    const ms = await untilToldMs(onPhone, tile)
    await onPhone.waitForTimeout(PAUSE_MS)
    await onPhone.goBack()
    await tile.waitFor()
    return ms
  }

  for (const page of [phone, other]) await slowDown(page)
  const first: number[] = []
  const known: number[] = []
  const ratios: number[] = []
  for (const place of PLACES) {
    first.push(await open(phone, place))
    await open(other, place)
    for (let time = 0; time < TIMES_EACH; time++) {
      const ms = await open(phone, place)
      known.push(ms)
      ratios.push(ms / (await open(other, place)))
    }
  }
  for (const page of [phone, other]) await page.context().close()
  return { firstMs: median(first), knownMs: median(known), ratio: median(ratios) }
}

/** How long code runs after a tap on an hour, on a processor as fast as this one. */
export async function measurePrice(browser: Browser, appUrl: string) {
  const phone = await openList(browser, appUrl)
  await tileOf(phone, DEAR_IN_THE_EVENING).tap()
  await press(phone, 'Tomorrow')
  const devTools = await phone.context().newCDPSession(phone)
  // Counts only what the page's own thread does, not what it waits for.
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const scriptMs = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics')
    return (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? NaN) * 1000
  }

  const times: number[] = []
  for (const hour of HOURS) {
    const chip = phone.getByRole('button', { name: new RegExp(`^${hour}`) })
    await chip.scrollIntoViewIfNeeded()
    const box = await chip.boundingBox()
    const touchPoints = box ? [{ x: box.x + box.width / 2, y: box.y + box.height / 2 }] : []
    const before = await scriptMs()
    await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
    await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await phone.waitForTimeout(PAUSE_MS)
    times.push((await scriptMs()) - before)
    if ((await chip.getAttribute('aria-selected')) !== 'true')
      throw new Error(`${hour} wasn’t chosen.`)
  }
  await phone.context().close()
  return median(times)
}

/** Shows the list's places over and over, each under an id of its own. */
const lengthenList = (phone: Page, { port }: ServedSandbox) =>
  phone.route('**/listings/nearby?*', async (route) => {
    // Sent from here, where the server isn't found by the name that the build has for it.
    const url = route.request().url().replace('localhost:4010', `localhost:${port}`)
    const response = await route.fetch({ url })
    const places = (await response.json()) as { id: string }[]
    const json = Array.from({ length: LONG_LIST }, (_, index) => {
      const place = places[index % places.length]
      return { ...place, id: `${place?.id}-${index}` }
    })
    await route.fulfill({ response, json })
  })

/** A quick stroke upwards, after which the list runs on by itself. */
async function fling(devTools: CDPSession) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: y === undefined ? [] : [{ x: 200, y }],
    })
  await touch('touchStart', 700)
  for (let y = 650; y >= 250; y -= 50) await touch('touchMove', y)
  await touch('touchEnd')
}

export const measurePlaces = async (browser: Browser, appUrl: string, sandbox: ServedSandbox) =>
  flingList(await openList(browser, appUrl, sandbox))

/** The wall, whose posts come page by page as they do for people. */
export async function measureFeed(browser: Browser, appUrl: string) {
  const phone = await (await browser.newContext(PHONE)).newPage()
  await phone.goto(appUrl)
  await sendPhotos(phone)
  await signIn(phone, 'renter')
  await phone.getByRole('tab', { name: 'Community' }).click()
  await phone.getByRole('button', { name: 'Post options' }).first().waitFor()
  await phone.waitForTimeout(PAUSE_MS)
  return flingList(phone)
}

/** How far the list in front runs, and the frames that take more than 50 ms meanwhile. */
async function flingList(phone: Page) {
  const devTools = await slowDown(phone)
  const longFrames = await watchFrames(phone)
  const scrolled = await phone.evaluateHandle(() => {
    const scrolled = { px: 0 }
    addEventListener(
      'scroll',
      ({ target }) => {
        if (target instanceof Element) scrolled.px = Math.max(scrolled.px, target.scrollTop)
      },
      { capture: true },
    )
    return scrolled
  })
  for (let count = 0; count < FLINGS; count++) {
    await fling(devTools)
    await phone.waitForTimeout(FLING_MS)
  }
  const { px: scrolledPx } = await scrolled.jsonValue()
  const longFramesMs = await longFrames.jsonValue()
  await phone.context().close()
  return { scrolledPx, longFramesMs }
}
