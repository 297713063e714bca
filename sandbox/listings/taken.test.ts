import type { BookedWindow } from '@/core/api/records/listing'
import { HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import { dayAfter, openSandbox, PITCH, time, tuesdayAt } from '../testClient'
import { listingId } from './place'

const STUDIO = listingId('musyoka-photos')

/** Brian's pitch and the photographer's studio are shut by their hosts tomorrow from one to three. */
function openWithBlocks() {
  const sandbox = openSandbox()
  sandbox.world.takes.push((_, { id }) =>
    id === PITCH || id === STUDIO
      ? [{ id: 'block', start: tuesdayAt('13:00', 1), end: tuesdayAt('15:00', 1), isBlocked: true }]
      : [],
  )
  return { ...sandbox, app: sandbox.appOf('renter') }
}

test('what any area takes of a place is sold by nobody, whatever kind of booking it is', async () => {
  const { app } = openWithBlocks()
  const quote = (from: string, to: string) =>
    app('POST', '/bookings/quote', time(from, to, { daysLater: 1 }))
  await expect(quote('14:00', '16:00')).rejects.toThrow('SLOT_BLOCKED')
  await expect(quote('15:00', '16:00')).resolves.toBeDefined()
  // One evening hour of it is somebody's: that comes first.
  await expect(quote('14:00', '20:00')).rejects.toThrow('SLOT_TAKEN')

  const item = idOf('item:passport')
  const starts = await app<string[]>(
    'GET',
    `/listings/${STUDIO}/service-slots?item_id=${item}&date=${dayAfter(1)}`,
  )
  const at = (clock: string) => new Date(tuesdayAt(clock, 1)).toISOString()
  expect(starts).toEqual(expect.arrayContaining([at('12:45'), at('15:00')]))
  expect(starts.filter((start) => at('12:45') < start && start < at('15:00'))).toEqual([])
})

test('renters see that it is gone, and not why', async () => {
  const { app } = openWithBlocks()
  const [from, to] = [tuesdayAt('12:00', 1), tuesdayAt('12:00', 1) + 4 * HOUR_MS]
  const range = `from=${new Date(from).toISOString()}&to=${new Date(to).toISOString()}`
  expect(await app<BookedWindow[]>('GET', `/listings/${PITCH}/booked?${range}`)).toEqual([
    {
      start: new Date(tuesdayAt('13:00', 1)).toISOString(),
      end: new Date(tuesdayAt('15:00', 1)).toISOString(),
      full: true,
    },
  ])
})
