import { lookOf } from './status'

const pack = { status: 'active', isMembership: true, packVisits: 10 } as const

test.each([
  ['counts the visits left of a pack', { ...pack, visitsUsed: 3 }, 'VALID · 7 VISITS LEFT'],
  ['never counts below none', { ...pack, visitsUsed: 12 }, 'VALID · 0 VISITS LEFT'],
  ['counts nothing it wasn’t told', pack, 'VALID'],
  ['has nothing to count for a month', { ...pack, packVisits: null, visitsUsed: 3 }, 'VALID'],
  ['says who is in already', { ...pack, visitedToday: true }, 'CHECKED IN TODAY'],
  [
    'says why nobody has paid',
    { status: 'payment_failed' as const, waitsForApproval: true },
    'NOT APPROVED',
  ],
  ['leaves other bookings to their status', { ...pack, isMembership: false }, 'ACTIVE NOW'],
  ['leaves a finished pack to its status', { ...pack, status: 'completed' as const }, 'COMPLETED'],
])('the badge of a membership %s', (_, booking, badge) => {
  expect(lookOf(booking).label).toBe(badge)
})

test('whoever never came has completed nothing, on the page and in lists', () => {
  const over = { status: 'completed' } as const
  expect(lookOf(over).label).toBe('COMPLETED')
  expect(lookOf({ ...over, isNoShow: true }).label).toBe('NO-SHOW')
  const timer = { actualStart: null, status: 'no_show' } as const
  expect(lookOf({ ...over, timer }).label).toBe('NO-SHOW')
  expect(lookOf({ timer, status: 'disputed' }).label).toBe('DISPUTED')
})
