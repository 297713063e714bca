/*
 * Whole journeys through the browser build, against served sandboxes:
 *
 *     npm run journeys                      all of them, on a new build
 *     npm run journeys -- sign-in           those with "sign-in" in their file's name
 *     npm run journeys -- --build dist/web  on a build that is there already
 *     npm run journeys -- --size 360x640 --text 1.5
 *                                           on a smaller phone, with larger letters
 */
import { existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs, stripVTControlCharacters } from 'node:util'
import type { BrowserContext, BrowserContextOptions, Page } from 'playwright-core'

import { exportApp, openSite } from './build'
import { openChromium, PHONE, withLetters, withPromptPresses } from './chromium'
import type { Journey } from './journey'
import { openSandbox } from './sandbox'

const PICTURES = 'e2e/pictures'
const AT_ONCE = 4
/** Only who waits in vain waits that long. A busy machine is many times slower than a desk. */
const PATIENCE_MS = 60_000

type Phones = { options: BrowserContextOptions; letters: number }

/** A sandbox, and a browser that finds it where the build looks for its server. */
async function openSeat(url: string, { options, letters }: Phones) {
  const sandbox = await openSandbox()
  const browser = await openChromium({
    args: [`--host-resolver-rules=MAP localhost:4010 127.0.0.1:${sandbox.port}`],
  })

  /** Null when all went well, else what went wrong. */
  async function travel({ run }: Journey, name: string): Promise<unknown> {
    await sandbox.control('start-over')
    const contexts: BrowserContext[] = []
    const crashes: Error[] = []
    const openPhone = async () => {
      const context = await browser.newContext(options)
      contexts.push(context)
      context.setDefaultTimeout(PATIENCE_MS)
      await withLetters(context, letters)
      await withPromptPresses(context)
      const phone = await context.newPage()
      phone.on('pageerror', (error) => crashes.push(error))
      await phone.goto(url)
      return phone
    }
    const walk = async () => {
      await run({ phone: await openPhone(), sandbox, openPhone })
      if (crashes[0]) throw crashes[0]
    }
    const failure = await walk().then(
      () => null,
      (error: unknown) => error,
    )
    // What one phone shows may be the other's fault.
    const pages = contexts.flatMap((context) => context.pages()).slice(0, failure ? undefined : 1)
    for (const [index, page] of pages.entries()) await takePicture(page, name, index)
    for (const context of contexts) await context.close()
    return failure
  }

  const close = async () => {
    await browser.close()
    sandbox.close()
  }
  return { travel, close }
}

const pictureOf = (name: string, index = 0) =>
  join(PICTURES, `${name}${index ? `-${index + 1}` : ''}.png`)

const takePicture = (page: Page, name: string, index: number) =>
  page.screenshot({ path: pictureOf(name, index) }).catch(() => {})

/** One that can’t even be read fails like any other, and holds up none of them. */
const journeyIn = (name: string): Promise<Journey> =>
  import(`./journeys/${name}`).then(
    ({ journey }: { journey: Journey }) => journey,
    (error: unknown) => ({ title: name, run: () => Promise.reject(error) }),
  )

/** Runs the journeys a few at a time, and tells of each when it is over. Gives those that failed. */
async function travelAll(names: string[], url: string, phones: Phones): Promise<string[]> {
  const waiting = [...names]
  const failed: string[] = []
  const lane = async () => {
    const seat = await openSeat(url, phones)
    for (let name = waiting.shift(); name; name = waiting.shift()) {
      const journey = await journeyIn(name)
      const startedAt = performance.now()
      const failure = await seat.travel(journey, name)
      const seconds = ((performance.now() - startedAt) / 1000).toFixed(1)
      console.log(`${failure ? '✗' : '✓'} ${journey.title} (${seconds} s)`)
      if (!failure) continue
      failed.push(name)
      console.log(failure instanceof Error ? stripVTControlCharacters(`${failure.stack}`) : failure)
    }
    await seat.close()
  }
  await Promise.all(Array.from({ length: Math.min(AT_ONCE, names.length) }, lane))
  return failed
}

function phonesFrom(size?: string, letters = '1'): Phones {
  const [, width, height] = /^(\d+)x(\d+)$/.exec(size ?? '') ?? []
  if (size && !width) throw new Error(`A size looks like 360x640, not like "${size}".`)
  if (!(Number(letters) > 0)) throw new Error(`Letters can be 1.5 times as big, not "${letters}".`)
  const viewport = width ? { width: Number(width), height: Number(height) } : PHONE.viewport
  return { options: { ...PHONE, viewport }, letters: Number(letters) }
}

async function main() {
  const { values, positionals } = parseArgs({
    options: { build: { type: 'string' }, size: { type: 'string' }, text: { type: 'string' } },
    allowPositionals: true,
  })
  const phones = phonesFrom(values.size, values.text)
  const names = readdirSync('e2e/journeys')
    .map((file) => file.replace(/\.ts$/, ''))
    .filter((name) => positionals.length === 0 || positionals.some((part) => name.includes(part)))
  if (names.length === 0) throw new Error(`No journey is called "${positionals.join('" or "')}".`)

  const build = values.build ?? mkdtempSync(join(tmpdir(), 'zuvo-web-'))
  if (!values.build) {
    process.once('exit', () => rmSync(build, { recursive: true }))
    console.log('Building the app for the browser …')
    exportApp('web', build)
  }
  if (!existsSync(join(build, 'index.html'))) throw new Error(`There is no build in ${build}.`)
  const site = await openSite(build)
  mkdirSync(PICTURES, { recursive: true })

  const failed = await travelAll(names, site.url, phones)

  site.close()
  for (const name of failed) console.log(`✗ ${name}: how it looked then is in ${pictureOf(name)}`)
  console.log(`${names.length - failed.length} passed, ${failed.length} failed`)
  process.exitCode = failed.length ? 1 : 0
}

main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
})
