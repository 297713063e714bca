import { StyleSheet, View } from 'react-native'

import { Button } from './Button'
import { ErrorText } from './ErrorText'
import { space } from './theme'

export type Answer = 'accept' | 'decline'

type AnswerButtonsProps = {
  /** "Accept", or what that means here. */
  yes: string
  /** The answer that is on its way. */
  busy: Answer | false | undefined
  error?: string
  /** What a screen reader says for each title, where several are asked about. */
  labelOf?: (title: string) => string
  onAnswer: (answer: Answer) => void
}

/** To take up what somebody asks or offers, or to decline. */
export const AnswerButtons = ({ yes, busy, error, labelOf, onAnswer }: AnswerButtonsProps) => (
  <>
    <ErrorText>{error}</ErrorText>
    <View style={styles.buttons}>
      <Button
        title={yes}
        accessibilityLabel={labelOf?.(yes)}
        loading={busy === 'accept'}
        disabled={Boolean(busy)}
        style={styles.button}
        onPress={() => onAnswer('accept')}
      />
      <Button
        title="Decline"
        accessibilityLabel={labelOf?.('Decline')}
        variant="secondary"
        loading={busy === 'decline'}
        disabled={Boolean(busy)}
        style={styles.button}
        onPress={() => onAnswer('decline')}
      />
    </View>
  </>
)

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.md },
})
