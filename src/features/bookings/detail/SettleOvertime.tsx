import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

/** Lets an owner close what a renter owes for being late, when that was settled between the two. */
export function SettleOvertime({ bookingId, owedCents }: { bookingId: string; owedCents: number }) {
  const { change, busy, error } = useChange('booking', bookingId)
  const amount = formatKes(owedCents)
  const settle = (how: 'paid_direct' | 'waived') =>
    change(() => api('POST', at`/bookings/${bookingId}/overtime/settle`, { how }))

  const paidDirectly = async () => {
    const sure = await isSure({
      title: `They paid you ${amount}?`,
      message:
        'Only if the renter paid you directly (cash or M-Pesa to you). ZUVO stops asking them and they can book again.',
      yes: 'Yes, they paid me',
      harmless: true,
    })
    if (sure) await settle('paid_direct')
  }
  const letGo = async () => {
    const sure = await isSure({
      title: `Let ${amount} go?`,
      message:
        'The renter won’t be asked again and can book again. You won’t receive this overtime.',
      yes: 'Let it go',
    })
    if (sure) await settle('waived')
  }

  return (
    <View style={styles.block}>
      <Text style={type.caption}>
        Sorted it with the renter yourself? Overtime is all yours — no ZUVO fee — so you can close
        it here.
      </Text>
      <ErrorText>{error}</ErrorText>
      <View style={styles.buttons}>
        <Button
          variant="secondary"
          title="They paid me directly"
          loading={busy}
          style={styles.longer}
          onPress={() => void paidDirectly()}
        />
        <Button
          variant="secondary"
          title="Let it go"
          disabled={busy}
          style={styles.shorter}
          onPress={() => void letGo()}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.sm, marginTop: space.sm },
  buttons: { flexDirection: 'row', gap: space.sm },
  longer: { flex: 2, paddingHorizontal: space.sm },
  shorter: { flex: 1, paddingHorizontal: space.sm },
})
