/*
 * Starts the sandbox and the app in the browser, and tells where they are. Other ports:
 * npm start -- --app 8082 --sandbox 4011
 */
import { spawn } from 'node:child_process'
import { createServer } from 'node:net'
import { parseArgs } from 'node:util'

import { installWhatIsMissing, ROOT } from './install.mjs'

const { values: ports } = parseArgs({
  options: {
    app: { type: 'string', default: '8081' },
    sandbox: { type: 'string', default: '4010' },
  },
})
const APP_URL = `http://localhost:${ports.app}`
const SANDBOX_URL = `http://localhost:${ports.sandbox}`

const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer()
    probe.once('error', () => resolve(false))
    probe.listen(Number(port), () => probe.close(() => resolve(true)))
  })

const taken = []
for (const [name, port] of Object.entries(ports)) if (!(await isFree(port))) taken.push(name)
if (taken.length > 0) {
  const others = taken.map((name) => `--${name} ${Number(ports[name]) + 1}`).join(' ')
  console.error(
    `Taken: port${taken.length > 1 ? 's' : ''} ${taken.map((name) => ports[name]).join(' and ')}. ` +
      `Perhaps another "npm start" still runs.\nStop that one, or choose other ports: npm start -- ${others}`,
  )
  process.exit(1)
}

installWhatIsMissing()

let stopping = false
const children = []
function stop(code) {
  stopping = true
  for (const child of children) child.kill()
  process.exitCode = code
}
process.on('SIGINT', () => stop(0))
process.on('SIGTERM', () => stop(0))

/** Starts a part and keeps what it says to itself, until `speak` lets it out. */
function start(name, args, env) {
  const child = spawn(process.execPath, args, {
    cwd: ROOT,
    env: { ...process.env, ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  })
  children.push(child)
  let said = ''
  let speaking = false
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => {
      if (speaking) process.stdout.write(text)
      else said += text
    })
  }
  const speak = ({ fromNow = false } = {}) => {
    if (!fromNow) process.stdout.write(said)
    speaking = true
  }
  child.on('exit', () => {
    if (stopping) return
    speak({ fromNow: speaking })
    console.error(`\n${name} has stopped, so the rest stops too. The reason stands above.`)
    stop(1)
  })
  return { speak }
}

async function answer(url) {
  while (!stopping) {
    const reply = await fetch(url).catch(() => null)
    if (reply) return reply
    await new Promise((resolve) => setTimeout(resolve, 200))
  }
  return null
}

console.log('Starting ZUVO. The first time takes about a minute.')
const sandbox = start('The sandbox', ['--import', 'tsx', 'sandbox/serve.ts'], {
  SANDBOX_PORT: ports.sandbox,
  EXPO_PUBLIC_WEB_URL: SANDBOX_URL,
  SANDBOX_APP_URL: APP_URL,
})
const app = start('The app', ['node_modules/expo/bin/cli', 'start', '--port', ports.app], {
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  // Fetches no debugger in the background; a browser has one.
  EXPO_UNSTABLE_HEADLESS: '1',
  EXPO_PUBLIC_API_URL: `${SANDBOX_URL}/v1`,
  EXPO_PUBLIC_WEB_URL: SANDBOX_URL,
})

await answer(SANDBOX_URL)
// Asking for the app's code has it built now, so that the page opens at once.
const page = await (await answer(APP_URL))?.text()
const script = page?.match(/<script src="([^"]+)"/)?.[1]
const built = script && (await answer(new URL(script, APP_URL)))
await built?.text()

if (!stopping) {
  if (!built?.ok) app.speak()
  app.speak({ fromNow: true })
  console.log(
    `\nZUVO is ready. Open ${APP_URL} in a browser; a narrow window shows it as a phone does.`,
  )
  sandbox.speak()
  console.log('Ctrl-C stops both.\n')
}
