import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

import type { Booking } from '@/core/api/records/booking'

import { seededBookingId } from './bookings/seed'
import { enquiriesOf } from './enquiries/records'
import { NEWER } from './newer'
import { personId } from './people/seed'
import { openSandbox } from './testClient'

const ROOT = join(__dirname, '..')
const RECORDS = join(ROOT, 'src/core/api/records')

/** The names of all fields that the records call unknown to some servers. */
const marked = readdirSync(RECORDS).flatMap((file) =>
  [
    ...readFileSync(join(RECORDS, file), 'utf8').matchAll(
      /Unknown to some servers\.\s*\*\/\s*(?:type \w+ = Pick<\w+, ([^>]+)>|(\w+)\??:)/g,
    ),
  ].flatMap(([, picked, name = '']) => picked?.match(/\w+/g) ?? [name]),
)

test('whatever some servers don’t know can be left out, and is asked for', () => {
  const page = readFileSync(join(ROOT, 'docs/server.md'), 'utf8')
  const left = new Set(NEWER.flatMap(({ fields }) => fields))
  expect(marked.length).toBeGreaterThan(10)
  // Of a record that is only partly new, the list has what is.
  expect(marked.filter((name) => name !== 'balance' && !left.has(name))).toEqual([])
  expect([...left].filter((name) => !page.includes(`\`${name}\``))).toEqual([])
})

test('an older server leaves it out, and nothing else', async () => {
  const { world, appOf } = openSandbox()
  const read = () => appOf('owner')<Booking>('GET', `/bookings/${seededBookingId('completed')}`)
  const { owner, renter, ...rest } = await read()
  expect([owner, renter]).toEqual([expect.anything(), expect.anything()])
  world.controls.olderServer = true
  const older = await read()
  expect(rest).toMatchObject(older)
  expect(older).not.toHaveProperty('renter')
})

test('some of it is only missing at one address', async () => {
  const { world, appOf } = openSandbox()
  world.controls.olderServer = true
  const [enquiry] = enquiriesOf(world).values()
  enquiry!.renterId = personId('renter')
  enquiry!.bookingId = seededBookingId('completed')
  const renter = appOf('renter')
  expect(await renter('GET', `/enquiries/${enquiry!.id}`)).toHaveProperty('booking')
  expect(await renter('GET', '/enquiries')).not.toHaveProperty('0.booking')
})
