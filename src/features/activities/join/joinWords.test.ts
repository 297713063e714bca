/*
 * Checks when a pass or pack covers a date, and which words the button and the waitlist note use.
 * The tables build on small helpers that fill in only the fields the tested functions need.
 */
import type { OwnPack, OwnPass } from '@/core/api/records/activity'
import { kes } from '@/rules'

import { covering } from '../passes/covering'
import { joinTitle, waitlistText } from './joinWords'

/**
 * Lies inside the period that own gives by default, so a row fails to cover only because of what
 * it overrides.
 */
const DATE = '2027-01-12T15:00:00.000Z'
/**
 * One object stands for a pass or a pack: giving it classesTotal makes it a pack.
 */
const own = (more: object = {}) =>
  ({ status: 'active', startsAt: '2027-01-01', endsAt: '2027-02-01', ...more }) as OwnPass & OwnPack
const activity = (pass: OwnPass[], pack: OwnPack[]) =>
  ({ pass: { mine: pass }, pack: { mine: pack } }) as Parameters<typeof covering>[0]

// The end is exclusive: a pass whose endsAt equals the date doesn't cover it. With 8 classes, 7
// used leaves one to spend and 8 used leaves none.
test.each([
  ['a month that runs', activity([own()], []), true],
  ['one that ends as the class begins', activity([own({ endsAt: DATE })], []), false],
  ['one that isn’t paid', activity([own({ status: 'pending' })], []), false],
  ['a pack with a class left', activity([], [own({ classesTotal: 8, classesUsed: 7 })]), true],
  ['a used-up pack', activity([], [own({ classesTotal: 8, classesUsed: 8 })]), false],
])('%s covers a date: %#', (_, passes, covers) => {
  expect(covering(passes, DATE) !== null).toBe(covers)
})

/**
 * Each row overrides this order. It has a price, so the pack row also proves that a pass goes
 * before the price.
 */
const order = { isEvent: false, isWaitlist: false, spots: 2, totalCents: kes(1000), pass: null }
test.each([
  ['Hold 2 spots & pay', {}],
  ['Hold 1 ticket & pay', { isEvent: true, spots: 1 }],
  ['Charge Savanna KES 1,000', { company: 'Savanna' }],
  ['Join the waitlist', { isWaitlist: true }],
  ['Join with my pack', { pass: own({ classesTotal: 8 }), spots: 1 }],
  ['Join for free', { totalCents: 0 }],
])('the button says "%s"', (title, more) => expect(joinTitle({ ...order, ...more })).toBe(title))

// The patterns end in $, so they also check that the sentence about the pack is absent in the
// first two rows.
test.each([
  [true, null, /and have 2 hours to pay\.$/],
  [false, own(), /and joined automatically\.$/],
  [
    false,
    own({ classesTotal: 8 }),
    /automatically\. Until then, waiting keeps 1 class of your pack\.$/,
  ],
])('whoever waits knows what comes of it: %#', (costs, pass, words) => {
  expect(waitlistText(costs, pass)).toMatch(words)
})
