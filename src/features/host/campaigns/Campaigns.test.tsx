import type { OwnerCampaign } from '@/core/api/records/campaign'
import { listingId } from '@sandbox/listings/place'
import { createSandbox, loseConnection, openApp, useSandbox } from '@test/openApp'
import { button, pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { Campaigns } from './Campaigns'
import { percentsOf, usualPercent } from './entry'

const PITCH = listingId('mpaka-five')

test('a place joins at a price, keeps it when the line drops, and leaves when its owner is sure', async () => {
  const sandbox = createSandbox()
  const pitch = sandbox.world.listings.get(PITCH)!
  // The only place of its owner, so that there is one button of each kind.
  for (const [id, { ownerId }] of sandbox.world.listings) {
    if (ownerId === pitch.ownerId && id !== PITCH) sandbox.world.listings.delete(id)
  }
  await openApp('/owner/campaigns', {
    routes: { 'owner/campaigns': Campaigns },
    sandbox,
    as: 'owner',
  })
  await see('Out and About')
  await press('Join: Mpaka Road Five-a-side, Out and About')
  await press('30%')
  await press('10')
  await see(/and how many are left near the end\.$/)
  loseConnection()
  await press('Join at 30% off')
  await see(/⚠️/)
  useSandbox(sandbox)
  await press('Join at 30% off')
  await see('✓ In · 30% off · 0 of 10 taken')
  expect(pitch.inside.offers).toEqual([
    expect.objectContaining({ kind: 'campaign', percent: 30, maxBookings: 10 }),
  ])

  await press('Leave Out and About')
  await press('Leave')
  await button('Join: Mpaka Road Five-a-side, Out and About')
  expect(pitch.inside.offers.every(({ endsAt }) => endsAt <= Date.now())).toBe(true)
})

test('a discount that was lowered elsewhere stays when only the number of bookings is changed', async () => {
  const sandbox = createSandbox()
  await openApp('/owner/campaigns', {
    routes: { 'owner/campaigns': Campaigns },
    sandbox,
    as: 'owner',
  })
  await press('Join: Mpaka Road Five-a-side, Long Weekend')
  await press('40%')
  await press('Join at 40% off')
  await see('✓ In · 40% off')
  const { offers } = sandbox.world.listings.get(PITCH)!.inside
  offers.find(({ percent }) => percent === 40)!.percent = 15

  await press('Change: Mpaka Road Five-a-side, Long Weekend')
  await press('10')
  await press('Save')
  await see('✓ In · 15% off · 0 of 10 taken')
})

test('a slow answer leaves the place alone that has been opened since', async () => {
  const sandbox = createSandbox()
  await openApp('/owner/campaigns', {
    routes: { 'owner/campaigns': Campaigns },
    sandbox,
    as: 'owner',
  })
  await press('Join: Mpaka Road Five-a-side, Out and About')
  slowDown(/campaigns\/.+\/listings/, 2000)
  await press('Join at 20% off')
  await press('Join: School Lane Seven-a-side, Out and About')
  await press('30%')
  await see('✓ In · 20% off')
  await pass(1000)
  await button('Join at 30% off')
})

test.each([
  [10, 40, [10, 15, 20, 25, 30, 35, 40], 20],
  [25, 50, [25, 30, 35, 40, 45, 50], 25],
  [10, 15, [10, 15], 15],
  [12, 30, [12, 17, 22, 27], 22],
])('a campaign from %i to %i%% offers its steps', (minPercent, maxPercent, percents, usual) => {
  const campaign = { minPercent, maxPercent } as OwnerCampaign
  expect(percentsOf(campaign)).toEqual(percents)
  expect(usualPercent(campaign)).toBe(usual)
})
