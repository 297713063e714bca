/*
 * Checks the button title, the payout sentence and the proposed next date against records fetched
 * from a sandbox. Each case may lay a few changed fields over its record, and passes in a fixed
 * time where the result depends on the clock.
 */
import type { Adventure } from '@/core/api/records/activity'
import { activityId } from '@sandbox/activities/named'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'

import { anotherDate, payoutText, wayIn } from './adventure'

/**
 * The role matters: wayIn gives a host nothing, so its cases are read as a renter.
 */
const seenBy = (role: 'renter' | 'activityHost', key: string) =>
  openSandbox().appOf(role)<Adventure>('GET', `/adventures/${activityId(key)}`)

/**
 * Its wide span covers whichever date comes next.
 */
const PASS = {
  mine: [{ status: 'active', startsAt: '2000-01-01', endsAt: '2100-01-01' }],
} as NonNullable<Adventure['pass']>

// An undefined title means that no button is expected.
test.each<[string, string, Partial<Adventure>, string | undefined]>([
  ['a class', 'sunrise-yoga', {}, 'Join · KES 800'],
  ['a full event', 'wine-tasting', {}, 'Join the waitlist · KES 3,500'],
  ['a free event', 'river-cleanup', {}, 'Get tickets · Free'],
  ['ticket types', 'rooftop-night', {}, 'Get tickets · from KES 1,000'],
  ['free ticket types', 'rooftop-night', { priceCents: 0 }, 'Get tickets · Free'],
  ['a class that a pass covers', 'sunrise-yoga', { pass: PASS }, 'Join with my pass'],
  ['ticket types without a date', 'rooftop-night', { sessions: [] }, undefined],
  ['a fundraiser', 'borehole', { ticketing: false }, '🤝 Contribute'],
  ['a paused class', 'sunrise-yoga', { status: 'paused' }, undefined],
  ['a date that was called off', 'called-off', {}, undefined],
])('the way into %s', async (_, key, differences, title) => {
  const a = { ...(await seenBy('renter', key)), ...differences }
  expect(wayIn(a, tuesdayAt('10:00'))?.title).toBe(title)
})

// For example, KES 3,325 is 3,500 less 5%.
test.each<[string, Partial<Adventure>, RegExp]>([
  ['ngong-hike', {}, /^You get KES 1,116 per person,/],
  ['wine-tasting', {}, /^You get KES 3,325 per person,/],
  ['rooftop-night', {}, /each ticket’s price .* less ZUVO’s 5%/],
  ['borehole', { ticketing: false, priceCents: 0 }, /^You get every contribution less ZUVO’s 5%/],
  ['river-cleanup', {}, /^Free to join/],
])('the host of %s with %p is told what they really get', async (key, differences, text) => {
  expect(payoutText({ ...(await seenBy('activityHost', key)), ...differences })).toMatch(text)
})

// 22:30 UTC is 01:30 the next day in Nairobi, three hours ahead. Seven days on, that gives 01:30
// on 19 January, written as 22:30 UTC on the 18th. Without any session, the time of day comes from
// the clock passed in.
test('another date keeps the last one’s time of day in Nairobi', async () => {
  const early = { startAt: '2027-01-20T22:30:00.000Z' } as Adventure['sessions'][number]
  const a = { ...(await seenBy('activityHost', 'ngong-hike')), sessions: [early] }
  expect(anotherDate(a, 7, tuesdayAt('23:30')).toISOString()).toBe('2027-01-18T22:30:00.000Z')
  expect(anotherDate({ ...a, sessions: [] }, 14, tuesdayAt('06:45')).getTime()).toBe(
    tuesdayAt('06:45', 14),
  )
})
