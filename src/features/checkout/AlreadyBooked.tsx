import { useQuery } from '@tanstack/react-query'

import type { BookingListItem } from '@/core/api/records/booking'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Notice } from '@/core/ui/Notice'
import { openBooking } from '@/entities/booking/openBooking'
import { bookingsQuery } from '@/entities/booking/queries'
import { isTheirs } from '@/entities/booking/status'

const ASK_AGAIN_MS = 3000

type Time = { listingId: string; start: string; end: string }

/** Others were asked to pay for it, or have paid a part: it isn't given up for another booking. */
export const isAskedFor = ({ status, waitsForApproval, sponsorPaidCents = 0 }: BookingListItem) =>
  status === 'pending_payment' && (waitsForApproval === true || sponsorPaidCents > 0)

/** What a person has at a place in this time: paid for, or waiting for whoever was asked to pay. */
export const bookedThen = (
  bookings: readonly BookingListItem[] | undefined,
  personId: string | undefined,
  { listingId, start, end }: Time,
) =>
  bookings?.find(
    (booking) =>
      booking.renterId === personId &&
      booking.listingId === listingId &&
      (isTheirs(booking) || isAskedFor(booking)) &&
      Date.parse(booking.startDatetime) < Date.parse(end) &&
      Date.parse(booking.endDatetime) > Date.parse(start),
  )

/**
 * What the person has booked at a place in this time already. They may not know, when the answer to
 * their payment got lost and the app was closed. `counts` leaves out what is no reason to stop.
 */
export function useOwnBooking(
  time: Time,
  counts: (booking: BookingListItem) => boolean = () => true,
): BookingListItem | undefined {
  const { me } = useAuth()
  const { data: bookings } = useQuery({
    ...bookingsQuery,
    refetchOnMount: 'always',
    refetchInterval: ({ state }) => (state.error ? ASK_AGAIN_MS : false),
  })
  return bookedThen(bookings?.filter(counts), me?.id, time)
}

type AlreadyBookedProps = { booking: BookingListItem; text?: string }

export const AlreadyBooked = ({
  booking,
  text = 'You’ve already booked this time',
}: AlreadyBookedProps) => (
  <Notice
    tone="green"
    title={isAskedFor(booking) ? '⏳ You’ve asked for this time already' : `✅ ${text}`}
  >
    <Button variant="secondary" title="See your booking" onPress={() => openBooking(booking.id)} />
  </Notice>
)
