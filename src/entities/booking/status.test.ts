import { ownBadge } from './status'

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
  ['leaves other bookings to their status', { ...pack, isMembership: false }, undefined],
  ['leaves a finished pack to its status', { ...pack, status: 'completed' as const }, undefined],
])('the badge of a membership %s', (_, booking, badge) => {
  expect(ownBadge(booking)).toBe(badge)
})

test('a screen that knows the visits is believed over the record', () => {
  expect(ownBadge({ ...pack, visitedToday: true }, false)).toBe('VALID')
  expect(ownBadge(pack, true)).toBe('CHECKED IN TODAY')
})
