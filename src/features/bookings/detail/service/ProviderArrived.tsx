import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { haptics } from '@/core/device/haptics'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { space } from '@/core/ui/theme'

import { whereIAm } from '../../whereIAm'

/** The provider of a home visit stands at the customer's door, which begins it. */
export function ProviderArrived({ bookingId }: { bookingId: string }) {
  const { change, busy, error } = useChange('booking', bookingId)
  const arrive = async () => {
    const location = await whereIAm('Location permission is needed to check in at the address.')
    await api('POST', at`/bookings/${bookingId}/provider-arrived`, { location })
    haptics.success()
  }
  return (
    <View style={styles.arrived}>
      <ErrorText>{error}</ErrorText>
      <Button title="📍 I’ve arrived" loading={busy} onPress={() => void change(arrive)} />
    </View>
  )
}

const styles = StyleSheet.create({ arrived: { gap: space.sm } })
