import type { Booking } from '@/core/api/records/booking'
import { DAY_MS, kes, MINUTE_MS } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import type { Role } from '../people/seed'
import { dayAfter, openSandbox, time, tuesdayAt } from '../testClient'
import { letIn } from './checkIn'

type Reminder = { at: number; title: string; route?: string }

/** A sandbox that says what a booking's two sides were reminded of, and when. */
function openReminders() {
  const sandbox = openSandbox()
  const remindersOf = (role: Role): Reminder[] => {
    const { phone } = sandbox.personOf(role)
    return sandbox.world.sent
      .filter(({ kind, to }) => kind === 'push' && to === phone)
      .map(({ at, text, route }) => ({ at, title: text.split('\n')[0] ?? '', route }))
      .filter(({ title }) => /arrived|^Check out by|^Bring the car|^Renew/.test(title))
  }
  return {
    ...sandbox,
    remindersOf,
    enter: ({ id }: Booking) => letIn(sandbox, sandbox.world.bookings.get(id)!),
    /** Lets time pass by the minute, as it does. */
    watch: (from: number, to: number) => {
      for (let at = from; at <= to; at += MINUTE_MS) sandbox.passUntil(at)
    },
  }
}

const nights = {
  listing_id: listingId('riverside-flat'),
  guests: 2,
  check_in: dayAfter(1),
  check_out: dayAfter(3),
}

test('a guest is reminded to check in, and twice to check out, again after more time', async () => {
  const { book, enter, watch, remindersOf, world } = openReminders()
  const stay = await book('renter', nights, '/bookings/stays')
  const route = `/booking/${stay.id}`
  watch(tuesdayAt('19:55', 1), tuesdayAt('20:05', 1))
  const arrived = { at: tuesdayAt('20:00', 1), title: 'Have you arrived?', route }
  expect(remindersOf('renter')).toEqual([arrived])

  enter(stay)
  watch(tuesdayAt('09:25', 3), tuesdayAt('09:55', 3))
  world.bookings.get(stay.id)!.endDatetime = new Date(tuesdayAt('10:00', 4)).toISOString()
  watch(tuesdayAt('09:25', 4), tuesdayAt('10:05', 4))
  const before = (clock: string, day: number) => ({
    at: tuesdayAt(clock, day),
    title: 'Check out by 10:00',
    route,
  })
  expect(remindersOf('renter')).toEqual([
    arrived,
    ...[before('09:30', 3), before('09:50', 3), before('09:30', 4), before('09:50', 4)],
  ])
})

test('whoever rents a car is reminded to bring it back, and players of no end that costs nothing', async () => {
  const { addPlace, book, enter, watch, remindersOf } = openReminders()
  const car = addPlace('car', { category: 'car', pricePerHour: kes(6000), pricePerDay: null })
  enter(await book('renter', time('12:00', '13:00', { place: car })))
  enter(await book('captain', time('12:00', '13:00')))
  watch(tuesdayAt('12:00'), tuesdayAt('13:05'))
  expect(remindersOf('renter').map(({ at }) => at)).toEqual([
    tuesdayAt('12:30'),
    tuesdayAt('12:50'),
  ])
  expect(remindersOf('captain')).toEqual([])
})

test('a provider who is due at somebody’s home is told to say that they are there', async () => {
  const { book, enter, watch, remindersOf } = openReminders()
  const visit = (clock: string) => ({
    listing_id: listingId('musyoka-photos'),
    item_id: idOf('item:portrait'),
    start: new Date(tuesdayAt(clock, 1)).toISOString(),
    at_home: true,
    address: 'Othaya Road, gate 4',
    lat: -1.2701,
    lng: 36.8003,
  })
  enter(await book('renter', visit('11:00'), '/bookings/services'))
  const { id } = await book('renter', visit('16:00'), '/bookings/services')
  watch(tuesdayAt('10:55', 1), tuesdayAt('16:10', 1))
  const title = 'Press “I’ve arrived” at the door'
  expect(remindersOf('photographer')).toEqual([
    { at: tuesdayAt('16:00', 1), title, route: `/booking/${id}` },
  ])
})

test('a member is asked to renew where that is done, unless they have', async () => {
  const { book, passUntil, remindersOf } = openReminders()
  const place = listingId('brookside-gym')
  const from = (day: number) => ({ listing_id: place, date: dayAfter(day), people: 1 })
  await book('captain', from(0), '/bookings/membership')
  await book('booker', from(0), '/bookings/membership')
  passUntil(tuesdayAt('00:00') + 26 * DAY_MS)
  const day = new Date(tuesdayAt('12:00') + 30 * DAY_MS).toISOString().slice(0, 10)
  await book('booker', { ...from(0), date: day }, '/bookings/membership')
  passUntil(tuesdayAt('00:00') + 27 * DAY_MS)
  expect(remindersOf('captain')).toMatchObject([
    { title: 'Renew your membership?', route: `/book/membership/${place}` },
  ])
  expect(remindersOf('booker')).toEqual([])
})
