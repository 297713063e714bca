/*
 * What people with cheap phones feel: how soon the app can be used, and how soon it answers a touch.
 * docs/architecture.md has a table of what came out last.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { exportApp, openSite } from '../../e2e/build'
import { openChromium } from '../../e2e/chromium'
import { openSandbox, type ServedSandbox } from '../../e2e/sandbox'
import { FULL } from './full'
import { measureFullMap } from './fullMap'
import { createAppWithEmptyPlace, createEmptyApp } from './projects'
import { SLOWER } from './slowPhone'
import { measureFirstScreen, measureSavedPlaces } from './start'
import { LONG_LIST, measureFeed, measurePages, measurePlaces, measurePrice } from './touches'

const workshop = mkdtempSync(join(tmpdir(), 'zuvo-measure-'))
process.once('exit', () => rmSync(workshop, { recursive: true }))

/** Builds the app, or a project made for comparison, and serves it. */
async function openBuild(name: string, createProject?: (directory: string) => void) {
  const project = createProject && join(workshop, name)
  if (project) createProject(project)
  const build = join(workshop, `${name}-build`)
  exportApp('web', build, project)
  return openSite(build)
}

/** The builds call the sandbox at its usual port, where somebody's own may be running. */
const openBrowser = ({ port }: ServedSandbox) =>
  openChromium({ args: [`--host-resolver-rules=MAP localhost:4010 127.0.0.1:${port}`] })

const tell = (what: string, measured: string, aim: string) =>
  console.log(`${what}: ${measured} (the aim is ${aim})`)
type Flung = Awaited<ReturnType<typeof measureFeed>>
const inMs = (ms: number) => `${Math.round(ms)} ms`
const times = (ratio: number) => `${ratio.toFixed(2)} times`

function tellFlings(list: string, { scrolledPx, longFramesMs }: Flung) {
  const longest = longFramesMs.length ? `, the longest ${inMs(Math.max(...longFramesMs))}` : ''
  tell(
    `Frames over 50 ms while ${list} is flung ${Math.round(scrolledPx)} px far`,
    `${longFramesMs.length}${longest}`,
    'none',
  )
}

async function main() {
  await import('./rules')

  console.log('Building the app and two for comparison …')
  const app = await openBuild('app')
  const empty = await openBuild('empty', createEmptyApp)
  const emptyPlace = await openBuild('empty-place', createAppWithEmptyPlace)
  const sandbox = await openSandbox()
  const browser = await openBrowser(sandbox)

  console.log(`In a browser, processor slowed ${SLOWER} times:`)
  const start = await measureFirstScreen(browser, app.url, empty.url)
  tell(
    'Sign-in, against one-line pages at the same addresses',
    `${times(start.ratio)}, ${inMs(start.ms)}`,
    '1.4 times',
  )
  const saved = await measureSavedPlaces(browser, app.url, sandbox)
  tell(
    'Saved places with a server that takes a second, against a fast one',
    `${times(saved.ratio)}, ${inMs(saved.ms)}`,
    'the same time',
  )
  const page = await measurePages(browser, app.url, emptyPlace.url)
  tell('From a tap on a place to its page', inMs(page.firstMs), '500 ms')
  tell(
    'The same for a known place, against an empty page',
    `${times(page.ratio)}, ${inMs(page.knownMs)}`,
    '1.3 times',
  )
  tellFlings(`a list of ${LONG_LIST}`, await measurePlaces(browser, app.url, sandbox))
  tellFlings(`a feed of ${LONG_LIST} posts with photos`, await measureFeed(browser, app.url))
  const fullSandbox = await openSandbox('scripts/measure/fullSandbox.ts')
  const fullBrowser = await openBrowser(fullSandbox)
  const map = await measureFullMap(fullBrowser, app.url)
  tell(`From the start to ${FULL.places} places on the map`, inMs(map.startMs), '2500 ms')
  tell(
    'The longest frame when a pin is tapped there',
    inMs(Math.max(0, ...map.longFramesMs)),
    '200 ms',
  )
  await fullBrowser.close()
  fullSandbox.close()
  console.log('With the processor as fast as it is:')
  const priceMs = await measurePrice(browser, app.url)
  tell('Code that runs from a tap on an hour to its price', `${priceMs.toFixed(1)} ms`, '10 ms')

  await browser.close()
  sandbox.close()
  for (const site of [app, empty, emptyPlace]) site.close()
}

main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
})
