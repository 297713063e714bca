import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { MatchSummary } from '@/core/api/records/match'
import { whenText } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { font, space, type } from '@/core/ui/theme'
import type { MatchScore } from '@/rules'

import { matchStatusOf, opponentOf, scoreText } from './looks'

export const openMatch = ({ id }: Pick<MatchSummary, 'id'>) =>
  router.push({ pathname: '/match/[id]', params: { id } })

/** A match in a list. */
export function MatchCard({ m }: { m: MatchSummary }) {
  const { label, color } = matchStatusOf(m)
  const hasScore = m.status !== 'scheduled' && m.status !== 'cancelled'
  return (
    <Card onPress={() => openMatch(m)} style={styles.card}>
      <Text style={[type.tag, { color }]}>{label}</Text>
      <MatchSides home={m.home.name} away={opponentOf(m)} score={hasScore ? m.score : null} />
      <Prose style={type.caption}>{whenText(m.scheduledAt)}</Prose>
    </Card>
  )
}

type MatchSidesProps = { home: string; away: string; score: MatchScore | null }

/** Two teams, and how it stands between them. */
export const MatchSides = ({ home, away, score }: MatchSidesProps) => (
  <View style={styles.sides}>
    <Text numberOfLines={2} style={styles.side}>
      {home}
    </Text>
    <Text style={styles.score}>{score ? scoreText({ score }) : 'vs'}</Text>
    <Text numberOfLines={2} style={[styles.side, styles.away]}>
      {away}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  card: { gap: space.xs },
  sides: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  side: { ...type.title, flex: 1 },
  score: { ...type.title, fontFamily: font.bold },
  away: { textAlign: 'right' },
})
