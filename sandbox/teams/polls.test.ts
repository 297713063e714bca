import type { BookingForTeam, Poll } from '@/core/api/records/team'
import { HOUR_MS } from '@/rules'

import { openSandbox, time, tuesdayAt } from '../testClient'
import { teamId } from './seed'

const ROVERS = `/teams/${teamId('rovers')}`

function open() {
  const sandbox = openSandbox()
  const { appOf } = sandbox
  const pollsOf = (role: Parameters<typeof appOf>[0]) =>
    appOf(role)<Poll[]>('GET', `${ROVERS}/polls`)
  const answer = (role: Parameters<typeof appOf>[0], poll: Poll | undefined, response: string) =>
    appOf(role)('POST', `${ROVERS}/polls/${poll?.id}/respond`, { response })
  return { ...sandbox, pollsOf, answer }
}

test('the squad answers until kick-off, and may think again', async () => {
  const { appOf, pollsOf, answer, pass } = open()
  const game = { title: 'Wednesday five', event_at: new Date(tuesdayAt('18:00', 1)).toISOString() }
  await expect(appOf('striker')('POST', `${ROVERS}/polls`, game)).rejects.toThrow(
    'NOT_TEAM_MANAGER',
  )
  await appOf('captain')('POST', `${ROVERS}/polls`, game)
  const [poll] = await pollsOf('striker')
  await answer('striker', poll, 'maybe')
  await answer('keeper', poll, 'available')
  await answer('striker', poll, 'available')
  const [told] = await pollsOf('striker')
  expect(told).toMatchObject({ open: true, myResponse: 'available' })
  expect(told?.tally).toEqual({
    available: 2,
    maybe: 0,
    unavailable: 0,
    noResponse: 4,
    enough: false,
  })
  pass(32 * HOUR_MS)
  await expect(answer('captain', poll, 'available')).rejects.toThrow('POLL_CLOSED')
  await expect(pollsOf('owner')).rejects.toThrow('FORBIDDEN')
})

test('a pitch that is paid for asks the squad, and calls the game off when it is cancelled', async () => {
  const { appOf, book, pollsOf, answer, toldTo } = open()
  const wanted = { ...time('18:00', '19:00', { daysLater: 2 }), team_id: teamId('rovers') }
  await expect(book('striker', wanted)).rejects.toThrow('NOT_TEAM_MANAGER')
  const pollOfBooking = async () => (await pollsOf('striker')).find(({ booking }) => booking)
  expect(await pollOfBooking()).toBeUndefined()

  const { id, bookingRef } = await book('captain', wanted)
  const poll = await pollOfBooking()
  expect(poll).toMatchObject({
    title: 'Game at Mpaka Road Five-a-side',
    booking: { bookingRef },
    open: true,
  })
  const booked = () => appOf('striker')<BookingForTeam[]>('GET', `${ROVERS}/bookings`)
  expect((await booked()).map((one) => one.bookingRef)).toEqual([bookingRef])

  await appOf('captain')('POST', `/bookings/${id}/cancel`)
  expect(await pollOfBooking()).toMatchObject({
    title: expect.stringMatching(/^Called off/),
    open: false,
  })
  await expect(answer('striker', poll, 'available')).rejects.toThrow('POLL_CLOSED')
  expect(await booked()).toEqual([])
  const off = /^Mpaka Rovers: game called off/
  expect(toldTo('striker')?.text).toMatch(off)
  expect(toldTo('captain')?.text ?? '').not.toMatch(off)
})
