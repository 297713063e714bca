import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingStatus, StayAccess } from '@/core/api/records/booking'
import { isRefusal } from '@/core/api/refusal'
import { mapsLink, openLink } from '@/core/device/links'
import { dayLabel } from '@/core/format/dates'
import { inHours } from '@/core/format/figures'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { stayAccessQuery } from '@/entities/booking/queries'
import { SafetyHelpButton } from '@/entities/booking/SafetyHelpButton'
import { eatDateOf, MINUTE_MS, STAY_ACCESS_REVEAL_MS, clockOf } from '@/rules'

const POLL_MS = 5 * MINUTE_MS

type StayArrivalProps = {
  bookingId: string
  status: BookingStatus
  /** Nobody has checked in, and the time is the guest's all the same. */
  isMissed?: boolean
  /** Else the host looks, who always knows the way in. */
  isGuest: boolean
}

/** Where a stay is, how to get in and whom to call: for its guest from the day before. */
export function StayArrival({ bookingId, status, isMissed = false, isGuest }: StayArrivalProps) {
  const isComing = status === 'confirmed' || status === 'active'
  const isShown = isComing || isMissed || !isGuest
  const { data, error, refetch } = useQueryInFront({
    ...stayAccessQuery(bookingId),
    enabled: isShown,
    refetchInterval: ({ state }) => (state.data?.available === false ? POLL_MS : false),
  })
  // ZUVO's own people decide about a stay without its door code.
  if (!isShown || isRefusal(error, 'FORBIDDEN')) return null
  // Some servers keep it from whoever counts as a no-show.
  if (isGuest && isMissed && !data?.available) return null
  return (
    <Card style={styles.card}>
      <Heading>🔑 Arrival</Heading>
      {data ? (
        <WayIn access={data} />
      ) : error ? (
        <>
          <ErrorText>{errorMessage(error)}</ErrorText>
          <Button variant="text" title="Try again" onPress={() => void refetch()} />
        </>
      ) : null}
      {isComing ? (
        <SafetyHelpButton bookingId={bookingId} who={isGuest ? 'Guest' : 'Host'} />
      ) : null}
    </Card>
  )
}

function WayIn({ access: stay }: { access: StayAccess }) {
  const { checkInMin, checkOutMin } = stay
  if (!stay.available) {
    const day = dayLabel(eatDateOf(new Date(stay.revealAt)))
    return (
      <Prose style={type.body}>
        {`The address, how to get in and who to call show here from ${day} at ${clockOf(checkInMin)} — ${inHours(STAY_ACCESS_REVEAL_MS)} before check-in.`}
      </Prose>
    )
  }
  const { address, access, contact, latitude: lat, longitude: lng } = stay
  // Without an app that opens it, a link does nothing.
  const open = (link: string) => void openLink(link).catch(() => {})
  return (
    <>
      {address ? (
        <Text selectable style={type.title}>
          {address}
        </Text>
      ) : null}
      <View style={styles.chips}>
        <Chip label="📍 Directions" onPress={() => open(mapsLink({ lat, lng }))} />
      </View>
      {access ? (
        <Text selectable style={type.body}>
          {access}
        </Text>
      ) : null}
      {contact.phone ? (
        <Button
          variant="secondary"
          title={`📞 Call ${contact.name}`}
          onPress={() => open(`tel:${contact.phone}`)}
        />
      ) : null}
      <Prose style={type.caption}>
        {`Check-in from ${clockOf(checkInMin)} · check-out by ${clockOf(checkOutMin)}`}
      </Prose>
    </>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  chips: { flexDirection: 'row' },
})
