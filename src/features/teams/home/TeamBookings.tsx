import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import type { BookingForTeam } from '@/core/api/records/team'
import { rangeText } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { statusLook } from '@/entities/booking/status'
import { teamBookingsQuery } from '@/entities/team/queries'

import { Block } from './Block'

/** What is booked for all of them; nothing while nothing is. */
export function TeamBookings({ teamId }: { teamId: string }) {
  const { data: bookings = [] } = useQuery(teamBookingsQuery(teamId))
  if (bookings.length === 0) return null
  return (
    <Block title="Team bookings">
      {bookings.map((booking) => (
        <Booked key={booking.id} booking={booking} />
      ))}
    </Block>
  )
}

function Booked({ booking }: { booking: BookingForTeam }) {
  const { status, listing, startDatetime, endDatetime, bookingRef } = booking
  const { label, color } = statusLook(status)
  return (
    <Card style={styles.card}>
      <Text style={[type.tag, { color }]}>{label}</Text>
      <Text numberOfLines={2} style={type.title}>
        {listing?.title}
      </Text>
      <Prose style={type.bodyS}>{rangeText(startDatetime, endDatetime)}</Prose>
      <Text style={styles.reference}>{bookingRef}</Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs },
  reference: { ...type.caption, fontFamily: 'monospace' },
})
