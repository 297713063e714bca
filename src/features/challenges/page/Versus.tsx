import { StyleSheet, Text, View } from 'react-native'

import type { Challenge } from '@/core/api/records/challenge'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { emoji, space, type } from '@/core/ui/theme'
import { TeamBadge } from '@/entities/team/TeamBadge'

import { challengeStatus, costText, whereText } from '../looks'

const BADGE = 56

/** Who meets whom, on which terms, and how it stands. */
export function Versus({ challenge }: { challenge: Challenge }) {
  const { status, myTurn, canAct, challenger, challenged, format, message } = challenge
  const { locationPreference, preferredArea } = challenge
  const { label, color } = challengeStatus(status)
  const isMyMove = status === 'pending' && myTurn && canAct
  return (
    <Card style={styles.card}>
      <Prose style={[type.tag, { color }]}>{joined(label, isMyMove && 'YOUR MOVE')}</Prose>
      <View style={styles.sides}>
        <Side name={challenger.name} />
        <Text style={styles.score}>{scoreOf(challenge) ?? 'vs'}</Text>
        {challenged ? (
          <Side name={challenged.name} />
        ) : (
          <View style={styles.side}>
            <Text aria-hidden style={emoji(BADGE - 16)}>
              ❓
            </Text>
            <Text style={styles.name}>Anyone</Text>
          </View>
        )}
      </View>
      <Prose style={styles.terms}>
        {joined(
          `⚽ ${format}`,
          costText(challenge),
          challenge.type === 'direct' && whereText(locationPreference, challenge),
          preferredArea && `📍 ${preferredArea}`,
        )}
      </Prose>
      {message ? <Text style={styles.message}>{`“${message}”`}</Text> : null}
    </Card>
  )
}

const Side = ({ name }: { name: string }) => (
  <View style={styles.side}>
    <TeamBadge name={name} size={BADGE} />
    <Text numberOfLines={2} style={styles.name}>
      {name}
    </Text>
  </View>
)

/** The challenger's goals first, wherever they played. */
function scoreOf({ result, challenger }: Challenge): string | null {
  if (!result) return null
  const { homeTeamId, home, away } = result
  return homeTeamId === challenger.id ? `${home} – ${away}` : `${away} – ${home}`
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: space.md },
  sides: { flexDirection: 'row', gap: space.md },
  /** Level with the badges, however many lines the names take. */
  score: { ...type.h1, lineHeight: BADGE },
  side: { flex: 1, alignItems: 'center', gap: space.sm },
  name: { ...type.title, textAlign: 'center' },
  terms: { ...type.bodyS, textAlign: 'center' },
  message: { ...type.body, fontStyle: 'italic', textAlign: 'center' },
})
