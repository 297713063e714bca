import type { ServiceMenu } from '@/core/api/records/listing'
import { kes, policiesFor } from '@/rules'

import { openSandbox } from '../testClient'

const service = (change = {}) => ({
  name: 'Deep tissue',
  duration_min: 60,
  price_cents: kes(2500),
  where: 'shop',
  ...change,
})

test('a provider says where they work and what they offer, as far as their kind may', async () => {
  const sandbox = openSandbox()
  const app = sandbox.appOf('captain')
  const { id } = await app<{ id: string }>('POST', '/listings', {
    category: 'services_massage',
    title: 'Kwa Amina',
    capacity: 1,
    description: 'Calm hands, twenty years of them.',
    latitude: -1.28,
    longitude: 36.82,
    cancellation_policy: policiesFor('services')[0],
  })
  const path = `/listings/${id}/services`
  expect(await app<ServiceMenu>('GET', path)).toMatchObject({
    settings: null,
    items: [],
    homeAllowed: false,
    homeProblem: 'HOME_MASSAGE_NOT_YET',
  })
  const settings = { at_shop: true, at_home: false, travel_radius_km: 10, travel_fee_cents: 0 }
  const refused = { ...settings, at_home: true }
  await expect(app('PUT', `${path}/settings`, refused)).rejects.toThrow('HOME_MASSAGE_NOT_YET')
  await expect(
    app('PUT', `${path}/settings`, { ...settings, travel_fee_cents: kes(3500) }),
  ).rejects.toThrow('INVALID_TRAVEL')
  await app('PUT', `${path}/settings`, settings)

  const { items } = await app<ServiceMenu>('PUT', `${path}/items`, { items: [service()] })
  const renamed = service({ id: items[0]?.id, name: 'Very deep tissue' })
  const changed = await app<ServiceMenu>('PUT', `${path}/items`, { items: [renamed, service()] })
  expect(changed.items.map((item) => item.name)).toEqual(['Very deep tissue', 'Deep tissue'])
  expect(changed.items[0]?.id).toBe(items[0]?.id)
})
