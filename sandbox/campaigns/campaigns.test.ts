import type { Campaign } from '@/core/api/records/campaign'
import type { ListingSummary } from '@/core/api/records/listing'

import { openSandbox } from '../testClient'

test('a campaign leads to the places that take part in it, of every group or of one', async () => {
  const app = openSandbox().appOf('renter')
  const [campaign] = await app<Campaign[]>('GET', '/campaigns/live')
  expect(campaign).toMatchObject({ phase: 'live', groups: expect.arrayContaining(['sports']) })
  const path = `/campaigns/${campaign!.slug}/listings`
  const all = await app<{ listings: ListingSummary[] }>('GET', path)
  const desks = await app<{ listings: ListingSummary[] }>('GET', `${path}?group=workspace`)
  expect(desks.listings.length).toBeGreaterThan(0)
  expect(desks.listings.length).toBeLessThan(all.listings.length)
  expect(all.listings.every(({ offer_badge }) => offer_badge)).toBe(true)
})
