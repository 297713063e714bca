import { StyleSheet, Text, View } from 'react-native'

import type { Wish } from '@/core/api/wishes'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { PaymentFailed } from './PaymentFailed'
import { PromptSent } from './PromptSent'
import { usePayFrom } from './usePayFrom'
import { usePrompt, type Asked } from './usePrompt'

type PayByMpesaProps = {
  amountCents: number
  /** What for, where the screen doesn't say: "entry fee". */
  noun?: string
  /** Has the server send the prompt. `phone` goes into the call's body. */
  ask: (phone: { phone?: string }, wish: Wish) => Promise<Asked | null>
  /** Asks the server whether it is still to be paid. */
  isDue: () => Promise<boolean>
  onPaid: () => void
  /** Stands in place of it all until `onPaid` has taken effect: "Overtime paid ✓". */
  thanks: string
  /** What it means that it isn't paid yet. */
  unpaidNote?: string
}

/**
 * Pays anything by M-Pesa: whose phone is asked, the button, the wait for the PIN, and how it went.
 *
 *     <PayByMpesa
 *       amountCents={owedCents}
 *       ask={(phone, wish) => postOnce(`/bookings/${id}/overtime/pay`, phone, wish)}
 *       isDue={async () => (await readAgain(client, bookingQuery(id))).overtimeOwed > 0}
 *       onPaid={() => refresh(client, 'booking', id)}
 *       thanks="Overtime paid ✓"
 *     />
 */
export function PayByMpesa(props: PayByMpesaProps) {
  const { amountCents, noun, ask, isDue, onPaid, thanks, unpaidNote } = props
  const { picker, body, valid } = usePayFrom()
  const prompt = usePrompt({ isDue, onPaid })
  const { isPaid, isWaiting, failed, busy, error } = prompt

  if (isPaid) return <Text style={styles.thanks}>{thanks}</Text>
  return (
    <View style={styles.block}>
      {isWaiting ? (
        <PromptSent />
      ) : (
        <>
          {picker}
          <ErrorText>{error}</ErrorText>
          <PaymentFailed code={failed} />
          <Button
            variant="mpesa"
            title={`Pay ${formatKes(amountCents)} ${noun ?? 'with M-Pesa'}`}
            loading={busy}
            disabled={!valid}
            onPress={() => void prompt.ask(() => ask(body, prompt.wish))}
          />
        </>
      )}
      {unpaidNote ? <Text style={type.caption}>{unpaidNote}</Text> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.sm },
  thanks: { ...type.h3, color: colors.good },
})
