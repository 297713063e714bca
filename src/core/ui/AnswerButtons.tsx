import { StyleSheet, View } from 'react-native'

import { Button } from './Button'
import { ErrorText } from './ErrorText'
import { space } from './theme'

export type Answer = 'accept' | 'decline'

type AnswerButtonsProps = {
  /** "Accept", or what that means here. */
  yes: string
  /** Where several are asked about: who this is. A screen reader says it after each title. */
  about?: string
  /** The answer that is on its way, or true while another one is that has to come first. */
  busy: Answer | boolean | undefined
  /** Leaves only "Decline" to press, where there is no room for a "yes". */
  isFull?: boolean
  error?: string
  onAnswer: (answer: Answer) => void
}

/** To take up what somebody asks or offers, or to decline. */
export const AnswerButtons = ({
  yes,
  about,
  busy,
  isFull = false,
  error,
  onAnswer,
}: AnswerButtonsProps) => (
  <>
    <ErrorText>{error}</ErrorText>
    <View style={styles.buttons}>
      <Button
        title={yes}
        accessibilityLabel={about && `${yes} ${about}`}
        loading={busy === 'accept'}
        disabled={isFull || Boolean(busy)}
        style={styles.button}
        onPress={() => onAnswer('accept')}
      />
      <Button
        title="Decline"
        accessibilityLabel={about && `Decline ${about}`}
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
