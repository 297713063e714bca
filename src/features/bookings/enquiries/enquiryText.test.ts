import type { EnquiryListItem } from '@/core/api/records/enquiry'

import { rowOf } from './enquiryText'

const VENUE: EnquiryListItem = {
  id: '1',
  status: 'quoted',
  listing: { title: 'Garden' },
  renterName: 'Asha',
  eventType: 'wedding',
  startDatetime: '2027-02-06T12:00:00Z',
  guestCount: 1,
}
const FLIGHT = { routeFrom: 'Wilson', routeTo: 'Wilson', eventType: 'scenic' }
const BOOKING = { id: '2', status: 'cancelled_renter', bookingRef: 'ZV-2027-0000123' } as const
const changesRequested = { message: 'Later, please' }

test.each([
  ['renter', {}, 'QUOTE RECEIVED', false],
  ['renter', { changesRequested }, 'WAITING FOR UPDATED QUOTE', false],
  ['owner', { changesRequested }, 'CHANGES REQUESTED — REVISE QUOTE', true],
  ['owner', { status: 'pending' }, 'REPLY WITHIN 24 H', true],
  ['owner', { status: 'accepted', changesRequested }, 'ACCEPTED — AWAITING PAYMENT', false],
  ['renter', { status: 'booked' }, 'BOOKED', false],
  ['owner', { status: 'booked', booking: { ...BOOKING, status: 'active' } }, 'BOOKED', false],
  ['renter', { status: 'booked', booking: BOOKING }, 'CANCELLED', false],
  ['owner', { status: 'booked', booking: BOOKING }, 'CANCELLED', false],
] as const)('the %s of one with %j reads %s', (side, more, caption, needsReply) => {
  expect(rowOf({ ...VENUE, ...more }, side)).toMatchObject({ caption, needsReply })
})

test('a row says what is asked for, and what the quote offers', () => {
  expect(rowOf(VENUE, 'owner').summary).toBe('Wedding · Sat, 6 Feb · 1 guests · Asha')
  expect(rowOf({ ...VENUE, ...FLIGHT }, 'renter').summary).toBe(
    '✈️ Scenic flight · Wilson · Sat, 6 Feb · 1 passenger',
  )
  const quote = { version: 3, amountCents: 9_000_000, items: [], expiresAt: '' }
  const startDatetime = '2027-02-07T12:00:00Z'
  expect(rowOf({ ...VENUE, quote: { ...quote, startDatetime } }, 'renter').quote).toBe(
    'Quote KES 90,000 · v3 · new time Sun, 7 Feb',
  )
})
