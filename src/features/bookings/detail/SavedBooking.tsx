import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingListItem } from '@/core/api/records/booking'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Loading } from '@/core/ui/Loading'
import { LoadFailed } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'
import { isOffline } from '@/entities/booking/qrSecret'
import { bookingsQuery, qrSecretQuery } from '@/entities/booking/queries'

import { BookingHead } from './BookingHead'
import { RotatingQr } from './RotatingQr'

/** As far as the phone knows, the renter has yet to be let in. */
const seemsAwaited = ({ status, isMembership }: BookingListItem) =>
  status === 'confirmed' || (status === 'active' && Boolean(isMembership))

type SavedBookingProps = {
  id: string
  /** Why there is no more; null while it is being asked for. */
  error: Error | null
  onRetry: () => unknown
}

/**
 * What the phone knows of a booking until the server has answered: its line in the saved list, and
 * for its renter the code that opens the gate.
 */
export function SavedBooking({ id, error, onRetry }: SavedBookingProps) {
  const { me } = useAuth()
  const { data: saved } = useQuery({
    ...bookingsQuery,
    enabled: false,
    select: (bookings) => bookings.find((booking) => booking.id === id),
  })
  const offline = isOffline(error)

  // The list may be from before the payment, or never loaded; the stored key knows better.
  const isNews = !saved || saved.status === 'pending_payment'
  const mayEnter = isNews ? offline : saved.renterId === me?.id && seemsAwaited(saved)
  const { data: secret } = useQuery({
    ...qrSecretQuery(id, me?.id ?? '', saved?.startDatetime),
    enabled: Boolean(me) && mayEnter,
  })

  if (error && !offline) return <LoadFailed error={error} onRetry={onRetry} />
  if (!saved && !secret) {
    return error ? <LoadFailed error={error} onRetry={onRetry} /> : <Loading />
  }
  return (
    <View style={styles.booking}>
      {saved ? <BookingHead booking={saved} /> : null}
      {error ? <ErrorText>{errorMessage(error)}</ErrorText> : null}
      {mayEnter && secret ? <RotatingQr secret={secret} /> : null}
      {error ? (
        <Button variant="secondary" title="Try again" onPress={() => void onRetry()} />
      ) : (
        <Loading />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  booking: { gap: space.lg },
})
