import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'
import {
  chromium,
  type BrowserContext,
  type BrowserContextOptions,
  type LaunchOptions,
} from 'playwright-core'

export const PHONE: BrowserContextOptions = {
  viewport: { width: 412, height: 892 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'en-KE',
  timezoneId: 'Africa/Nairobi',
  geolocation: { latitude: -1.2676, longitude: 36.8108 },
  permissions: ['geolocation', 'clipboard-read', 'clipboard-write'],
}

/** Letters in a picture, and those that are measured out of sight to draw one, keep their size. */
const IN_PICTURES =
  '[style*="text-size-adjust"], [style*="visibility: hidden"], [style*="visibility: hidden"] *'

/** Makes all other letters so many times as big, as people set it in their phone. */
export const withLetters = (context: BrowserContext, times: number) =>
  context.addInitScript(
    (rules) => {
      addEventListener('DOMContentLoaded', () => {
        const style = document.createElement('style')
        style.textContent = rules
        document.head.append(style)
      })
    },
    `* { text-size-adjust: ${times * 100}% !important }
     ${IN_PICTURES} { text-size-adjust: 100% !important }`,
  )

/**
 * Journeys press sooner than anybody can see, which the app takes for a finger that taps on. A press
 * without a place is a keyboard's to it, and always meant. `phone.touchscreen` stays a finger.
 */
export const withPromptPresses = (context: BrowserContext) =>
  context.addInitScript(() => {
    const nowhere = { pageX: { value: 0 }, pageY: { value: 0 } }
    addEventListener(
      'click',
      (click) => {
        if (click.pointerType === 'mouse') Object.defineProperties(click, nowhere)
      },
      { capture: true },
    )
  })

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

function isProgram(path: string) {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

function findChromium(): string {
  const onPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((directory) => NAMES.map((name) => join(directory, name)))
  const found = [process.env.CHROMIUM_PATH ?? '', ...onPath].find(isProgram)
  if (found) return found
  throw new Error(
    'This needs Chromium or Chrome. On Debian and Ubuntu: apt-get install chromium fonts-noto-color-emoji\n' +
      'If you have one that isn’t found, say where it is: CHROMIUM_PATH=/path/to/chrome',
  )
}

export const openChromium = (options: LaunchOptions = {}) =>
  chromium.launch({
    executablePath: findChromium(),
    // As root, as on most build machines, Chromium starts only without its sandbox.
    chromiumSandbox: process.getuid?.() !== 0,
    ...options,
  })
