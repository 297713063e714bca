import { DAY_MS } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import {
  createSandbox,
  loseAnswers,
  openApp,
  screen,
  useSandbox as connectTo,
  waitFor,
} from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'

import { Offers } from './Offers'
import { earningsAt, kindsFor } from './terms'

const PITCH = listingId('mpaka-five')

const open = async (id = PITCH, sandbox = createSandbox()) => {
  await openApp(`/owner/offers/${id}`, {
    routes: { 'owner/offers/[id]': Offers, 'owner/manage/[id]': standIn('Manage') },
    sandbox,
    as: 'owner',
  })
  return sandbox.world.listings.get(id)!.inside
}

test('an owner starts an offer, and another one in its place, and ends it when sure', async () => {
  const inside = await open()
  await see('KES 1,900 instead of KES 2,375')
  await press('⏱️ Last-minute')
  await press('30%')
  await press('2 hours')
  await press('Start 30% last-minute offer')
  await see('Last-minute · 30% off · within 2 h')
  expect(inside.offers.at(-1)).toMatchObject({ kind: 'last_minute', windowMinutes: 120 })

  await see('✓ Your offer is live')
  await press('20%')
  await see('This replaces your live last-minute offer.')
  await press('End Last-minute')
  await press('Keep it')
  await pass(1_000)
  expect(inside.offers.at(-1)?.endsAt).toBeGreaterThan(Date.now())
  await press('End Last-minute')
  await press('End offer')
  await waitFor(() => expect(screen.queryByText('Live now')).not.toBeOnTheScreen())
  expect(inside.offers.at(-1)?.endsAt).toBeLessThanOrEqual(Date.now())
})

test('whoever has just raised the price reads from when on offers are possible', async () => {
  const sandbox = createSandbox()
  sandbox.world.listings.get(PITCH)!.inside.priceRaisedAt = Date.now() - 29 * DAY_MS
  await open(PITCH, sandbox)
  await see(/^You raised your price recently/)
  expect(screen.queryByText(/^Start/)).toBeNull()
})

test('an offer whose answer got lost is said to have failed, and can be started again', async () => {
  const sandbox = createSandbox()
  const inside = await open(PITCH, sandbox)
  await see('👋 First visit')
  loseAnswers(/\/offers$/)
  await press('Start 20% first visit offer')
  await see(/⚠️/)
  connectTo(sandbox)
  await press('Start 20% first visit offer')
  await see('First visit · 20% off')
  expect(inside.offers.filter(({ endsAt }) => endsAt > Date.now())).toHaveLength(1)
})

test('an offer that its host comes back to is live again, also after a lost answer', async () => {
  const sandbox = createSandbox()
  const inside = await open(PITCH, sandbox)
  await see('👋 First visit')
  loseAnswers(/\/offers$/)
  await press('Start 20% first visit offer')
  await see(/⚠️/)
  connectTo(sandbox)
  for (const percent of [30, 20]) {
    await press(`${percent}%`)
    await press(`Start ${percent}% first visit offer`)
    await see(`First visit · ${percent}% off`)
    expect(inside.offers.at(-1)).toMatchObject({ percent })
  }
})

test.each([
  ['60 days old', false, 60, ['first_visit', 'launch', 'last_minute']],
  ['older', false, 61, ['first_visit', 'last_minute']],
  ['a new stay', true, 3, ['first_visit', 'launch']],
])('a place that is %s can have the offers that make sense there', (_, isStay, days, kinds) => {
  const now = Date.parse('2027-03-01T12:00:00Z')
  expect(kindsFor(isStay, new Date(now - days * DAY_MS).toISOString(), now)).toEqual(kinds)
})

test.each([
  [{ pricePerHour: 150_000 }, false, { unit: 'hour', discountCents: 30_000, netCents: 114_000 }],
  [{ pricePerDay: 400_000 }, true, { unit: 'night', netCents: 304_000 }],
  [{ pricePerDay: 400_000 }, false, { unit: 'day' }],
  [{}, false, null],
])('what is left of %o after 20%%', (listing, isStay, earnings) => {
  const found = earningsAt(listing, isStay, 20)
  if (earnings) expect(found).toMatchObject(earnings)
  else expect(found).toBeNull()
})
