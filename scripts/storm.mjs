/*
 * Throws faults at every road where money moves, and tells which promises broke:
 *
 *     npm run storm -- --faults 1000           so many on each road, at calls that move money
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

const { values } = parseArgs({
  options: {
    faults: { type: 'string', default: '30' },
    from: { type: 'string', default: '1' },
    seed: { type: 'string' },
    once: { type: 'boolean', default: false },
    road: { type: 'string', default: '' },
    lanes: { type: 'string', default: String(Math.max(1, availableParallelism() - 2)) },
  },
})

for (const name of ['faults', 'from', 'lanes']) {
  if (Number(values[name]) > 0) continue
  console.error(`--${name} takes a number, not "${values[name]}".`)
  process.exit(1)
}

const workshop = mkdtempSync(join(tmpdir(), 'zuvo-storm-'))

/** What happened on each road, by its name. */
const roads = new Map()
const NOTHING = { storms: 0, money: 0, outcome: 0, other: 0 }
const broken = []

/** Adds up what one storm reports. */
function count({ road, seed, met, story, ...report }) {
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

/** Runs the storms of some seeds, on every road that hasn't had its faults yet, or a share of them. */
async function run(seeds, share = '') {
  const log = join(workshop, `${seeds} ${share.replace('/', ' of ')}`)
  const child = spawn(
    process.execPath,
    ['node_modules/jest/bin/jest.js', '--selectProjects', 'app', '--runInBand', 'test/storm'],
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
  const status = await new Promise((resolve) => child.on('close', resolve))

  const reports = existsSync(log) ? readFileSync(log, 'utf8').trim().split('\n') : []
  for (const report of reports) count(JSON.parse(report))
  if (status !== 0) throw new Error(said.slice(-3000))
}

installWhatIsMissing()

let nextSeed = Number(values.from)
const isOver = () => roads.size > 0 && roadsWithEnough().length === roads.size

async function lane() {
  while (!isOver()) {
    const seeds = `${nextSeed}-${nextSeed + SEEDS_AT_A_TIME - 1}`
    nextSeed += SEEDS_AT_A_TIME
    await run(seeds)
    console.log(`${roadsWithEnough().length} of ${roads.size} roads have had their faults …`)
  }
}

const inLanes = (lanes, work) =>
  Promise.all(Array.from({ length: lanes }, (_, index) => work(index + 1)))

/** Each lane has a share of the roads. */
function runOnce() {
  const lanes = values.road ? 1 : Number(values.lanes)
  return inLanes(lanes, (index) => run(values.from, `${index}/${lanes}`))
}

let failure
try {
  if (values.seed) await run(values.seed)
  else if (values.once) await runOnce()
  else await inLanes(Number(values.lanes), lane)
} catch (error) {
  failure = error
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

if (broken.length > 0 && !values.seed) {
  const [{ road, seed }] = broken
  console.log(`\nThe story of one: npm run storm -- --seed ${seed} --road "${road}"`)
}
console.log(`\n${sum.storms - broken.length} passed, ${broken.length} failed`)
process.exitCode = broken.length > 0 ? 1 : 0
