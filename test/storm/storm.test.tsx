import { appendFileSync } from 'node:fs'

import { ROADS } from './roads'
import { storm } from './storm'

/* Some of the storms that `npm run storm` throws, which says here which ones it wants. */

const [first = 1, last = first] = (process.env.STORM_SEEDS ?? '1').split('-').map(Number)
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index)
const roads = ROADS.filter(({ name }) => name.includes(process.env.STORM_ROAD ?? ''))
const log = process.env.STORM_LOG

jest.setTimeout(120_000)

// The first storm loads most of the app, and so runs a little differently from all others.
beforeAll(async () => {
  for (const road of ROADS.slice(0, 1)) await storm(road, 0)
})

describe.each(seeds)('Whatever goes wrong, money and screens are right: storm %i', (seed) => {
  test.each(roads)('$name', async (road) => {
    const report = await storm(road, seed)
    if (log) appendFileSync(log, `${JSON.stringify({ road: road.name, seed, ...report })}\n`)
    else if (report.broken) throw new Error([report.broken, '', ...report.story].join('\n'))
  })
})
