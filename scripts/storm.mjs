/*
 * Throws faults at every road where money moves, and tells which promises broke. It ends once each
 * road has had 30 at calls that move money, or after 10 minutes, and tells twice a minute how far it
 * is:
 *
 *     npm run storm -- --faults 1000           so many on each road
 *     npm run storm -- --minutes 60            or after so many minutes
 *     npm run storm -- --once                  one storm on each road
 *     npm run storm -- --from 1000             others than usual: those from this seed on
 *     npm run storm -- --road "overtime"       on this road alone
 *     npm run storm -- --seed 12 --road card   one storm again, with its whole story
 */
import { spawn } from 'node:child_process'
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { availableParallelism, tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'

import { installWhatIsMissing, ROOT } from './install.mjs'

/** Each start of the test runner takes seconds, and its memory grows with each storm. */
const SEEDS_AT_A_TIME = 5
const LOOK_EVERY_MS = 1000
const TELL_EVERY_MS = 30_000

const { values } = parseArgs({
  options: {
    faults: { type: 'string', default: '30' },
    minutes: { type: 'string', default: '10' },
    from: { type: 'string', default: '1' },
    seed: { type: 'string' },
    once: { type: 'boolean', default: false },
    road: { type: 'string', default: '' },
    lanes: { type: 'string', default: String(Math.max(1, availableParallelism() - 2)) },
  },
})

for (const name of ['faults', 'minutes', 'from', 'lanes']) {
  if (Number(values[name]) > 0) continue
  console.error(`--${name} takes a number, not "${values[name]}".`)
  process.exit(1)
}

const workshop = mkdtempSync(join(tmpdir(), 'zuvo-storm-'))

/** What happened on each road, by its name. */
const roads = new Map()
const NOTHING = { storms: 0, money: 0, outcome: 0, other: 0 }
const broken = []

/** How many roads there are: some may not have had a storm yet. */
let roadsInAll = 0

/** Adds up what one storm reports. */
function count({ road, seed, of, met, story, ...report }) {
  roadsInAll = of
  const before = roads.get(road) ?? NOTHING
  roads.set(road, {
    storms: before.storms + 1,
    money: before.money + met.money,
    outcome: before.outcome + met.outcome,
    other: before.other + met.other,
  })
  if (values.seed) console.log([`\n${road}:`, ...story].join('\n'))
  if (!report.broken) return
  broken.push({ road, seed })
  console.log(`\n✗ ${road}, seed ${seed}: ${report.broken}`)
}

const roadsWithEnough = () =>
  [...roads].filter(([, { money }]) => money >= values.faults).map(([road]) => road)

/** Of all faults that are wanted, 0 to 1. */
const partDone = () =>
  [...roads.values()].reduce((sum, { money }) => sum + Math.min(money / values.faults, 1), 0) /
  (roadsInAll || 1)

const stormsSoFar = () => [...roads.values()].reduce((sum, { storms }) => sum + storms, 0)

const inPercent = (part) => `${Math.floor(part * 100)}%`

const startedAt = Date.now()
const minutesSince = () => (Date.now() - startedAt) / 60_000

function tellHowFar() {
  if (roadsInAll === 0) return console.log('The first storms are gathering …')
  const parts = [
    `${minutesSince().toFixed(1)} minutes: ${stormsSoFar()} storms, ${inPercent(partDone())} of the faults`,
    `${roadsWithEnough().length} of ${roadsInAll} roads have had all of theirs`,
    `${broken.length} promises broken`,
  ]
  console.log(parts.join(', '))
}

/** Counts the storms that a log tells of, each once. Its last line may be half written. */
function follow(log) {
  let counted = 0
  return () => {
    const reports = existsSync(log) ? readFileSync(log, 'utf8').split('\n').slice(0, -1) : []
    for (const report of reports.slice(counted)) count(JSON.parse(report))
    counted = reports.length
  }
}

const children = new Set()
let isStopped = false
function stopAll() {
  isStopped = true
  for (const child of children) child.kill()
}

/** Runs the storms of some seeds, on every road that hasn't had its faults yet, or a share of them. */
async function run(seeds, share = '') {
  const log = join(workshop, `${seeds} ${share.replace('/', ' of ')}`)
  const child = spawn(
    process.execPath,
    [
      'node_modules/jest/bin/jest.js',
      ...['--selectProjects', 'app'],
      // With a limit, Jest starts another process all the same, which would storm on once this is ended.
      ...['--runInBand', '--workerIdleMemoryLimit=0MB'],
      'test/storm',
    ],
    {
      cwd: ROOT,
      env: {
        ...process.env,
        STORM_SEEDS: seeds,
        STORM_ROAD: values.road,
        STORM_SHARE: share,
        STORM_LEAVE_OUT: roadsWithEnough().join('|'),
        STORM_LOG: log,
      },
      stdio: ['ignore', 'pipe', 'pipe'],
    },
  )
  let said = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => (said += text))
  }
  children.add(child)
  const look = follow(log)
  const looking = setInterval(look, LOOK_EVERY_MS)
  const status = await new Promise((resolve) => child.on('close', resolve))
  clearInterval(looking)
  children.delete(child)
  look()
  if (status !== 0 && !isStopped) throw new Error(said.slice(-3000))
}

installWhatIsMissing()

let nextSeed = Number(values.from)

async function lane() {
  while (!isStopped) {
    const seeds = `${nextSeed}-${nextSeed + SEEDS_AT_A_TIME - 1}`
    nextSeed += SEEDS_AT_A_TIME
    await run(seeds)
  }
}

const inLanes = (lanes, work) =>
  Promise.all(Array.from({ length: lanes }, (_, index) => work(index + 1)))

/** Each lane has a share of the roads. */
function runOnce() {
  const lanes = values.road ? 1 : Number(values.lanes)
  return inLanes(lanes, (index) => run(values.from, `${index}/${lanes}`))
}

const isTimeUp = () => minutesSince() >= values.minutes

async function runForAWhile() {
  const telling = setInterval(tellHowFar, TELL_EVERY_MS)
  const looking = setInterval(() => {
    if (partDone() === 1 || isTimeUp()) stopAll()
  }, LOOK_EVERY_MS)
  try {
    await inLanes(Number(values.lanes), lane)
  } finally {
    clearInterval(telling)
    clearInterval(looking)
  }
}

let failure
try {
  if (values.seed) await run(values.seed)
  else if (values.once) await runOnce()
  else await runForAWhile()
} catch (error) {
  failure = error
  stopAll()
}
rmSync(workshop, { recursive: true })

const sum = { ...NOTHING }
for (const [road, counts] of roads) {
  for (const key of Object.keys(sum)) sum[key] += counts[key]
  const { storms, money, outcome, other } = counts
  const columns = [money, outcome, other, storms].map((number) => String(number).padStart(7))
  console.log(`${columns.join('')}  ${road}`)
}
const all = sum.money + sum.outcome + sum.other
const share = (number) => `${Math.round((number / (all || 1)) * 100)}%`
console.log(
  `${all} faults: ${share(sum.money)} met calls that hold time, take money or give it back (first ` +
    `column), ${share(sum.outcome)} the reads that tell what became of one (second), and the rest ` +
    `something else (third). The fourth column counts storms.`,
)
if (failure) {
  console.error(`${failure.message}\nThe storms have stopped. The reason stands above.`)
  process.exit(1)
}

if (!values.seed && !values.once && partDone() < 1) {
  const minutes = Math.ceil(minutesSince() / (partDone() || 1))
  console.log(
    `\nThe time was up after ${inPercent(partDone())} of the faults. All of them take about ` +
      `${minutes} minutes here: --minutes ${minutes}`,
  )
}
if (broken.length > 0 && !values.seed) {
  const [{ road, seed }] = broken
  console.log(`\nThe story of one: npm run storm -- --seed ${seed} --road "${road}"`)
}
console.log(`\n${sum.storms - broken.length} passed, ${broken.length} failed`)
process.exitCode = broken.length > 0 ? 1 : 0
