import type { Adventure, AdventureSummary } from '@/core/api/records/activity'
import { ADVENTURE_MAX_PHOTOS, HOUR_MS } from '@/rules'

import type { Role } from '../people/seed'
import { openSandbox, tuesdayAt } from '../testClient'

const HIKE = {
  type: 'hike',
  title: 'Longonot crater rim',
  description: 'Up by nine, around the rim, and down for lunch.',
  difficulty: 'hard',
  meeting_point: 'KWS gate',
  latitude: -0.91,
  longitude: 36.45,
  price_cents: 150_000,
  capacity: 20,
  duration_mins: 300,
  cancellation_policy: 'standard',
  start_at: new Date(tuesdayAt('06:30', 7)).toISOString(),
}
const WEEKLY = { ...HIKE, start_at: undefined, weekdays: [6], start_time: '06:30' }

const open = () => {
  const sandbox = openSandbox()
  const publish = (body: object, role: Role = 'captain') =>
    sandbox.appOf(role)<Adventure>('POST', '/adventures', body)
  return { ...sandbox, publish }
}

test('what somebody publishes is found and has its dates', async () => {
  const { appOf, publish } = open()
  const once = await publish(HIKE)
  const weekly = await publish({ ...WEEKLY, kind: 'class', type: 'yoga' })
  expect(once.sessions.map(({ startAt }) => startAt)).toEqual([HIKE.start_at])
  expect(weekly.sessions).toHaveLength(4)
  const found = await appOf('renter')<AdventureSummary[]>('GET', '/adventures?sort=soon')
  expect(found.map(({ id }) => id)).toEqual(expect.arrayContaining([once.id, weekly.id]))
})

test.each<[string, object, Role]>([
  ['KYC_REQUIRED', HIKE, 'newcomer'],
  ['START_TOO_SOON', { ...HIKE, start_at: new Date(tuesdayAt('10:00') + HOUR_MS / 2) }, 'captain'],
  ['WEEKLY_MAX_ONE_DAY', { ...WEEKLY, duration_mins: 2880 }, 'captain'],
  ['MIN_ABOVE_CAPACITY', { ...HIKE, min_participants: 21 }, 'captain'],
  ['VALIDATION_FAILED', { ...HIKE, kind: 'class', type: 'yoga', capacity: 201 }, 'captain'],
])('refuses with %s', async (code, body, role) => {
  const { publish } = open()
  await expect(publish(body, role)).rejects.toThrow(code)
  await expect(publish({ ...HIKE, price_cents: 0 }, role)).resolves.toMatchObject({ isHost: true })
})

test('a photo that is sent again is still one, also when there is room for no other', async () => {
  const { appOf, publish, world } = open()
  const { id } = await publish(HIKE)
  const host = appOf('captain')
  const uploaded = async () => {
    const path = `/adventures/${id}/photos/upload-target`
    const { public_id } = await host<{ public_id: string }>('POST', path)
    world.uploads.set(public_id, new ArrayBuffer(4))
    return public_id
  }
  const send = (public_id: string) => host('POST', `/adventures/${id}/photos`, { public_id })

  for (let nth = 1; nth < ADVENTURE_MAX_PHOTOS; nth += 1) await send(await uploaded())
  const last = await uploaded()
  await send(last)
  await send(last)
  expect((await host<Adventure>('GET', `/adventures/${id}`)).photos).toHaveLength(
    ADVENTURE_MAX_PHOTOS,
  )
  await expect(send(await uploaded())).rejects.toThrow('PHOTO_LIMIT_REACHED')
})

test('what began free takes no money either before its host’s ID is checked', async () => {
  const { appOf, publish } = open()
  const night = { ...HIKE, kind: 'event', type: 'party', price_cents: 0 }
  const tier = { name: 'VIP', price_cents: 100_000, capacity: 5, active: true }
  const { id } = await publish(night, 'newcomer')
  const host = appOf('newcomer')
  await expect(host('POST', `/adventures/${id}/tiers`, { tiers: [tier] })).rejects.toThrow('KYC')
  await expect(host('PATCH', `/adventures/${id}`, { contributions_open: true })).rejects.toThrow(
    'KYC',
  )
  await host('POST', `/adventures/${id}/tiers`, { tiers: [{ ...tier, price_cents: 0 }] })
})
