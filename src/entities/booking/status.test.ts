import { membershipBadge } from './status'

const pack = { status: 'active', isMembership: true, packVisits: 10 } as const

test.each([
  ['counts the visits left of a pack', { ...pack, visitsUsed: 3 }, 'VALID · 7 VISITS LEFT'],
  ['never counts below none', { ...pack, visitsUsed: 12 }, 'VALID · 0 VISITS LEFT'],
  ['counts nothing it wasn’t told', pack, 'VALID'],
  ['has nothing to count for a month', { ...pack, packVisits: null, visitsUsed: 3 }, 'VALID'],
  ['says who is in already', { ...pack, visitedToday: true }, 'CHECKED IN TODAY'],
  ['leaves other bookings to their status', { ...pack, isMembership: false }, undefined],
  ['leaves a finished pack to its status', { ...pack, status: 'completed' as const }, undefined],
])('the badge of a membership %s', (_, booking, badge) => {
  expect(membershipBadge(booking)).toBe(badge)
})

test('a screen that knows the visits is believed over the record', () => {
  expect(membershipBadge({ ...pack, visitedToday: true }, false)).toBe('VALID')
  expect(membershipBadge(pack, true)).toBe('CHECKED IN TODAY')
})
