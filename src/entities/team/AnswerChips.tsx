import { StyleSheet, View } from 'react-native'

import { Chip } from '@/core/ui/Chip'
import { space } from '@/core/ui/theme'
import type { PollResponse } from '@/rules'

import { ANSWER } from './looks'

const ANSWERS = Object.keys(ANSWER) as PollResponse[]

type AnswerChipsProps = {
  /** What they have said; null before that. */
  value: PollResponse | null
  onPick: (answer: PollResponse) => void
  disabled?: boolean
}

/** Asks somebody whether they will play. */
export const AnswerChips = ({ value, onPick, disabled }: AnswerChipsProps) => (
  <View style={styles.row}>
    {ANSWERS.map((answer) => (
      <Chip
        key={answer}
        {...ANSWER[answer]}
        selected={answer === value}
        disabled={disabled}
        onPress={() => onPick(answer)}
      />
    ))}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
