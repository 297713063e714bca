import { StyleSheet, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { space } from '@/core/ui/theme'

export type Answer = 'yes' | 'no'

type AnswerButtonsProps = {
  yes: string
  /** The answer that is on its way. */
  busy: Answer | false | undefined
  error?: string
  onAnswer: (answer: Answer) => void
}

/** To take up what somebody asks or offers, or to decline. */
export const AnswerButtons = ({ yes, busy, error, onAnswer }: AnswerButtonsProps) => (
  <>
    <ErrorText>{error}</ErrorText>
    <View style={styles.buttons}>
      <Button
        title={yes}
        loading={busy === 'yes'}
        disabled={Boolean(busy)}
        style={styles.button}
        onPress={() => onAnswer('yes')}
      />
      <Button
        title="Decline"
        variant="secondary"
        loading={busy === 'no'}
        disabled={Boolean(busy)}
        style={styles.button}
        onPress={() => onAnswer('no')}
      />
    </View>
  </>
)

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.md },
})
