/*
 * Checks the wording of a notice period, the notice a category starts with and which values count
 * as a choice.
 */
import type { ListingCategory } from './categories'
import { defaultNoticeMinutes, isNoticeOption, noticeLabel } from './notice'

// 90 minutes stay one amount, as halves are allowed; 100 don't, so the 40 left over are worded by
// a second call.
test.each([
  [-5, 'None: book now if free'],
  [0, 'None: book now if free'],
  [1, '1 minute'],
  [30, '30 minutes'],
  [60, '1 hour'],
  [90, '1.5 hours'],
  [100, '1 hour 40 minutes'],
  [360, '6 hours'],
  [1440, '1 day'],
  [1500, '1 day 1 hour'],
  [2880, '2 days'],
])('%d minutes read "%s"', (minutes, label) => {
  expect(noticeLabel(minutes)).toBe(label)
})

test.each<[ListingCategory, number]>([
  ['workspace_office', 120],
  ['workspace_meeting_room', 0],
  ['stays_cottage', 0],
  ['services_chef', 60],
  ['aircraft_helicopter', 1440],
  ['venue_hall', 1440],
  ['van', 120],
])('%s starts with %d minutes of notice', (category, minutes) => {
  expect(defaultNoticeMinutes(category)).toBe(minutes)
})

test('only the offered choices are accepted, as numbers', () => {
  // '60' fails as a string: `includes` doesn't convert.
  expect([60, 45, '60', null].map(isNoticeOption)).toEqual([true, false, false, false])
})
