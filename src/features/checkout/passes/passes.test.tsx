import { refresh } from '@/core/cache/refresh'
import { storage } from '@/core/device/storage'
import { dayLabel, eatSlot } from '@/core/format/dates'
import { DAY_MS, eatDateOf, MINUTE_MS } from '@/rules'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { listingId } from '@sandbox/listings/place'
import { personId, type Role } from '@sandbox/people/seed'
import { tuesdayAt } from '@sandbox/testClient'
import { act, createSandbox, cutDuring, openApp, screen, useSandbox, waitFor } from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { DayPass } from './DayPass'
import { Membership } from './Membership'
import { Pack } from './Pack'

const routes = {
  'book/day-pass/[listingId]': DayPass,
  'book/membership/[listingId]': Membership,
  'book/pack/[listingId]': Pack,
  'pay/[bookingId]': standIn('Pay'),
  'booking/[id]': standIn('Booking'),
}

type Place = 'brookside-gym' | 'school-lane-desks' | 'brookside-garden' | 'muthithi-parking'
type Options = { as?: Role; sandbox?: ReturnType<typeof createSandbox> }

async function review(
  kind: 'day-pass' | 'membership' | 'pack',
  place: Place,
  { as = 'captain', sandbox = createSandbox() }: Options = {},
) {
  await openApp(`/book/${kind}/${listingId(place)}?title=A%20palace`, { routes, sandbox, as })
  // Late in the evening nothing is sold for today any more.
  await press('Tomorrow')
  const theirs = () =>
    [...sandbox.world.bookings.values()].filter(
      (booking) => booking.renterId === personId(as) && booking.listingId === listingId(place),
    )
  return { sandbox, theirs }
}

const centsIn = (text: string) =>
  Number(text.replace(/[^\d]/g, '')) * 100 * (text.startsWith('−') ? -1 : 1)
const shownPrice = async () =>
  centsIn((await screen.findByText(/^Confirm & pay KES/)).props.children)
const drafts = async () => JSON.parse((await storage.get('zuvo.booking-drafts')) ?? '[]')

test('a day at a gym for two is kept as a draft, then held at the price that was shown', async () => {
  const { sandbox, theirs } = await review('day-pass', 'brookside-gym')
  const { title } = sandbox.world.listings.get(listingId('brookside-gym'))!
  await see(title)
  await press('One more')
  await see(/^2 passes · 05:00 – 22:00 · incl/)
  const price = await shownPrice()
  expect(await drafts()).toMatchObject([
    {
      kind: 'daypass',
      title,
      totalCents: price,
      params: { listingId: listingId('brookside-gym') },
    },
  ])

  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs()).toMatchObject([
    { status: 'pending_payment', isDayPass: true, spots: 2, totalCharged: price },
  ])
  expect(await drafts()).toEqual([])
})

test('a month whose answer got lost is held once, whatever the server makes of a second wish', async () => {
  const sandbox = createSandbox()
  const holds: Request[] = []
  const fetch = (request: Request) => {
    if (request.url.endsWith('/bookings/membership')) holds.push(request)
    return sandbox.fetch(request)
  }
  const line = { ...sandbox, fetch }
  await review('membership', 'brookside-gym', { sandbox: line })
  await button(/^Confirm & pay KES/)
  cutDuring(/membership$/)
  await press(/^Confirm & pay KES/)
  await see(/No connection/)
  useSandbox(line)
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(holds).toHaveLength(1)
})

test('a membership is renewed from the day on which the last one ends; others can be chosen', async () => {
  const sandbox = createSandbox()
  const last = sandbox.world.bookings.get(otherBookingId('membership'))!
  const ends = eatDateOf(new Date(last.endDatetime))
  const open = () =>
    openApp(`/book/membership/${last.listingId}`, { routes, sandbox, as: 'renter' })
  await open()
  expect(await button(dayLabel(ends))).toBeSelected()
  await press(dayLabel(eatDateOf(eatSlot(13, 12))))
  await see('✅ Your membership lets you in on this day')
  expect(await button(dayLabel(ends))).not.toBeSelected()
  screen.unmount()

  await open()
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  const held = [...sandbox.world.bookings.values()].at(-1)!
  expect(held).toMatchObject({ isMembership: true, startDatetime: last.endDatetime })
})

test('once a membership is cancelled, the next one is offered from today', async () => {
  const sandbox = createSandbox()
  const last = sandbox.world.bookings.get(otherBookingId('membership'))!
  const address = `/book/membership/${last.listingId}`
  const { queryClient } = await openApp(address, { routes, sandbox, as: 'renter' })
  const renewal = dayLabel(eatDateOf(new Date(last.endDatetime)))
  expect(await button(renewal)).toBeSelected()
  last.status = 'cancelled_renter'
  await act(() => refresh(queryClient, 'booking', last.id))
  // It is further ahead than other days on offer.
  await waitFor(() => expect(screen.queryByRole('button', { name: renewal })).toBeNull())
})

test('what can’t be had shows no price, and the next choice has one again', async () => {
  const sandbox = createSandbox()
  sandbox.world.listings.get(listingId('brookside-gym'))!.inside.dayPassLimit = 1
  await review('day-pass', 'brookside-gym', { sandbox })
  await see('Only 1 more pass free that day')
  await press('One more')
  await see(/Not enough day passes left/)
  expect(screen.queryByText('YOU PAY')).toBeNull()
  expect(await button('Confirm & pay')).toBeDisabled()
  await press('One less')
  await see('YOU PAY')

  sandbox.world.controls.someoneIsFaster = true
  await press(/^Confirm & pay KES/)
  await see(/Someone has just booked/)
  await press(dayLabel(eatDateOf(eatSlot(3, 12))))
  expect(screen.queryByText(/Someone has just booked/)).toBeNull()
})

test('where there is no pass for today, the next day is offered at once', async () => {
  const sandbox = createSandbox()
  const placeOf = (key: string) => sandbox.world.listings.get(listingId(key))!
  const gym = placeOf('brookside-gym')
  gym.openingHours = placeOf('closed-today').openingHours
  await openApp(`/book/day-pass/${gym.id}`, { routes, sandbox, as: 'captain' })
  await see('YOU PAY')
  expect(await button('Tomorrow')).toBeSelected()

  await press('Today')
  await see(/Closed that day/)
})

test.each(['day-pass', 'membership'] as const)(
  'a %s page that was left open overnight sells the new day, for as many as before',
  async (kind) => {
    jest.useFakeTimers({ now: tuesdayAt('10:00') })
    const sandbox = createSandbox()
    const address = `/book/${kind}/${listingId('brookside-gym')}`
    await openApp(address, { routes, sandbox, as: 'captain' })
    await press('One more')
    await see(/^2 /)
    jest.setSystemTime(Date.now() + DAY_MS)
    await pass(MINUTE_MS)
    expect(await button('Today')).toBeSelected()
    await press(/^Confirm & pay KES/)
    await see('Pay mpesa')
    const { startDatetime, spots } = [...sandbox.world.bookings.values()].at(-1)!
    expect({ day: eatDateOf(new Date(startDatetime)), spots }).toEqual({
      day: eatDateOf(Date.now()),
      spots: 2,
    })
  },
)

test('desks are counted up to what the place has, a hall not at all', async () => {
  const sandbox = createSandbox()
  sandbox.world.listings.get(listingId('school-lane-desks'))!.capacity = 3
  await review('day-pass', 'school-lane-desks', { sandbox })
  await see('How many desks?')
  await press('One more')
  await press('One more')
  await see(/^3 desks · /)
  expect(await button('One more')).toBeDisabled()
  screen.unmount()

  await review('day-pass', 'brookside-garden')
  await see(/^1 place · .* refundable deposit$/)
  expect(screen.queryByText(/^How many|^Only/)).toBeNull()
})

test.each(['day-pass', 'membership'] as const)(
  'where some bays are free, nobody who asks for more is told that the day is full: %s',
  async (kind) => {
    await review(kind, 'muthithi-parking')
    for (let bays = 2; bays <= 4; bays++) await press('One more')
    await see(/There aren’t 4 bays free then/)
    await press('One less')
    await see('YOU PAY')
    screen.unmount()

    const sandbox = createSandbox()
    sandbox.world.listings.get(listingId('muthithi-parking'))!.capacity = 1
    await review(kind, 'muthithi-parking', { sandbox })
    expect(screen.queryByText(/^How many/)).toBeNull()
  },
)

test.each([
  ['day-pass', 'brookside-garden'],
  ['membership', 'brookside-gym'],
  ['pack', 'brookside-gym'],
] as const)('the lines of the price of a %s add up', async (kind, place) => {
  await review(kind, place, { as: 'renter' })
  await press(/How this is calculated/)
  const [price, ...lines] = screen
    .getAllByText(/^([+−] )?KES [\d,]+$/)
    .map(({ props }) => centsIn(props.children))
  expect(lines.pop()).toBe(price)
  expect(lines.reduce((sum, cents) => sum + cents, 0)).toBe(price)
})

test('a pack is for one, and says what a visit comes to', async () => {
  const { theirs } = await review('pack', 'brookside-gym')
  await see(/^10 visits to use within 60 days of the day you choose/)
  const price = await shownPrice()
  await see(new RegExp(`KES ${price / 1000} a visit$`))
  expect(screen.queryByText(/^How many/)).toBeNull()
  await press(/^Confirm & pay KES/)
  await see('Pay mpesa')
  expect(theirs()).toMatchObject([{ packVisits: 10, totalCharged: price }])
})

test('whoever has a pack with visits left is told before they buy a pass', async () => {
  const sandbox = createSandbox()
  await review('day-pass', 'brookside-gym', { as: 'renter', sandbox })
  await see('✅ Your visit pack lets you in on this day')
  screen.unmount()

  const pack = sandbox.world.bookings.get(otherBookingId('pack'))!
  pack.visitsUsed = pack.packVisits ?? 0
  await review('day-pass', 'brookside-gym', { as: 'renter', sandbox })
  await see('YOU PAY')
  expect(screen.queryByText(/lets you in/)).toBeNull()
})
