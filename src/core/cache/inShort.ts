import type { Query } from '@tanstack/react-query'

import type { BookingListItem } from '@/core/api/records/booking'
import type { ChatMessages } from '@/core/api/records/chat'
import type { ListingSummary } from '@/core/api/records/listing'

const NOT_OVER = ['pending_payment', 'confirmed', 'active']

/** What isn't over: somebody's own bookings before those of their guests, and the soonest first. */
function comingUp(bookings: readonly BookingListItem[], meId: string) {
  const isGuest = ({ renterId }: BookingListItem) => Number(renterId !== meId)
  return bookings
    .filter(({ status }) => NOT_OVER.includes(status))
    .sort(
      (one, other) =>
        isGuest(one) - isGuest(other) ||
        Date.parse(one.startDatetime) - Date.parse(other.startDatetime),
    )
}

/** As many as take so many characters together, from the first. Null where there is room for none. */
function thatFit<Part>(parts: readonly Part[], room: number): Part[] | null {
  let left = room
  const end = parts.findIndex((part) => (left -= JSON.stringify(part).length + 1) < 0)
  return end === 0 ? null : parts.slice(0, end < 0 ? undefined : end)
}

const isBookings = ({ queryKey: [root, whose] }: Query) => root === 'bookings' && !whose
const isNearby = ({ queryKey: [root] }: Query) => root === 'nearby'
const isConversation = ({ queryKey: [root, kind] }: Query) => root === 'chat' && kind === 'thread'

/** Its answer can have thousands of parts, of which some are better than none. */
export const isWorthInPart = (query: Query) =>
  isBookings(query) || isNearby(query) || isConversation(query)

/** The most important parts of an answer, in so many characters. Null where not even one fits. */
export function inShort(query: Query, { room, meId }: { room: number; meId: string }): unknown {
  const { data } = query.state
  if (isBookings(query)) return thatFit(comingUp(data as BookingListItem[], meId), room)
  // The server sends the nearest first.
  if (isNearby(query)) return thatFit(data as ListingSummary[], room)
  const { thread, messages } = data as ChatMessages
  const latest = thatFit([...messages].reverse(), room)
  return latest && { thread, messages: latest.reverse() }
}
