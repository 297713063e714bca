/*
 * Whole journeys through the browser build, against a served sandbox:
 *
 *     npm run journeys                      all of them, on a new build
 *     npm run journeys -- sign-in           those with "sign-in" in their file's name
 *     npm run journeys -- --build dist/web  on a build that is there already
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs, stripVTControlCharacters } from 'node:util'

import type { Browser, BrowserContext } from 'playwright-core'

import { exportApp, openSite } from './build'
import { openChromium, PHONE } from './chromium'
import type { Journey } from './journey'
import { openSandbox, type ServedSandbox } from './sandbox'

const PICTURES = 'e2e/pictures'
const PATIENCE_MS = 20_000

async function travel(
  { run }: Journey,
  { name, browser, sandbox, url }: Record<'name' | 'url', string> & Tools,
) {
  await sandbox.control('start-over')
  const contexts: BrowserContext[] = []
  const crashes: Error[] = []
  const openPhone = async () => {
    const context = await browser.newContext(PHONE)
    contexts.push(context)
    context.setDefaultTimeout(PATIENCE_MS)
    const phone = await context.newPage()
    phone.on('pageerror', (error) => crashes.push(error))
    await phone.goto(url)
    return phone
  }
  const phone = await openPhone()
  try {
    await run({ phone, sandbox, openPhone })
    if (crashes[0]) throw crashes[0]
  } finally {
    await phone.screenshot({ path: join(PICTURES, `${name}.png`) })
    for (const context of contexts) await context.close()
  }
}

type Tools = { browser: Browser; sandbox: ServedSandbox }

async function main() {
  const { values, positionals } = parseArgs({
    options: { build: { type: 'string' } },
    allowPositionals: true,
  })
  const names = readdirSync('e2e/journeys')
    .map((file) => file.replace(/\.ts$/, ''))
    .filter((name) => positionals.length === 0 || positionals.some((part) => name.includes(part)))
  if (names.length === 0) throw new Error(`No journey is called "${positionals.join('" or "')}".`)

  const sandbox = await openSandbox()
  const browser = await openChromium({
    // The build calls the sandbox at its usual port, where somebody's own may be running.
    args: [`--host-resolver-rules=MAP localhost:4010 127.0.0.1:${sandbox.port}`],
  })
  const build = values.build ?? mkdtempSync(join(tmpdir(), 'zuvo-web-'))
  if (!values.build) {
    console.log('Building the app for the browser …')
    exportApp('web', build)
  }
  const site = await openSite(build)
  mkdirSync(PICTURES, { recursive: true })

  let failed = 0
  for (const name of names) {
    const { journey } = (await import(`./journeys/${name}`)) as { journey: Journey }
    const startedAt = performance.now()
    const failure = await travel(journey, { name, browser, sandbox, url: site.url }).then(
      () => null,
      (error: unknown) => error,
    )
    const seconds = ((performance.now() - startedAt) / 1000).toFixed(1)
    console.log(`${failure ? '✗' : '✓'} ${journey.title} (${seconds} s)`)
    if (!failure) continue
    failed++
    console.log(failure instanceof Error ? stripVTControlCharacters(`${failure.stack}`) : failure)
    console.log(`How it looked then: ${PICTURES}/${name}.png`)
  }

  site.close()
  sandbox.close()
  await browser.close()
  if (!values.build) rmSync(build, { recursive: true })
  console.log(`${names.length - failed} passed, ${failed} failed`)
  process.exitCode = failed ? 1 : 0
}

main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
})
