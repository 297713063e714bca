import { useMutation, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { refresh } from '@/core/cache/refresh'
import { formatKes } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { ask } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'

type How = 'paid_direct' | 'waived'

/** Lets an owner close what a renter owes for being late, when that was settled between the two. */
export function SettleOvertime({ bookingId, owedCents }: { bookingId: string; owedCents: number }) {
  const client = useQueryClient()
  const amount = formatKes(owedCents)
  const settle = useMutation({
    mutationFn: (how: How) =>
      api('POST', `/bookings/${encodeURIComponent(bookingId)}/overtime/settle`, { how }),
    // Also after a failure: the renter may have paid in the meantime.
    onSettled: () => refresh(client, 'booking', bookingId),
  })

  const paidDirectly = async () => {
    const answer = await ask({
      title: `They paid you ${amount}?`,
      message:
        'Only if the renter paid you directly (cash or M-Pesa to you). ZUVO stops asking them and they can book again.',
      buttons: [
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
        { key: 'paid', label: 'Yes, they paid me' },
      ],
    })
    if (answer === 'paid') settle.mutate('paid_direct')
  }
  const letGo = async () => {
    const answer = await ask({
      title: `Let ${amount} go?`,
      message:
        'The renter won’t be asked again and can book again. You won’t receive this overtime.',
      buttons: [
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
        { key: 'letGo', label: 'Let it go', style: 'destructive' },
      ],
    })
    if (answer === 'letGo') settle.mutate('waived')
  }

  return (
    <View style={styles.block}>
      <Text style={type.caption}>
        Sorted it with the renter yourself? Overtime is all yours — no ZUVO fee — so you can close
        it here.
      </Text>
      <View style={styles.buttons}>
        <Button
          variant="secondary"
          title="They paid me directly"
          loading={settle.isPending}
          style={styles.longer}
          onPress={() => void paidDirectly()}
        />
        <Button
          variant="secondary"
          title="Let it go"
          disabled={settle.isPending}
          style={styles.shorter}
          onPress={() => void letGo()}
        />
      </View>
      {settle.error ? <ErrorText>{errorMessage(settle.error)}</ErrorText> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.sm, marginTop: space.sm },
  buttons: { flexDirection: 'row', gap: space.sm },
  longer: { flex: 2, paddingHorizontal: space.sm },
  shorter: { flex: 1, paddingHorizontal: space.sm },
})
