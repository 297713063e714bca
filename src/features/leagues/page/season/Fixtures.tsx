import { StyleSheet, View } from 'react-native'

import type { Fixture, League } from '@/core/api/records/league'
import { formatDate, formatTime } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { matchStatusOf } from '@/entities/match/looks'
import { MatchSides, openMatch } from '@/entities/match/MatchCard'

/** All matches, round by round. People open those of their own teams. */
export function Fixtures({ league: { fixtures, myTeamIds } }: { league: League }) {
  const rounds = [...new Set(fixtures.map(({ round }) => round))]
  const isMine = ({ home, away }: Fixture) =>
    myTeamIds.includes(home.id) || myTeamIds.includes(away.id)
  return (
    <View style={styles.rounds}>
      {rounds.map((round) => (
        <View key={round} style={styles.round}>
          <Heading>{`Round ${round}`}</Heading>
          {fixtures
            .filter((fixture) => fixture.round === round)
            .map((fixture) => (
              <FixtureCard key={fixture.id} fixture={fixture} isMine={isMine(fixture)} />
            ))}
        </View>
      ))}
    </View>
  )
}

function FixtureCard({ fixture, isMine }: { fixture: Fixture; isMine: boolean }) {
  const { matchId, scheduledAt, home, away, score } = fixture
  const { label, color } = matchStatusOf(fixture)
  return (
    <Card onPress={isMine ? () => openMatch({ id: matchId }) : undefined} style={styles.card}>
      <Prose style={[type.tag, { color }]}>
        {`${label} · ${formatDate(scheduledAt)} ${formatTime(scheduledAt)}`}
      </Prose>
      <MatchSides home={home.name} away={away.name} score={score} />
    </Card>
  )
}

const styles = StyleSheet.create({
  rounds: { gap: space.xl },
  round: { gap: space.sm },
  card: { gap: space.xs },
})
