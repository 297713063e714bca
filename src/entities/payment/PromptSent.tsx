import { ActivityIndicator, StyleSheet } from 'react-native'

import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'

type PromptSentProps = {
  /** What is bought by entering the PIN: "to extend". */
  why?: string
  /** Another phone than the person's own, masked. */
  to?: string
  /** On a dark card. */
  onDark?: boolean
}

/** Sends the payer to their phone, in place of what asked for the money. */
export const PromptSent = ({ why, to, onDark }: PromptSentProps) => (
  <PaymentAwaited
    onDark={onDark}
    text={`Check ${to ?? 'your phone'} — enter ${to ? 'the' : 'your'} M-Pesa PIN${why ? ` ${why}` : ''}.`}
  />
)

type PaymentAwaitedProps = Pick<PromptSentProps, 'onDark'> & { text: string }

/** Turns until it is known how a payment went. */
export const PaymentAwaited = ({ text, onDark = false }: PaymentAwaitedProps) => (
  <Live style={styles.row}>
    <ActivityIndicator color={onDark ? colors.white : colors.mpesa} />
    <Prose style={[styles.text, onDark && styles.onDark]}>{text}</Prose>
  </Live>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 56 },
  text: { ...type.body, flex: 1, fontFamily: font.semibold },
  onDark: { color: colors.white },
})
