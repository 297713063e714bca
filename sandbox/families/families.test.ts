import type { Adventure } from '@/core/api/records/activity'
import type { Booking, CancellationPreview } from '@/core/api/records/booking'
import { HOUR_MS, kes } from '@/rules'

import { activityId } from '../activities/named'
import { openSandbox, time } from '../testClient'

test('a parent’s card pays within the limits; over them the parent is asked', async () => {
  const sandbox = openSandbox()
  const teen = sandbox.appOf('teen')
  const bookAt = async (hourlyKes: number) => {
    const place = sandbox.addPlace(`court ${hourlyKes}`, {
      pricePerHour: kes(hourlyKes),
      verifiedBusiness: true,
    })
    const { id } = await teen<Booking>('POST', '/bookings', time('14:00', '15:00', { place }))
    return { id, reply: await teen('POST', `/family/bookings/${id}/pay`) }
  }
  const statusOf = async (id: string) => (await teen<Booking>('GET', `/bookings/${id}`)).status

  const cheap = await bookAt(900)
  expect(await statusOf(cheap.id)).toBe('confirmed')

  await expect(teen('POST', `/payments/bookings/${cheap.id}/initiate`, {})).rejects.toThrow(
    'TEEN_NOT_ALLOWED',
  )

  const dear = await bookAt(3000)
  expect(dear.reply).toMatchObject({ status: 'waiting' })
  expect(await statusOf(dear.id)).toBe('pending_payment')
  await sandbox.answerLink('approved')
  expect(await statusOf(dear.id)).toBe('confirmed')

  // What comes back is the parent's, and the month's limit is free again.
  const host = sandbox.appOf('owner')
  const { refundTo } = await host<CancellationPreview>('GET', `/bookings/${dear.id}/cancellation`)
  expect(refundTo).toEqual([{ to: 'family', name: 'Wanjiku Njeri', cents: expect.any(Number) }])
  await host('POST', `/bookings/${dear.id}/cancel`, {})
  const { totalCharged } = await teen<Booking>('GET', `/bookings/${dear.id}`)
  expect(sandbox.personOf('parent').record.wallet_balance_cents).toBe(totalCharged)
  expect(sandbox.personOf('teen').record.wallet_balance_cents).toBe(0)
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
