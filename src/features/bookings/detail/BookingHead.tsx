import { StyleSheet, Text, View } from 'react-native'

import type { BookingListItem } from '@/core/api/records/booking'
import { Heading } from '@/core/ui/Heading'
import { colors, font, space, type } from '@/core/ui/theme'
import { bookingTime, type When } from '@/entities/booking/bookingTime'
import { isTheirs, membershipBadge } from '@/entities/booking/status'

import { StatusBadge } from './StatusBadge'

type BookingHeadProps = {
  booking: When & Pick<BookingListItem, 'status' | 'visitsUsed'> & { bookingRef?: string }
  visitedToday?: boolean
}

/** What is booked, for when, and where it stands. */
export function BookingHead({ booking, visitedToday }: BookingHeadProps) {
  const { status, listing, packVisits, visitsUsed, bookingRef } = booking
  const isBought = isTheirs(booking) || status === 'completed'
  return (
    <View style={styles.head}>
      <StatusBadge status={status} label={membershipBadge(booking, visitedToday)} />
      <Heading size="h1" style={styles.title}>
        {listing?.title}
      </Heading>
      <Text style={styles.when}>{bookingTime(booking)}</Text>
      {packVisits && isBought ? (
        <Text style={styles.left}>
          {`${Math.max(0, packVisits - (visitsUsed ?? 0))} of ${packVisits} visits left`}
        </Text>
      ) : null}
      {bookingRef ? (
        <Text selectable style={styles.reference}>
          {`Ref: ${bookingRef}`}
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  head: { gap: space.xs },
  title: { marginTop: space.sm },
  when: { ...type.body, fontVariant: ['tabular-nums'] },
  left: { ...type.body, fontFamily: font.semibold },
  reference: { ...type.bodyS, fontFamily: 'monospace', color: colors.muted },
})
