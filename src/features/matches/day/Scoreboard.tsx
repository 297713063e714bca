import { StyleSheet, Text, View } from 'react-native'

import type { Match } from '@/core/api/records/match'
import { whenText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { matchStatusOf, opponentOf, scoreText } from '@/entities/match/looks'

/** Two names and the score share the width of a phone. */
const MOST_SCALE = 1.3

/** Who plays whom, and how it stands. */
export const Scoreboard = ({ match, minute }: { match: Match; minute: number | null }) => {
  const { status, home, scheduledAt, booking, result, score } = match
  const { label } = matchStatusOf(match)
  return (
    <View style={styles.board}>
      <Prose style={[type.tag, styles.status]}>
        {joined(label, minute !== null && `${minute}'`)}
      </Prose>
      <View style={styles.sides}>
        <Text maxFontSizeMultiplier={MOST_SCALE} style={styles.side}>
          {home.name}
        </Text>
        <Text maxFontSizeMultiplier={MOST_SCALE} style={styles.score}>
          {status === 'scheduled' ? 'vs' : scoreText({ score: result.final ?? score })}
        </Text>
        <Text maxFontSizeMultiplier={MOST_SCALE} style={[styles.side, styles.away]}>
          {opponentOf(match)}
        </Text>
      </View>
      <Prose style={styles.when}>{joined(whenText(scheduledAt), booking?.listing.title)}</Prose>
    </View>
  )
}

const styles = StyleSheet.create({
  board: { gap: space.sm, padding: space.xl, backgroundColor: colors.forest },
  status: { color: colors.lime, textAlign: 'center' },
  sides: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  // A browser would let a long word push the others out.
  side: { ...type.h3, flex: 1, minWidth: 0, color: colors.white },
  away: { textAlign: 'right' },
  score: {
    ...type.clock,
    fontFamily: font.display,
    color: colors.lime,
    fontVariant: ['tabular-nums'],
  },
  when: { ...type.note, color: colors.softWhite, textAlign: 'center' },
})
