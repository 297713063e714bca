/*
 * What people with cheap phones feel: how long prices take, how much there is to load, how long it
 * takes until the first screen can be used, and how soon a touch is answered.
 */
import {
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  statSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'

import type { Browser } from 'playwright-core'

import { exportApp, openSite } from '../../e2e/build'
import { openChromium } from '../../e2e/chromium'
import { measureTouches } from './touches'
import { median, slowDown, SLOWER } from './slowPhone'

const RUNS = 9
const MAX_RATIO = 1.2

const workshop = mkdtempSync(join(tmpdir(), 'zuvo-measure-'))

function measureBytecode() {
  const build = join(workshop, 'android')
  exportApp('android', build)
  const files = readdirSync(build, { recursive: true, encoding: 'utf8' })
  const bytes = files
    .filter((file) => file.endsWith('.hbc'))
    .reduce((sum, file) => sum + statSync(join(build, file)).size, 0)
  console.log(`Android bytecode: ${(bytes / 1e6).toFixed(1)} MB`)
}

/** A project with the same libraries and settings and one line of text: nothing starts sooner. */
function createEmptyProject() {
  const project = join(workshop, 'empty')
  mkdirSync(join(project, 'app'), { recursive: true })
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'))
  copyFileSync('metro.config.js', join(project, 'settings.js'))
  const write = (file: string, text: string) => writeFileSync(join(project, file), text)
  // The bundler's cache would show the screens of the last run's project, which is gone.
  write(
    'metro.config.js',
    "const config = require('./settings')\nconfig.cacheVersion += __dirname\nmodule.exports = config\n",
  )
  write('package.json', JSON.stringify({ name: 'empty', main: 'expo-router/entry' }))
  write(
    'app.json',
    JSON.stringify({
      expo: {
        name: 'empty',
        slug: 'empty',
        scheme: 'empty',
        platforms: ['web'],
        web: { output: 'single', bundler: 'metro' },
        plugins: ['expo-router'],
        experiments: { reactCompiler: true },
      },
    }),
  )
  write(
    'app/index.tsx',
    "import { Text } from 'react-native'\nexport default () => <Text>Sign in</Text>\n",
  )
  return project
}

/** From an empty cache until "Sign in" stands there. */
async function timeToFirstScreenMs(browser: Browser, url: string): Promise<number> {
  const context = await browser.newContext({ viewport: { width: 412, height: 892 } })
  const page = await context.newPage()
  await slowDown(page)
  const startedAt = performance.now()
  await page.goto(url, { waitUntil: 'commit' })
  await page.getByText('Sign in', { exact: true }).first().waitFor()
  const elapsed = performance.now() - startedAt
  await context.close()
  return elapsed
}

async function measureFirstScreen(appUrl: string) {
  const emptyBuild = join(workshop, 'empty-web')
  exportApp('web', emptyBuild, createEmptyProject())
  const empty = await openSite(emptyBuild)
  const browser = await openChromium()

  // In turns, so that whatever else this machine does slows both.
  const appMs: number[] = []
  const emptyMs: number[] = []
  for (let run = 0; run < RUNS; run++) {
    appMs.push(await timeToFirstScreenMs(browser, appUrl))
    emptyMs.push(await timeToFirstScreenMs(browser, empty.url))
  }
  await browser.close()
  empty.close()

  const ratio = median(appMs) / median(emptyMs)
  console.log(
    `First screen in a browser, processor slowed ${SLOWER} times: ${Math.round(median(appMs))} ms; ` +
      `an empty page takes ${Math.round(median(emptyMs))} ms`,
  )
  console.log(`That is ${ratio.toFixed(2)} times as long (the aim is at most ${MAX_RATIO})`)
}

async function main() {
  await import('./rules')
  measureBytecode()

  const build = join(workshop, 'web')
  exportApp('web', build)
  const app = await openSite(build)
  await measureFirstScreen(app.url)
  await measureTouches(app.url)
  app.close()
}

main()
  .catch((error: unknown) => {
    console.error(error instanceof Error ? error.message : error)
    process.exitCode = 1
  })
  .finally(() => rmSync(workshop, { recursive: true }))
