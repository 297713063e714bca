import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Missing } from '@/core/ui/Missing'
import { space, type } from '@/core/ui/theme'

import type { Sending } from './useSendEnquiry'

type SendButtonProps = {
  title: string
  sending: Sending
  /** Why it can't be sent yet. */
  missing: string | undefined
  onPress: () => void
  /** What happens next. */
  children: ReactNode
}

/** The end of either form. */
export const SendButton = ({ sending, missing, children, ...button }: SendButtonProps) => (
  <View style={styles.end}>
    <ErrorText>{sending.error}</ErrorText>
    <Missing>{missing}</Missing>
    <Button loading={sending.busy} disabled={missing !== undefined} {...button} />
    <Text style={styles.next}>{children}</Text>
  </View>
)

const styles = StyleSheet.create({
  end: { gap: space.md },
  next: { ...type.caption, textAlign: 'center' },
})
