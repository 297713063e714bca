import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api } from '@/core/api/client'
import type { OwnerStanding, ScoreChange, ScoreSummary } from '@/core/api/records/score'
import { formatDate } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BandBadge } from '@/core/ui/BandBadge'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { Meter } from '@/core/ui/Meter'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { bandColor, colors, font, space, type } from '@/core/ui/theme'
import { MAX_SCORE, OWNER_BAND_FROM, OWNER_SCORE_FROM } from '@/rules'

const scoreQuery = {
  queryKey: ['score'],
  queryFn: () => api<ScoreSummary>('GET', '/scores/me'),
} as const

const VISIBILITY: Record<OwnerStanding['publicVisibility'], string> = {
  hidden: `Hidden from renters until ${OWNER_BAND_FROM} completed bookings as owner.`,
  band: `Renters see your band; the number shows after ${OWNER_SCORE_FROM} completed bookings.`,
  number: 'Renters see your owner score on your listings.',
}

const withPlus = (points: number) => (points > 0 ? `+${points}` : String(points))

/** How ZUVO trusts somebody, what that is made of, and what has changed it. */
export function Score() {
  const score = useQuery(scoreQuery)
  useReloadOnFocus(score)
  return (
    <Screen edges={[]} background={colors.page} onRefresh={score.refetch}>
      <LoadState query={score}>
        {({ renter, owner, history }) => (
          <View style={styles.cards}>
            <RefreshFailed query={score} />
            <ScoreCard {...renter} />
            <Dimensions dimensions={renter.dimensions} />
            {owner ? <OwnerCard {...owner} /> : null}
            <History changes={history} />
          </View>
        )}
      </LoadState>
    </Screen>
  )
}

function ScoreCard({ score, band, bandLabel }: ScoreSummary['renter']) {
  return (
    <Card style={styles.score}>
      <Caption>YOUR ZUVO SCORE</Caption>
      <Text style={[styles.number, { color: bandColor[band] ?? colors.ink }]}>{score}</Text>
      <View>
        <BandBadge band={band} label={bandLabel} />
      </View>
      <View style={styles.meter}>
        <Meter value={score} of={MAX_SCORE} color={bandColor[band] ?? colors.forest} height={10} />
      </View>
      <Text style={styles.note}>Other users only ever see your band, never the number.</Text>
    </Card>
  )
}

const Dimensions = ({ dimensions }: Pick<ScoreSummary['renter'], 'dimensions'>) => (
  <Card style={styles.card}>
    <Heading>What builds it</Heading>
    {dimensions.map(({ key, label, weight, points }) => (
      <View key={key} accessible style={styles.row}>
        <Text style={styles.what}>
          {label} <Text style={type.caption}>({weight}%)</Text>
        </Text>
        <Text style={[styles.points, { color: colorOf(points, colors.muted) }]}>
          {withPlus(points)}
        </Text>
      </View>
    ))}
    <Text style={type.bodyS}>
      Clean, on-time returns and verifying your ID raise it. No-shows, late returns and lost
      disputes lower it.
    </Text>
  </Card>
)

function OwnerCard({ score, completions, publicVisibility }: OwnerStanding) {
  const visibility = VISIBILITY[publicVisibility] as string | undefined
  return (
    <Card style={styles.card}>
      <Heading>Owner score: {score}</Heading>
      <Text style={type.bodyS}>
        {completions.toLocaleString('en-KE')} completed booking{completions === 1 ? '' : 's'} as
        owner
      </Text>
      {visibility ? <Text style={type.bodyS}>{visibility}</Text> : null}
    </Card>
  )
}

const History = ({ changes }: { changes: readonly ScoreChange[] }) => (
  <Card style={styles.card}>
    <Heading>History</Heading>
    {changes.length === 0 ? (
      <Text style={type.bodyS}>
        Nothing yet — your first completed booking starts your history.
      </Text>
    ) : null}
    {changes.map(({ id, role, reason, at, scoreAfter, points }) => (
      <View key={id} accessible style={styles.row}>
        <View style={styles.what}>
          <Text numberOfLines={2} style={styles.reason}>
            {role === 'owner' ? `🏠 ${reason}` : reason}
          </Text>
          <Prose style={type.caption}>
            {formatDate(at)} · now {scoreAfter}
          </Prose>
        </View>
        <Text style={[styles.points, { color: colorOf(points, colors.success) }]}>
          {withPlus(points)}
        </Text>
      </View>
    ))}
  </Card>
)

function colorOf(points: number, unmoved: string) {
  if (points === 0) return unmoved
  return points > 0 ? colors.success : colors.error
}

const styles = StyleSheet.create({
  cards: { gap: space.lg },
  score: { alignItems: 'center', gap: space.sm },
  number: type.clock,
  meter: { alignSelf: 'stretch', marginVertical: space.xs },
  note: { ...type.caption, textAlign: 'center' },
  card: { gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 32 },
  what: { ...type.body, flex: 1 },
  reason: { ...type.body, color: colors.ink },
  points: { ...type.title, fontFamily: font.bold },
})
