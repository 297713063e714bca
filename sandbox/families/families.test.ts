import type { Adventure } from '@/core/api/records/activity'
import type { Booking, CancellationPreview } from '@/core/api/records/booking'
import type { Notice } from '@/core/api/records/notice'
import { cardCharged, HOUR_MS, kes } from '@/rules'

import { activityId } from '../activities/named'
import { CARD_FEE_BPS } from '../payments/attempts'
import { sentBack } from '../payments/sentBack'
import { openSandbox, openToTeens, payForToo, time } from '../testClient'

test('a parent’s card pays within the limits; over them the parent is asked', async () => {
  const sandbox = openSandbox()
  const teen = sandbox.appOf('teen')
  const bookAt = async (hourlyKes: number) => {
    const place = sandbox.addPlace(`court ${hourlyKes}`, { pricePerHour: kes(hourlyKes) })
    openToTeens(sandbox.world.listings.get(place)!)
    const { id } = await teen<Booking>('POST', '/bookings', time('14:00', '15:00', { place }))
    return { id, reply: await teen('POST', `/family/bookings/${id}/pay`) }
  }
  const statusOf = async (id: string) => (await teen<Booking>('GET', `/bookings/${id}`)).status

  const cheap = await bookAt(900)
  expect(await statusOf(cheap.id)).toBe('confirmed')

  await expect(teen('POST', `/payments/bookings/${cheap.id}/initiate`, {})).rejects.toThrow(
    'TEEN_NOT_ALLOWED',
  )

  await expect(teen('POST', `/bookings/${cheap.id}/extend`, { minutes: 30 })).rejects.toThrow(
    'TEEN_NOT_ALLOWED',
  )

  const dear = await bookAt(3000)
  expect(dear.reply).toMatchObject({ status: 'waiting' })
  expect(await statusOf(dear.id)).toBe('pending_payment')
  await sandbox.answerLink('approved')
  expect(await statusOf(dear.id)).toBe('confirmed')

  // What comes back is the parent's, on their card, and the month's limit is free again.
  const host = sandbox.appOf('owner')
  const { refundTo } = await host<CancellationPreview>('GET', `/bookings/${dear.id}/cancellation`)
  expect(refundTo).toEqual([{ to: 'family', name: 'Wanjiku Njeri', cents: expect.any(Number) }])
  await host('POST', `/bookings/${dear.id}/cancel`, {})
  const { totalCharged } = await teen<Booking>('GET', `/bookings/${dear.id}`)
  const [price, cardFee] = sentBack(sandbox.world)
  expect(price).toEqual({ to: sandbox.personOf('parent').phone, cents: totalCharged })
  expect(cardFee?.cents).toBe(cardCharged(totalCharged, CARD_FEE_BPS) - totalCharged)
  expect(sandbox.personOf('parent').record.wallet_balance_cents).toBe(0)
  expect(sandbox.personOf('teen').record.wallet_balance_cents).toBe(0)
})

test('a child hears of it when nobody has answered in time', async () => {
  const sandbox = openSandbox()
  const teen = sandbox.appOf('teen')
  const told = async () => {
    const { items } = await teen<{ items: Notice[] }>('GET', '/notifications')
    return items.map(({ title }) => title)
  }
  // From the start she asks for a court.
  await teen('GET', '/bookings')
  sandbox.pass(2 * HOUR_MS - 1)
  expect(await told()).toEqual([])
  sandbox.pass(1)
  expect(await told()).toEqual(['Not approved in time'])
  expect(await teen('GET', '/bookings')).toContainEqual(
    expect.objectContaining({ status: 'payment_failed', waitsForApproval: true }),
  )
})

test('a pass over the limits waits for the parent, though it would begin at once', async () => {
  const sandbox = openSandbox()
  const teen = sandbox.appOf('teen')
  const yoga = `/adventures/${activityId('sunrise-yoga')}`
  expect(await teen('POST', `/family${yoga}/pass`, {})).toMatchObject({ status: 'waiting' })
  sandbox.pass(HOUR_MS)
  await sandbox.answerLink('approved')
  expect((await teen<Adventure>('GET', yoga)).pass?.mine).toHaveLength(1)
})

test.each([
  ['a car whose owner ZUVO knows', 'car', 'verified', 'confirmed'],
  ['a car whose owner it doesn’t know yet', 'car', 'pending', 'FAMILY_VENUE_NOT_VERIFIED'],
  [
    'a desk without a business permit',
    'workspace_hot_desk',
    'verified',
    'FAMILY_VENUE_NOT_VERIFIED',
  ],
] as const)('a family’s money goes to verified businesses: %s', async (name, category, id, end) => {
  const sandbox = openSandbox()
  const { world, personOf, appOf } = sandbox
  const place = sandbox.addPlace(name, { category, openingHours: null })
  world.listings.get(place)!.inside.papers = []
  personOf('owner').record.kyc_status = id
  personOf('renter').record.licence_status = 'verified'
  payForToo(world, 'renter', ['car', 'workspace'])
  const renter = appOf('renter')
  const booking = await renter<Booking>('POST', '/bookings', time('14:00', '15:00', { place }))
  const paid = renter('POST', `/family/bookings/${booking.id}/pay`).then(
    async () => (await renter<Booking>('GET', `/bookings/${booking.id}`)).status,
    ({ message }: Error) => message,
  )
  expect(await paid).toBe(end)
})
