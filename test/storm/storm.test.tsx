import { appendFileSync } from 'node:fs'

import { ROADS } from './roads'
import type { Road } from './roads/road'
import { storm } from './storm'

/* Some of the storms that `npm run storm` throws, which says here which ones it wants. */

const [first = 1, last = first] = (process.env.STORM_SEEDS ?? '1').split('-').map(Number)
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index)
const log = process.env.STORM_LOG
const road = process.env.STORM_ROAD ?? ''
const leftOut = process.env.STORM_LEAVE_OUT?.split('|') ?? []
/** The second of three parts of the roads: "2/3". */
const [part = 1, parts = 1] = (process.env.STORM_SHARE || '1/1').split('/').map(Number)

/** Those that run with all other tests, which shouldn't take long. */
const FEW = [
  'an hour paid from wallet and M-Pesa',
  'half an hour more',
  'a cancelled hour that a company paid',
]
const wanted = ROADS.filter(({ name }) => name.includes(road))
const roads = ROADS.filter(({ name }, index) =>
  log
    ? name.includes(road) && !leftOut.includes(name) && index % parts === part - 1
    : FEW.includes(name),
)
if (wanted.length === 0) {
  const names = ROADS.map(({ name }) => `\n- ${name}`)
  throw new Error(`No road is called "${road}". These are there:${names.join('')}`)
}

// A busy machine takes minutes for what a desk does in a second.
jest.setTimeout(600_000)

let underWay: string | undefined

/** One that has run out of time goes on, and would break all after it. */
async function alone(road: Road, seed: number) {
  if (underWay) throw new Error(`“${underWay}” hasn’t ended yet, and would disturb this storm.`)
  underWay = road.name
  try {
    return await storm(road, seed)
  } finally {
    underWay = undefined
  }
}

// The first storm loads most of the app, and so runs a little differently from all others.
beforeAll(async () => {
  if (log && ROADS[0]) await alone(ROADS[0], 0)
})

describe.each(seeds)('Whatever goes wrong, money and screens are right: storm %i', (seed) => {
  test.each(roads)('$name', async (road) => {
    const report = await alone(road, seed)
    const told = { road: road.name, seed, of: wanted.length, ...report }
    if (log) appendFileSync(log, `${JSON.stringify(told)}\n`)
    else if (report.broken) throw new Error([report.broken, '', ...report.story].join('\n'))
  })
})
