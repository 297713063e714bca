import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'

import type { Sending } from './useSendEnquiry'

type SendButtonProps = {
  title: string
  sending: Sending
  disabled: boolean
  onPress: () => void
  /** What happens next. */
  children: ReactNode
}

/** The end of either form. */
export const SendButton = ({ sending, children, ...button }: SendButtonProps) => (
  <View style={styles.end}>
    {sending.error ? <ErrorText>{sending.error}</ErrorText> : null}
    <Button loading={sending.busy} {...button} />
    <Text style={styles.next}>{children}</Text>
  </View>
)

const styles = StyleSheet.create({
  end: { gap: space.md },
  next: { ...type.caption, textAlign: 'center' },
})
