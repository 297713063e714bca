import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Booking, BookingListItem } from '@/core/api/records/booking'
import { useAuth } from '@/core/session/AuthProvider'
import { Heading } from '@/core/ui/Heading'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { bookingTime, type When } from '@/entities/booking/bookingTime'
import { isTheirs, lookOf } from '@/entities/booking/status'

import { StatusBadge } from './StatusBadge'

type BookingHeadProps = {
  booking: When &
    Pick<
      BookingListItem,
      'status' | 'listingId' | 'renterId' | 'owner' | 'visitsUsed' | 'visitedToday'
    > & {
      bookingRef?: string
      renter?: Booking['renter']
      timer?: Booking['timer']
    }
}

/** What is booked, for when, and where it stands. */
export function BookingHead({ booking }: BookingHeadProps) {
  const { me } = useAuth()
  const { status, listing, listingId, owner, renter, packVisits, visitsUsed, bookingRef } = booking
  const isBought = isTheirs(booking) || status === 'completed'
  return (
    <View style={styles.head}>
      <StatusBadge look={lookOf(booking)} />
      {listing ? (
        <Pressable
          role="link"
          aria-label={listing.title}
          accessibilityHint="Opens the place’s page, with its map"
          hitSlop={8}
          onPress={() => router.push({ pathname: '/listing/[id]', params: { id: listingId } })}
          style={styles.place}
        >
          <Heading size="h1" style={styles.title}>
            {listing.title}
          </Heading>
          <Icon name="chevronRight" size={20} color={colors.muted} />
        </Pressable>
      ) : null}
      {owner && booking.renterId === me?.id ? (
        <Text style={type.bodyS}>{`Hosted by ${owner.fullName}`}</Text>
      ) : null}
      {renter ? <Text style={type.bodyS}>{`Booked by ${renter.fullName}`}</Text> : null}
      <Prose style={styles.when}>{bookingTime(booking)}</Prose>
      {packVisits && isBought ? (
        <Prose style={styles.left}>
          {`${Math.max(0, packVisits - (visitsUsed ?? 0))} of ${packVisits} visits left`}
        </Prose>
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
  place: { flexDirection: 'row', alignItems: 'center', gap: space.xs, marginTop: space.sm },
  title: { flex: 1 },
  when: { ...type.body, fontVariant: ['tabular-nums'] },
  left: { ...type.body, fontFamily: font.semibold },
  reference: { ...type.bodyS, fontFamily: 'monospace', color: colors.muted },
})
