import { appendFileSync } from 'node:fs'

import { ROADS } from './roads'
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
const roads = ROADS.filter(({ name }, index) =>
  log
    ? name.includes(road) && !leftOut.includes(name) && index % parts === part - 1
    : FEW.includes(name),
)
if (!ROADS.some(({ name }) => name.includes(road))) {
  const names = ROADS.map(({ name }) => `\n- ${name}`)
  throw new Error(`No road is called "${road}". These are there:${names.join('')}`)
}

jest.setTimeout(120_000)

// The first storm loads most of the app, and so runs a little differently from all others.
beforeAll(async () => {
  if (log && ROADS[0]) await storm(ROADS[0], 0)
})

describe.each(seeds)('Whatever goes wrong, money and screens are right: storm %i', (seed) => {
  test.each(roads)('$name', async (road) => {
    const report = await storm(road, seed)
    if (log) appendFileSync(log, `${JSON.stringify({ road: road.name, seed, ...report })}\n`)
    else if (report.broken) throw new Error([report.broken, '', ...report.story].join('\n'))
  })
})
