import type { ReferralSummary } from '@/core/api/records/referral'
import { kes } from '@/rules'

import { openSandbox, time } from '../testClient'

/** Daniel comes through Asha's invite. */
async function invited() {
  const sandbox = openSandbox()
  const [asha, daniel] = [sandbox.appOf('renter'), sandbox.appOf('newcomer')]
  const { code } = await asha<ReferralSummary>('GET', '/referrals/me')
  await daniel('POST', '/referrals/claim', { code: code.toLowerCase() })
  const credit = async (app: typeof asha) =>
    (await app<ReferralSummary>('GET', '/referrals/me')).creditCents
  return { ...sandbox, asha, daniel, credit }
}

test('a friend’s first paid booking brings one reward, which is told once', async () => {
  const { asha, book, credit, world } = await invited()
  expect(await credit(asha)).toBe(0)
  await book('newcomer', time('18:00', '19:00', { daysLater: 1 }))
  await book('newcomer', time('18:00', '19:00', { daysLater: 2 }))
  expect(await asha('GET', '/referrals/me')).toMatchObject({
    invited: 1,
    rewarded: 1,
    earnedCents: kes(200),
    creditCents: kes(200),
  })
  expect(world.sent.filter(({ route }) => route === '/invite')).toHaveLength(1)
})

test('a friend’s code is good until a booking is paid that isn’t called off', async () => {
  const { appOf, book } = openSandbox()
  const daniel = appOf('newcomer')
  const { id } = await book('newcomer', time('18:00', '19:00', { daysLater: 1 }))
  await appOf('owner')('POST', `/bookings/${id}/cancel`)
  expect(await daniel('GET', '/referrals/me')).toMatchObject({ canEnterCode: true })
  await book('newcomer', time('18:00', '19:00', { daysLater: 1 }))
  expect(await daniel('GET', '/referrals/me')).toMatchObject({ canEnterCode: false })
  await expect(daniel('POST', '/referrals/claim', { code: 'K7M2QX' })).rejects.toThrow(
    'REFERRAL_AFTER_BOOKING',
  )
})

test('credit comes back with a price that is paid back whole', async () => {
  const { appOf, book, credit, daniel } = await invited()
  const { id } = await book('newcomer', time('18:00', '19:00', { daysLater: 3 }))
  expect(await credit(daniel)).toBeLessThan(kes(200))
  await appOf('owner')('POST', `/bookings/${id}/cancel`)
  expect(await credit(daniel)).toBe(kes(200))
})
