import { useState } from 'react'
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
  /** Whether an answer is on its way: this one, or another that has to come first. */
  busy: boolean
  /** Leaves only "Decline" to press, where there is no room for a "yes". */
  isFull?: boolean
  error?: string
  /** Ends once the answer has arrived, or has failed to. */
  onAnswer: (answer: Answer) => Promise<void>
}

/** To take up what somebody asks or offers, or to decline. */
export function AnswerButtons({
  yes,
  about,
  busy,
  isFull = false,
  error,
  onAnswer,
}: AnswerButtonsProps) {
  const [given, setGiven] = useState<Answer>()
  const give = async (answer: Answer) => {
    setGiven(answer)
    await onAnswer(answer)
    setGiven(undefined)
  }
  return (
    <>
      <ErrorText>{error}</ErrorText>
      <View style={styles.buttons}>
        <Button
          title={yes}
          aria-label={about && `${yes} ${about}`}
          loading={busy && given === 'accept'}
          disabled={isFull || busy}
          style={styles.button}
          onPress={() => void give('accept')}
        />
        <Button
          title="Decline"
          aria-label={about && `Decline ${about}`}
          variant="secondary"
          loading={busy && given === 'decline'}
          disabled={busy}
          style={styles.button}
          onPress={() => void give('decline')}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.md },
})
