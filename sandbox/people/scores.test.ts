import type { Booking } from '@/core/api/records/booking'
import type { ScoreSummary } from '@/core/api/records/score'
import { NEW_RENTER_START_SCORE } from '@/rules'

import { openSandbox } from '../testClient'
import { moveOwnerScore, moveScore, ownerShown } from './scores'
import { PEOPLE } from './seed'

const read = (sandbox: ReturnType<typeof openSandbox>, role: (typeof PEOPLE)[number]['role']) =>
  sandbox.appOf(role)<ScoreSummary>('GET', '/scores/me')

test('everybody’s history leads to the score they have', async () => {
  const sandbox = openSandbox()
  for (const { role, record } of PEOPLE) {
    const { renter, history } = await read(sandbox, role)
    const moved = history.reduce((sum, { points }) => sum + points, NEW_RENTER_START_SCORE)
    const built = renter.dimensions.reduce((sum, { points }) => sum + points, 0)
    expect([role, moved, built]).toEqual([
      role,
      record.zuvo_score,
      record.zuvo_score - NEW_RENTER_START_SCORE,
    ])
    expect(history[0]?.scoreAfter).toBe(record.zuvo_score)
  }
})

test('a score ends at the top of the scale, and some events count once', async () => {
  const sandbox = openSandbox()
  const { record, id } = sandbox.personOf('venueHost')
  record.zuvo_score = 995
  for (let time = 0; time < 2; time++) moveScore(sandbox.world, id, 'kycVerified')
  const { renter, history } = await read(sandbox, 'venueHost')
  expect(renter).toMatchObject({ score: 1000, band: 'elite' })
  expect(history.filter(({ reason }) => reason === 'ID verified')).toEqual([
    expect.objectContaining({ points: 5, scoreAfter: 1000 }),
  ])
})

test('what renters read of a host is what the host reads', async () => {
  const sandbox = openSandbox()
  const { id } = sandbox.personOf('owner')
  moveOwnerScore(sandbox.world, id, 'cleanOwnerCompletion')
  const { owner, renter } = await read(sandbox, 'owner')
  expect(owner).toEqual({ score: 866, completions: 1241, publicVisibility: 'number' })
  expect(renter.score).toBe(861)
  expect(ownerShown(sandbox.world, id)).toMatchObject({ ownerScore: 866, completions: 1241 })
})

test('a booking that is called off late costs whoever did it', async () => {
  const sandbox = openSandbox()
  const asha = sandbox.appOf('renter')
  const bookings = await asha<Booking[]>('GET', '/bookings')
  const soon = bookings.find(({ status }) => status === 'confirmed')
  if (!soon) throw new Error('Asha has a booking to come')
  sandbox.passUntil(Date.parse(soon.startDatetime) - 60 * 60_000)
  await asha('POST', `/bookings/${soon.id}/cancel`)
  const { renter, history } = await read(sandbox, 'renter')
  expect(history[0]).toMatchObject({ reason: 'Cancelled late', points: -10 })
  expect(renter.score).toBe((history[1]?.scoreAfter ?? 0) - 10)
})
