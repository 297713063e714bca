/*
 * How big the app is, beside how big it last was:
 *
 *     npm run sizes                  of new builds
 *     npm run sizes -- --build dist  of those in dist/android and dist/web
 *     npm run sizes -- --keep        and the next ones are compared with these
 */
import {
  existsSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'

import { exportApp, openSite } from '../e2e/build'
import { openChromium } from '../e2e/chromium'

const LAST = 'scripts/sizes.json'

/** In bytes. */
type Sizes = Record<'android' | 'browser' | 'beforeFirstScreen', number>

const LABELS: Record<keyof Sizes, string> = {
  android: 'Android build',
  browser: 'Browser build',
  beforeFirstScreen: 'Code that runs before its first screen',
}

/** Of all that people download; maps only help to read crashes. */
function sizeOf(directory: string) {
  // A recursive listing names directories too, which is why the sum below takes only files.
  const files = readdirSync(directory, { recursive: true, encoding: 'utf8' })
  return files
    .filter((file) => !file.endsWith('.map'))
    .map((file) => statSync(join(directory, file)))
    .reduce((sum, file) => sum + (file.isFile() ? file.size : 0), 0)
}

type Range = { count: number; startOffset: number; endOffset: number }

/** How much of a script ran. Where ranges lie within each other, the innermost one tells. */
function lengthRun(functions: { ranges: Range[] }[]) {
  // By start, and the longer one first where two start together, so that an outer range comes
  // before those within it.
  const ranges = functions
    .flatMap((one) => one.ranges)
    .sort((a, b) => a.startOffset - b.startOffset || b.endOffset - a.endOffset)
  // The ranges that are open at the current offset, innermost last.
  const around: Range[] = []
  let length = 0
  let upTo = 0
  // Settles the stretch since the last stop by the innermost open range: it counts if that one ran
  // at least once. With 0 to 100 run, but 20 to 50 within it not, the stretches add 20, 0 and 50,
  // which makes 70.
  const goTo = (offset: number) => {
    if (around.at(-1)?.count) length += offset - upTo
    upTo = offset
  }
  // Closes what ends at or before the offset, from the inside out, stopping at each end so that
  // the rest of the outer range is judged by its own count.
  const leaveUntil = (offset: number) => {
    for (let last = around.at(-1); last && last.endOffset <= offset; last = around.at(-1)) {
      goTo(last.endOffset)
      around.pop()
    }
  }
  for (const range of ranges) {
    // The order matters: first close what has ended, then settle the gap up to this start, and
    // only then open the new range. Opened sooner, it would decide over code before it.
    leaveUntil(range.startOffset)
    goTo(range.startOffset)
    around.push(range)
  }
  // Nothing ends after this, so it closes all that is still open and adds the remaining stretches.
  leaveUntil(Infinity)
  return length
}

async function runBeforeFirstScreen(build: string) {
  const site = await openSite(build)
  const browser = await openChromium()
  const page = await browser.newPage()
  // Must come before the page is opened, or scripts that run while it loads would be missed.
  // Counting goes on until the text of the first screen is there.
  await page.coverage.startJSCoverage()
  await page.goto(site.url)
  await page.getByText('Sign in', { exact: true }).first().waitFor()
  const scripts = await page.coverage.stopJSCoverage()
  await browser.close()
  site.close()
  return scripts.reduce((sum, { functions }) => sum + lengthRun(functions), 0)
}

const inMegabytes = (bytes: number) => `${(bytes / 1e6).toFixed(2)} MB`

function lastSizes(): Partial<Sizes> {
  try {
    return JSON.parse(readFileSync(LAST, 'utf8'))
  } catch {
    // With no file yet, or one that can't be parsed, there is just nothing to compare with.
    return {}
  }
}

async function main() {
  const { values } = parseArgs({
    options: { build: { type: 'string' }, keep: { type: 'boolean' } },
  })
  const builds = values.build ?? mkdtempSync(join(tmpdir(), 'zuvo-sizes-'))
  const [android, web] = [join(builds, 'android'), join(builds, 'web')]
  if (!values.build) {
    // Registered before the builds are made, so the temporary directory goes even if one of them
    // fails. A directory given with --build is left alone.
    process.once('exit', () => rmSync(builds, { recursive: true }))
    exportApp('android', android)
    exportApp('web', web)
  }
  // Both are looked for before anything is measured, so a missing one is told by its path.
  for (const build of [android, web]) {
    if (!existsSync(build)) throw new Error(`There is no build in ${build}.`)
  }
  const sizes: Sizes = {
    android: sizeOf(android),
    browser: sizeOf(web),
    beforeFirstScreen: await runBeforeFirstScreen(web),
  }

  // Read before --keep overwrites the file, so the comparison is with the earlier sizes.
  const last = lastSizes()
  for (const key of Object.keys(LABELS) as (keyof Sizes)[]) {
    const before = last[key]
    const compared = before ? `, last ${inMegabytes(before)}` : ''
    console.log(`${LABELS[key]}: ${inMegabytes(sizes[key])}${compared}`)
  }
  if (values.keep) writeFileSync(LAST, `${JSON.stringify(sizes, null, 2)}\n`)
}

main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
})
