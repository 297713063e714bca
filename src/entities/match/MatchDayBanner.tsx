import { StyleSheet, Text } from 'react-native'

import type { MatchSummary } from '@/core/api/records/match'
import { endText } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

import { opponentOf, scoreText } from './looks'
import { openMatch } from './MatchCard'

const captionOf = ({ status }: MatchSummary) => {
  if (status === 'live') return '● LIVE NOW'
  return status === 'ended' ? 'FULL TIME — ENTER RESULT' : '⚽ MATCH DAY'
}

/** Calls players to a match that is about to begin, runs, or has just ended. */
export function MatchDayBanner({ m }: { m: MatchSummary }) {
  // One that nobody has kicked off is still open the day after.
  const kickOff = endText(useNow(60_000), m.scheduledAt)
  return (
    <Card onPress={() => openMatch(m)} style={styles.banner}>
      <Prose style={[type.tag, styles.caption]}>{captionOf(m)}</Prose>
      <Text style={[type.h2, styles.title]}>{`${m.home.name} vs ${opponentOf(m)}`}</Text>
      <Prose style={[type.bodyS, styles.next]}>
        {m.status === 'scheduled'
          ? `Kick-off ${kickOff} · tap to check in`
          : `${scoreText(m)} · tap to open`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  banner: { gap: space.xs, backgroundColor: colors.forest },
  caption: { color: colors.lime },
  title: { color: colors.white },
  next: { color: colors.softWhite },
})
