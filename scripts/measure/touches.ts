/**
 * How soon the browser build answers a touch, against a sandbox: from a tile to the place's page,
 * from an hour to its price, and how evenly a long list scrolls.
 */
import type { Browser, CDPSession, Locator, Page } from 'playwright-core'

import { openChromium, PHONE } from '../../e2e/chromium'
import { press, signIn } from '../../e2e/journey'
import { openSandbox, type ServedSandbox } from '../../e2e/sandbox'
import { median, slowDown, SLOWER } from './slowPhone'

const PLACES = [
  'Rhapta Road Turf',
  'Mpaka Road Five-a-side',
  'School Lane Seven-a-side',
  'Kindaruma Road Five-a-side',
]
const DEAR_IN_THE_EVENING = 'Rhapta Road Turf'
/** By turns dear and cheap, so that each tap changes the price. */
const HOURS = ['19:00', '11:00', '18:00', '12:00', '20:00', '10:00', '19:00', '11:00', '18:00']
const AIMS_MS = { page: 500, pageAgain: 100, price: 50 }
const LONG_LIST = 300
const FLINGS = 8
const FLING_MS = 600

/**
 * From the finger's lifting until something is drawn that screen readers tell by themselves, as they
 * do a price: it comes with a place's page, and changes with the hour.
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
          // The first task after the next frame: by then it can be seen.
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - liftedAt)))
        }).observe(document.body, { subtree: true, childList: true, characterData: true })
      }),
  )
  // A finger that taps on presses nothing more.
  await phone.waitForTimeout(1000)
  await target.tap()
  return drawn
}

/** The sandbox draws its photos, which keeps a browser busy; servers send ready ones, like these. */
async function sendPhotos(phone: Page) {
  const clip = { x: 0, y: 200, width: 412, height: 232 }
  const body = await phone.screenshot({ type: 'jpeg', clip })
  await phone.route('**/media/places/**', (route) =>
    route.fulfill({ body, contentType: 'image/jpeg' }),
  )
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
  phone.getByRole('button', { name: new RegExp(`^${place}`) })

async function measureTaps(phone: Page) {
  await slowDown(phone)
  const times = { page: [] as number[], pageAgain: [] as number[], price: [] as number[] }
  for (const place of PLACES) {
    const tile = tileOf(phone, place)
    for (const kind of ['page', 'pageAgain'] as const) {
      await tile.scrollIntoViewIfNeeded()
      times[kind].push(await untilToldMs(phone, tile))
      await phone.goBack()
      await tile.waitFor()
    }
  }

  await tileOf(phone, DEAR_IN_THE_EVENING).tap()
  await press(phone, 'Tomorrow')
  for (const hour of HOURS) {
    const chip = phone.getByRole('button', { name: new RegExp(`^${hour}`) })
    times.price.push(await untilToldMs(phone, chip))
  }
  return times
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

/** How far the list ran, and the frames that took more than 50 ms meanwhile. */
async function measureFlings(phone: Page) {
  const devTools = await slowDown(phone)
  const seen = await phone.evaluateHandle(() => {
    const seen = { scrolledPx: 0, longFramesMs: [] as number[] }
    addEventListener(
      'scroll',
      ({ target }) => {
        if (target instanceof Element) seen.scrolledPx = Math.max(seen.scrolledPx, target.scrollTop)
      },
      { capture: true },
    )
    new PerformanceObserver((frames) => {
      seen.longFramesMs.push(...frames.getEntries().map(({ duration }) => duration))
    }).observe({ type: 'long-animation-frame' })
    return seen
  })
  for (let count = 0; count < FLINGS; count++) {
    await fling(devTools)
    await phone.waitForTimeout(FLING_MS)
  }
  return seen.jsonValue()
}

export async function measureTouches(url: string) {
  const sandbox = await openSandbox()
  const browser = await openChromium({
    // The build calls the sandbox at its usual port, where somebody's own may be running.
    args: [`--host-resolver-rules=MAP localhost:4010 127.0.0.1:${sandbox.port}`],
  })
  const taps = await measureTaps(await openList(browser, url))
  const { scrolledPx, longFramesMs } = await measureFlings(await openList(browser, url, sandbox))
  await browser.close()
  sandbox.close()

  const tell = (what: string, kind: keyof typeof AIMS_MS) => {
    const [first = NaN] = taps[kind]
    console.log(
      `${what}: ${Math.round(median(taps[kind]))} ms, the first time ${Math.round(first)} ms ` +
        `(the aim is ${AIMS_MS[kind]} ms)`,
    )
  }
  console.log(`In a browser, processor slowed ${SLOWER} times:`)
  tell('From a tap on a place to its page', 'page')
  tell('The same, for a place seen before', 'pageAgain')
  tell('From a tap on an hour to its price', 'price')
  console.log(
    `Frames over 50 ms while a list of ${LONG_LIST} is flung ${Math.round(scrolledPx)} px far: ` +
      `${longFramesMs.length} (the aim is none)` +
      (longFramesMs.length ? `, the longest ${Math.round(Math.max(...longFramesMs))} ms` : ''),
  )
}
