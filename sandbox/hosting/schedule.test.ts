import type { Listing, ListingSchedule } from '@/core/api/records/listing'
import type { BookingQuote } from '@/core/api/records/quote'
import { DAY_MS, kes } from '@/rules'

import { openSandbox, PITCH, time } from '../testClient'

const blocks = `/listings/${PITCH}/blocks`

/** Tuesday's hours, as a host blocks them. */
const block = (from: string, to: string, more: object = {}) => {
  const { start, end } = time(from, to)
  return { start, end, reason: 'Club training', ...more }
}

const { start: from, end: to } = time('00:00', '00:00')
const schedule = `/listings/${PITCH}/schedule?from=${from}&to=${new Date(Date.parse(to) + 14 * DAY_MS).toISOString()}`

test('a weekly block keeps renters out until it is taken back, one week or all', async () => {
  const { appOf, book } = openSandbox()
  const host = appOf('owner')
  expect(await host('POST', blocks, block('14:00', '15:00', { repeat_weeks: 3 }))).toEqual({
    created: 4,
  })
  const bookWeek = (daysLater: number) => book('renter', time('14:00', '15:00', { daysLater }))
  await expect(bookWeek(0)).rejects.toThrow('SLOT_BLOCKED')
  await expect(bookWeek(7)).rejects.toThrow('SLOT_BLOCKED')

  const shown = async () => (await host<ListingSchedule>('GET', schedule)).blocks
  const [first, second] = await shown()
  expect(first).toMatchObject({ reason: 'Club training', seriesId: second?.seriesId })
  await host('DELETE', `${blocks}/${first?.id}`)
  await bookWeek(0)
  await expect(bookWeek(7)).rejects.toThrow('SLOT_BLOCKED')
  await host('DELETE', `${blocks}/${second?.id}?series=true`)
  expect(await shown()).toEqual([])
  await bookWeek(7)
})

test.each([
  ['over a booking', block('18:30', '19:30'), 'BLOCK_CONFLICTS_BOOKING'],
  [
    'over a booking of a later week',
    block('21:00', '22:00', { repeat_weeks: 3 }),
    'BLOCK_CONFLICTS',
  ],
  ['over another block', block('12:00', '14:00'), 'ALREADY_BLOCKED'],
  ['that is over', block('08:00', '09:00'), 'BLOCK_IN_PAST'],
  ['that ends before it starts', block('16:00', '15:00'), 'INVALID_BLOCK'],
  [
    'of more than two weeks',
    { ...block('14:00', '15:00'), end: time('14:00', '15:00', { daysLater: 15 }).end },
    'INVALID_BLOCK',
  ],
])('no block %s', async (_, wanted, code) => {
  const { appOf, book } = openSandbox()
  const host = appOf('owner')
  await book('renter', time('21:00', '22:00', { daysLater: 7 }))
  await host('POST', blocks, block('13:00', '14:00'))
  await expect(host('POST', blocks, wanted)).rejects.toThrow(code)
  expect((await host<ListingSchedule>('GET', schedule)).blocks).toHaveLength(1)
})

test('the next quote follows the hours and prices that a place has', async () => {
  const { appOf } = openSandbox()
  const renter = appOf('renter')
  const quote = (from: string, to: string) =>
    renter<BookingQuote>('POST', '/bookings/quote', time(from, to))
  const dearer = { kind: 'weekly', days: [1], from: 1080, to: 1320, adjustBps: 2500 }
  const cheaper = { kind: 'weekly', days: [1], from: 360, to: 720, adjustBps: -2000 }
  const week = Object.fromEntries([0, 1, 2, 3, 4, 5, 6].map((day) => [day, [360, 1260]]))
  const hours = { opening_hours: week, price_rules: [dearer, cheaper] }
  await appOf('owner')('PUT', `/listings/${PITCH}/hours`, hours)

  expect((await quote('20:00', '21:00')).baseCents).toBe(kes(3125))
  await expect(quote('21:00', '22:00')).rejects.toThrow('CLOSED_THAT_DAY')
  const { offers } = await renter<Listing>('GET', `/listings/${PITCH}`)
  expect(offers.filter(({ kind }) => kind === 'quiet_hours')).toMatchObject([{ percent: 20 }])

  const host = appOf('owner')
  const put = (changed: object) => host('PUT', `/listings/${PITCH}/hours`, { ...hours, ...changed })
  await expect(put({ price_rules: [dearer, dearer] })).rejects.toThrow('PRICE_RULES_OVERLAP')
  await expect(put({ opening_hours: { 0: [360, 1260] } })).rejects.toThrow('HOURS_INVALID')
  await expect(renter('PUT', `/listings/${PITCH}/hours`, hours)).rejects.toThrow('OWNER_ONLY')
})
