/*
 * Throws faults at every road where money moves, and tells which promises broke:
 *
 *     npm run storm -- --faults 10000          so many on each road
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
    faults: { type: 'string', default: '100' },
    from: { type: 'string', default: '1' },
    seed: { type: 'string' },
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
const broken = []

/** Runs the storms of some seeds, on every road that was asked for and hasn't had its faults yet. */
async function run(seeds) {
  const log = join(workshop, seeds)
  const enough = [...roads].filter(([, { faults }]) => faults >= values.faults)
  const child = spawn(
    process.execPath,
    ['node_modules/jest/bin/jest.js', '--selectProjects', 'app', '--runInBand', 'test/storm'],
    {
      cwd: ROOT,
      env: {
        ...process.env,
        STORM_SEEDS: seeds,
        STORM_ROAD: values.road,
        STORM_LEAVE_OUT: enough.map(([road]) => road).join('|'),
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
  for (const report of reports.map((line) => JSON.parse(line))) {
    const road = roads.get(report.road) ?? { storms: 0, faults: 0 }
    roads.set(report.road, { storms: road.storms + 1, faults: road.faults + report.faults })
    if (values.seed) console.log([`\n${report.road}:`, ...report.story].join('\n'))
    if (report.broken) {
      broken.push(report)
      console.log(`\n✗ ${report.road}, seed ${report.seed}: ${report.broken}`)
    }
  }
  if (status !== 0) throw new Error(said.slice(-3000))
}

installWhatIsMissing()

let nextSeed = Number(values.from)
const isOver = () =>
  roads.size > 0 && [...roads.values()].every(({ faults }) => faults >= values.faults)

async function lane() {
  while (!isOver()) {
    const seeds = `${nextSeed}-${nextSeed + SEEDS_AT_A_TIME - 1}`
    nextSeed += SEEDS_AT_A_TIME
    await run(seeds)
    const fewest = Math.min(...[...roads.values()].map(({ faults }) => faults))
    console.log(`Each road has had ${fewest} faults or more …`)
  }
}

let failure
try {
  if (values.seed) await run(`${values.seed}-${values.seed}`)
  else await Promise.all(Array.from({ length: Number(values.lanes) }, lane))
} catch (error) {
  failure = error
}
rmSync(workshop, { recursive: true })

for (const [road, { storms, faults }] of roads) {
  console.log(
    `${String(faults).padStart(6)} faults in ${String(storms).padStart(4)} storms: ${road}`,
  )
}
if (failure) {
  console.error(`${failure.message}\nThe storms have stopped. The reason stands above.`)
  process.exit(1)
}

if (broken.length > 0 && !values.seed) {
  const [{ road, seed }] = broken
  console.log(`\nThe story of one: npm run storm -- --seed ${seed} --road "${road}"`)
}
console.log(`\n${broken.length} promises broken`)
process.exitCode = broken.length > 0 ? 1 : 0
