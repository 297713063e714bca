import { addDays, eatDateOf } from '@/rules'
import { complete, endAsNoShow } from '@sandbox/bookings/session'
import { listingId } from '@sandbox/listings/place'
import { bookedWindows } from '@sandbox/listings/taken'
import {
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ManageListing } from '../ManageListing'

const PITCH = listingId('mpaka-five')

async function openSchedule(
  address = PITCH,
  as: 'owner' | 'carHost' | 'stayHost' = 'owner',
  sandbox = createSandbox(),
) {
  const routes = { 'owner/manage/[id]': ManageListing }
  await openApp(`/owner/manage/${address}`, { routes, as, sandbox })
  const listing = sandbox.world.listings.get(address.slice(0, PITCH.length))!
  const blocked = () => bookedWindows(sandbox.world, listing).filter(({ full }) => full)
  return { sandbox, blocked }
}

/** An instant in Nairobi, some days from now. */
const at = (days: number, clock: string) =>
  new Date(`${addDays(eatDateOf(Date.now()), days)}T${clock}:00+03:00`).toISOString()

test('two taps and a press keep hours free, another two let renters have them again', async () => {
  const { blocked } = await openSchedule()
  await press('Tomorrow •')
  expect(await button('19:00, booked')).toBeDisabled()
  await press('14:00, free')
  await press('12:00, free')
  await press('Private use')
  await press('🚫 Block')
  await see(/12:00–15:00 · Blocked/)
  expect(blocked()).toEqual([{ start: at(1, '12:00'), end: at(1, '15:00'), full: true }])
  await button('13:00, blocked')

  await press('Unblock')
  await see('Unblock this time?')
  fireEvent.press(screen.getAllByRole('button', { name: 'Unblock' }).at(-1)!)
  await button('13:00, free')
  expect(blocked()).toEqual([])
})

test.each([
  ['stays booked when nobody came', endAsNoShow, '19:00, booked'],
  ['is free when people left early', complete, '19:00, free'],
])('what counts as over before its end %s', async (_, end, hour) => {
  const server = createSandbox()
  const booking = [...server.world.bookings.values()].find(
    ({ listingId: id, startDatetime }) => id === PITCH && startDatetime === at(1, '19:00'),
  )!
  end(server, booking, server.world.now())
  await openSchedule(PITCH, 'owner', server)
  await press('Tomorrow •')
  await see(/^19:00–/)
  await button(hour)
})

test('a refused block keeps the choice, and one whose answer got lost is made once', async () => {
  const { blocked, sandbox } = await openSchedule()
  await press('Tomorrow •')
  await press('18:00, free')
  await press('20:00, free')
  slowDown(/blocks$/, 1_000)
  await press('🚫 Block')
  await press('10:00, free')
  await pass(2_000)
  await see(/There’s a booking in that time/)
  expect(await button('20:00, free')).toBeSelected()
  expect(blocked()).toEqual([])

  await press('20:00, free')
  cutDuring(/blocks$/)
  await press('🚫 Block')
  // The form says so, and the schedule, which is read again.
  await screen.findAllByText(/No connection/)
  useSandbox(sandbox)
  await press('🚫 Block')
  await see(/20:00–21:00 · Blocked/)
  expect(screen.queryByText('🚫 Block')).toBeNull()
  expect(blocked()).toHaveLength(1)
})

test('a car is blocked by whole days', async () => {
  const { blocked } = await openSchedule(listingId('silver-saloon'), 'carHost')
  const [, , third, fourth] = await screen.findAllByRole('button', { name: /, free$/ })
  fireEvent.press(fourth!)
  fireEvent.press(third!)
  await press('🚫 Block')
  expect(await screen.findAllByRole('button', { name: /, blocked$/ })).toHaveLength(2)
  // The second day is booked.
  expect(blocked()).toEqual([{ start: at(3, '00:00'), end: at(5, '00:00'), full: true }])
})

test('a home is blocked by the night, from when one guest leaves until the next may come', async () => {
  const { blocked } = await openSchedule(listingId('riverside-flat'), 'stayHost')
  // Somebody stays until tomorrow morning.
  const [tomorrow] = await screen.findAllByRole('button', { name: /, free$/ })
  fireEvent.press(tomorrow!)
  await see(/^Block .* · 1 night$/)
  await press('🚫 Block')
  await button(/, blocked$/)
  expect(blocked()).toEqual([{ start: at(1, '14:00'), end: at(2, '10:00'), full: true }])
})

test('a schedule that can’t be loaded isn’t told as an empty one, and time can still be blocked', async () => {
  const { blocked, sandbox } = await openSchedule(`${PITCH}?tab=hours`)
  await see('Opening hours')
  loseAnswers(/schedule/)
  fireEvent.press(screen.getByRole('tab', { name: 'Schedule' }))
  await press('Tomorrow')
  await button('Try again')
  expect(screen.queryByText(/fully open/)).toBeNull()
  await press('12:00, free')
  useSandbox(sandbox)
  await press('🚫 Block')
  await see(/12:00–13:00 · Blocked/)
  expect(blocked()).toHaveLength(1)
})

test('time from another site says which, and is only taken back there', async () => {
  const { sandbox } = await openSchedule()
  const calendar = { start: Date.parse(at(1, '10:00')), end: Date.parse(at(1, '11:00')) }
  sandbox.world.takes = [
    ...sandbox.world.takes,
    () => [{ id: 'outside', ...calendar, isBlocked: true, reason: 'Another site' }],
  ]
  await press('Tomorrow •')
  await see('Another site')
  await button('10:00, blocked')
  expect(screen.queryByText('Unblock')).toBeNull()
})
