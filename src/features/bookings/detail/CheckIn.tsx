import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import { haptics } from '@/core/device/haptics'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'
import { qrSecretQuery } from '@/entities/booking/queries'
import { WalletButton } from '@/entities/payment/WalletButton'
import { isStayCategory } from '@/rules'

import { whereIAm } from '../whereIAm'
import { RotatingQr } from './RotatingQr'

async function checkInHere(bookingId: string) {
  const location = await whereIAm('Location permission is needed to check in with GPS.')
  await api('POST', at`/checkin/${bookingId}/gps`, { location })
  haptics.success()
}

/** The renter's ways in: a code to show, one to scan, or simply being there. */
export function CheckIn({ booking }: { booking: Booking }) {
  const { change, busy, error } = useChange('booking', booking.id)
  return (
    <View style={styles.ways}>
      {/* Whoever stays overnight is let in by a host, not at a gate. */}
      {isStayCategory(booking.listing?.category) ? null : <Code booking={booking} />}
      <WalletButton kind="booking" id={booking.id} />
      <Button
        variant="secondary"
        title="📷 Scan the QR at the entrance"
        onPress={() => router.push('/checkin/scan')}
      />
      <ErrorText>{error}</ErrorText>
      <Button
        variant="secondary"
        title="📍 I'm here — check in with GPS"
        loading={busy}
        onPress={() => void change(() => checkInHere(booking.id))}
      />
    </View>
  )
}

function Code({ booking }: { booking: Booking }) {
  const { id, renterId, startDatetime } = booking
  const key = useQuery(qrSecretQuery(id, renterId, startDatetime))
  if (key.isLoading) return <RotatingQr />
  return <LoadState query={key}>{(secret) => <RotatingQr secret={secret} />}</LoadState>
}

const styles = StyleSheet.create({
  ways: { gap: space.md },
})
