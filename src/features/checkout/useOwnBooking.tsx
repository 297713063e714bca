import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import type { BookingListItem } from '@/core/api/records/booking'
import { readAgain } from '@/core/cache/readAgain'
import { ErrorForPeople } from '@/core/errorForPeople'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { colors, space, type } from '@/core/ui/theme'
import { bookingsQuery } from '@/entities/booking/queries'
import { isTheirs } from '@/entities/booking/status'

const ASK_AGAIN_MS = 3000
const KNOWN_NOW =
  'You’ve already booked this time: it’s under Bookings. Confirm again only if you need it twice.'

type Time = { listingId: string; start: string; end: string }

/**
 * What the person has booked at a place in this time already. They may not know, when the answer to
 * their payment got lost and the app was closed: so nothing is paid for before they could see it.
 */
export function useOwnBooking({ listingId, start, end }: Time) {
  const client = useQueryClient()
  const { me } = useAuth()
  const query = useQuery({
    ...bookingsQuery,
    refetchOnMount: 'always',
    refetchInterval: ({ state }) => (state.error ? ASK_AGAIN_MS : false),
  })
  const [isRead, setRead] = useState(false)
  if (!isRead && query.isSuccess && query.isFetchedAfterMount) setRead(true)

  const findIn = (bookings: BookingListItem[] | undefined) =>
    bookings?.find(
      (booking) =>
        booking.renterId === me?.id &&
        booking.listingId === listingId &&
        isTheirs(booking) &&
        Date.parse(booking.startDatetime) < Date.parse(end) &&
        Date.parse(booking.endDatetime) > Date.parse(start),
    )

  const booking = findIn(query.data)

  return {
    booking,
    /** Whether it has been looked for since the screen opened. */
    isKnown: isRead,
    /** Looks now, and stops whoever didn't see it when they confirmed. */
    check: async () => {
      const found = findIn(await readAgain(client, bookingsQuery))
      if (found && found.id !== booking?.id) throw new ErrorForPeople(KNOWN_NOW)
    },
  }
}

export type OwnBooking = ReturnType<typeof useOwnBooking>

export const AlreadyBooked = ({ booking: { id } }: { booking: BookingListItem }) => (
  <Card style={styles.card}>
    <Text style={type.h3}>✅ You’ve already booked this time</Text>
    <Button
      variant="secondary"
      title="See your booking"
      onPress={() => router.push({ pathname: '/booking/[id]', params: { id } })}
    />
  </Card>
)

const styles = StyleSheet.create({
  card: { gap: space.md, backgroundColor: colors.successTint },
})
