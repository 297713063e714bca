import type { BookingListItem } from '@/core/api/records/booking'
import type { AdventureTicket } from '@/core/api/records/ticket'

import { bookAgain, heldTickets, timeLeft, unfinished } from './unfinished'

const NOW = Date.parse('2027-01-01T23:30:00+03:00')
/** So many hours from now. */
const at = (hours: number) => new Date(NOW + hours * 3_600_000).toISOString()

/** A hold on a pitch, for an hour tomorrow evening, that wasn’t paid in time. */
const booking = (changes: Partial<BookingListItem> = {}): BookingListItem => ({
  id: 'failed',
  bookingRef: 'ZV-2027-0000001',
  status: 'payment_failed',
  renterId: 'asha',
  ownerId: 'brian',
  listingId: 'pitch',
  listing: { title: 'Mpaka Road', category: 'sports_pitch' },
  startDatetime: at(20),
  endDatetime: at(21),
  createdAt: at(-2),
  holdExpiresAt: null,
  totalCharged: 100_000,
  ...changes,
})

const other = (changes: Partial<BookingListItem>) =>
  booking({ id: 'other', status: 'confirmed', ...changes })

test.each<[offered: boolean, when: string, own: BookingListItem[]]>([
  [true, 'the server has closed it', [booking()]],
  [false, 'nobody has approved it', [booking({ waitsForApproval: true })]],
  [true, 'the server hasn’t yet', [booking({ status: 'pending_payment', holdExpiresAt: at(0) })]],
  [false, 'it is two days old', [booking({ createdAt: at(-48) })]],
  [false, 'it would have begun', [booking({ startDatetime: at(0) })]],
  [false, 'the time was booked after all', [booking(), other({ startDatetime: at(20.5) })]],
  [true, 'the hour after it was booked', [booking(), other({ startDatetime: at(21) })]],
  [true, 'another place was booked', [booking(), other({ listingId: 'court' })]],
])('a lost hold is offered again (%s) when %s', (offered, _, own) => {
  expect(unfinished(own, [], NOW).failed.map(({ id }) => id)).toEqual(offered ? ['failed'] : [])
})

test.each([
  ['the same time', {}, 0],
  ['the hour after it', { startDatetime: at(21), endDatetime: at(22) }, 1],
  ['the same time elsewhere', { listingId: 'court' }, 1],
])('a hold is to be paid unless %s is paid already', (_, paid, left) => {
  const held = booking({ status: 'pending_payment', holdExpiresAt: at(0.1) })
  expect(unfinished([held, other(paid)], [], NOW).held).toHaveLength(left)
})

test('a draft goes once its place has been booked', () => {
  const savedAt = NOW - 60_000
  const draft = { key: 'hourly:pitch', kind: 'hourly' as const, listingId: 'pitch', title: 'Mpaka' }
  const drafts = [{ ...draft, startAt: at(5), totalCents: 0, params: {}, savedAt }]
  const left = (createdAt: string) => unfinished([booking({ createdAt })], drafts, NOW).drafts
  expect(left(at(-1))).toHaveLength(1)
  expect(left(at(0))).toHaveLength(0)
})

test('only what is booked by the hour can be tried again for the same time', () => {
  const path = (changes: Partial<BookingListItem>) => bookAgain(booking(changes))
  const review = { pathname: '/book/[listingId]', params: { start: at(20), end: at(21) } }
  expect(path({})).toMatchObject(review)
  for (const changes of [
    { isDayPass: true },
    { isMembership: true },
    { listing: { title: 'Flat', category: 'stays_apartment' as const } },
    { listing: null },
  ]) {
    expect(path(changes)).toEqual({ pathname: '/listing/[id]', params: { id: 'pitch' } })
  }
})

test('a hold of 65 minutes reads 1 h 5 min, and its last seconds a minute', () => {
  expect([at(65 / 60), at(0.001), at(-1)].map((until) => timeLeft(until, NOW))).toEqual([
    '1 h 5 min',
    '1 min',
    '0 min',
  ])
})

test.each([
  ['pending_payment', 0.1, true],
  ['offered', 1, true],
  ['offered', -0.1, false],
  ['confirmed', 1, false],
] as const)('a ticket that is %s for %p hours more is to be paid: %s', (status, hours, isDue) => {
  const ticket = { status, holdExpiresAt: at(hours) } as AdventureTicket
  expect(heldTickets([ticket], NOW)).toHaveLength(isDue ? 1 : 0)
  expect(heldTickets([{ ...ticket, waitsForApproval: true }], NOW)).toEqual([])
})
