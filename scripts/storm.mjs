/*
 * Throws faults at every road where money moves, and tells which promises broke:
 *
 *     npm run storm -- --faults 10000
 *     npm run storm -- --from 1000             others than usual: those from this seed on
 *     npm run storm -- --seed 12 --road card   one storm again, with its whole story
 */
import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { availableParallelism, tmpdir } from 'node:os'
import { join } from 'node:path'
import { parseArgs } from 'node:util'

import { installWhatIsMissing, ROOT } from './install.mjs'

/** Each start of the test runner takes seconds, and its memory grows with each storm. */
const SEEDS_AT_A_TIME = 5

const { values } = parseArgs({
  options: {
    faults: { type: 'string', default: '1000' },
    from: { type: 'string', default: '1' },
    seed: { type: 'string' },
    road: { type: 'string', default: '' },
    lanes: { type: 'string', default: String(Math.max(1, availableParallelism() - 2)) },
  },
})

const workshop = mkdtempSync(join(tmpdir(), 'zuvo-storm-'))

/** Runs the storms of some seeds, on every road that was asked for. */
function run(seeds) {
  const log = join(workshop, seeds)
  const child = spawn(
    process.execPath,
    ['node_modules/jest/bin/jest.js', '--selectProjects', 'app', '--runInBand', 'test/storm'],
    {
      cwd: ROOT,
      env: { ...process.env, STORM_SEEDS: seeds, STORM_ROAD: values.road, STORM_LOG: log },
      stdio: ['ignore', 'pipe', 'pipe'],
    },
  )
  let said = ''
  for (const stream of [child.stdout, child.stderr]) {
    stream.setEncoding('utf8').on('data', (text) => (said += text))
  }
  return new Promise((resolve, reject) => {
    child.on('close', (status) => {
      if (status !== 0) return reject(new Error(said.slice(-3000)))
      const lines = readFileSync(log, 'utf8').trim().split('\n')
      resolve(lines.map((line) => JSON.parse(line)))
    })
  })
}

installWhatIsMissing()

let nextSeed = Number(values.from)
let faults = 0
const reports = []
const take = (storms) => {
  for (const storm of storms) {
    faults += storm.faults
    reports.push(storm)
  }
}

async function lane() {
  while (faults < Number(values.faults)) {
    const seeds = `${nextSeed}-${nextSeed + SEEDS_AT_A_TIME - 1}`
    nextSeed += SEEDS_AT_A_TIME
    take(await run(seeds))
    console.log(`${faults} faults in ${reports.length} storms …`)
  }
}

try {
  if (values.seed) take(await run(`${values.seed}-${values.seed}`))
  else await Promise.all(Array.from({ length: Number(values.lanes) }, lane))
} finally {
  rmSync(workshop, { recursive: true })
}

const broken = reports.filter((report) => report.broken)
for (const { road, seed, broken: promise, story } of values.seed ? reports : broken) {
  console.log(`\n${promise ? '✗' : '✓'} ${road}, seed ${seed}${promise ? `: ${promise}` : ''}`)
  if (values.seed) console.log(story.join('\n'))
}
if (broken.length > 0 && !values.seed) {
  const [{ road, seed }] = broken
  console.log(`\nThe story of one: npm run storm -- --seed ${seed} --road "${road}"`)
}
console.log(`\n${faults} faults in ${reports.length} storms: ${broken.length} promises broken`)
process.exitCode = broken.length > 0 ? 1 : 0
