import { useQueryClient } from '@tanstack/react-query'
import { View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'

import { whereIAm } from '../../whereIAm'

/** The provider of a home visit stands at the customer's door, which begins it. */
export function ProviderArrived({ bookingId }: { bookingId: string }) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const arrive = async () => {
    const location = await whereIAm('Location permission is needed to check in at the address.')
    try {
      await api('POST', `/bookings/${encodeURIComponent(bookingId)}/provider-arrived`, { location })
      haptics.success()
    } finally {
      // Also after a failure: perhaps only the answer got lost.
      void refresh(client, 'booking', bookingId)
    }
  }
  return (
    <View>
      {error ? <ErrorText>{error}</ErrorText> : null}
      <Button title="📍 I’ve arrived" loading={busy} onPress={() => void run(arrive)} />
    </View>
  )
}
