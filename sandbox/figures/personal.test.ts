import type { HostStats, PersonalInsights } from '@/core/api/records/figures'
import { HOUR_MS, kes } from '@/rules'

import { openSandbox, time, tuesdayAt } from '../testClient'

const read = (sandbox: ReturnType<typeof openSandbox>, role: 'renter' | 'owner' | 'newcomer') =>
  sandbox.appOf(role)<PersonalInsights>('GET', '/me/insights?months=3')

test('money counts once it is paid, less what comes back; an outing once somebody went', async () => {
  const sandbox = openSandbox()
  const before = await read(sandbox, 'renter')
  const booking = await sandbox.book('renter', time('18:00', '19:00', { daysLater: 1 }))
  const paid = await read(sandbox, 'renter')
  expect(paid.thisMonth.spentCents - before.thisMonth.spentCents).toBe(
    booking.totalCharged - booking.depositAmount,
  )
  expect(paid.totals.count).toBe(before.totals.count)

  await sandbox.appOf('owner')('POST', `/bookings/${booking.id}/cancel`)
  expect((await read(sandbox, 'renter')).thisMonth.spentCents).toBe(before.thisMonth.spentCents)
})

test('the parts make up the whole, month by month and day by day', async () => {
  const sandbox = openSandbox()
  const { series, totals, byDay, weekdays, byTimeOfDay } = await read(sandbox, 'renter')
  const sum = (counts: readonly number[]) => counts.reduce((total, count) => total + count, 0)
  expect(series.map(({ month }) => month)).toEqual(['2026-11', '2026-12', '2027-01'])
  expect(totals.count).toBeGreaterThan(0)
  expect(sum(series.map(({ count }) => count))).toBe(totals.count)
  expect(sum(series.map(({ spentCents }) => spentCents))).toBe(totals.spentCents)
  expect(sum(byDay)).toBe(totals.count)
  expect(sum(Object.values(byTimeOfDay))).toBe(totals.count)
  expect(weekdays.weekday + weekdays.weekend).toBe(totals.count)
  expect(weekdays.weekdaySpentCents + weekdays.weekendSpentCents).toBe(totals.spentCents)
})

test('a host has earned what “My listings” says', async () => {
  const sandbox = openSandbox()
  sandbox.passUntil(tuesdayAt('10:00') + 3 * HOUR_MS)
  const { earnedThisMonth } = await sandbox.appOf('owner')<HostStats>('GET', '/bookings/stats')
  const { thisMonth, earns } = await read(sandbox, 'owner')
  expect(earnedThisMonth).toBeGreaterThan(kes(100))
  expect(thisMonth.earnedCents).toBe(earnedThisMonth)
  expect(earns).toBe(true)
})

test('somebody new has nothing to compare with, and sees what their first money was for', async () => {
  const sandbox = openSandbox()
  const { thisMonth, totals } = await read(sandbox, 'newcomer')
  expect(thisMonth).toMatchObject({ prevSpentCents: null, prevCount: null })
  expect(totals).toMatchObject({ count: 0, spentCents: 0 })

  const booking = await sandbox.book('newcomer', time('18:00', '19:00', { daysLater: 1 }))
  const spentCents = booking.totalCharged - booking.depositAmount
  expect((await read(sandbox, 'newcomer')).categories).toEqual([
    { name: 'Pitch', count: 0, spentCents },
  ])
})
