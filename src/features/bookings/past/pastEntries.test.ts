import type { PastBooking, PastTicket } from '@/core/api/records/past'

import { countsOf, entriesOf } from './pastEntries'

const at = (day: number) => `2027-01-${String(day).padStart(2, '0')}T10:00:00Z`
const booking = (day: number) => ({ bookingId: `${day}`, endAt: at(day) }) as PastBooking
const ticket = (day: number) => ({ ticketId: `${day}`, startAt: at(day) }) as PastTicket
const keysOf = (...lists: Parameters<typeof entriesOf>) => entriesOf(...lists).map(({ key }) => key)

test('both lists are one, the latest first and bookings before tickets', () => {
  const bookings = [{ items: [booking(9), booking(4)], nextBefore: null }]
  const tickets = [{ items: [ticket(9), ticket(7)], nextBefore: null }]
  expect(keysOf(bookings, tickets)).toEqual(['b-9', 't-9', 't-7', 'b-4'])
})

test('nothing is shown that the next page of the other list could move', () => {
  const first = { items: [booking(9), booking(6)], nextBefore: '6' }
  const tickets = [{ items: [ticket(7), ticket(2)], nextBefore: null }]
  expect(keysOf([first], tickets)).toEqual(['b-9', 't-7', 'b-6'])
  const last = { items: [booking(3)], nextBefore: null }
  expect(keysOf([first, last], tickets)).toEqual(['b-9', 't-7', 'b-6', 'b-3', 't-2'])
})

test('a kind that nobody counted has none', () => {
  const none = { items: [], nextBefore: null }
  const counts = countsOf(
    { ...none, total: 5, byGroup: { stays: 1, places: 4 } },
    { ...none, total: 2, byKind: { event: 2 } },
  )
  expect(counts).toEqual({ all: 7, stays: 1, places: 4, adventure: 0, event: 2, class: 0 })
})
