import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'
import { myTeamsQuery } from '@/entities/team/queries'
import { canBookForTeam } from '@/rules'

import type { BlockProps } from './ChallengeScreen'

/** Lets a captain offer one of their teams for an open challenge. */
export function ShowInterest({ challenge, moves }: BlockProps) {
  const { canExpressInterest, sport, challenger, myInterestTeamIds, myTeamId } = challenge
  const mine = useQuery({ ...myTeamsQuery, enabled: canExpressInterest })
  if (!canExpressInterest) return null
  if (!mine.data) return <LoadState query={mine} />
  const teams = mine.data.teams.filter(
    (team) => canBookForTeam(team.myRole) && team.sport === sport && team.id !== challenger.id,
  )
  if (teams.length === 0) return null

  const offer = (id: string) =>
    moves.make({
      name: 'interest',
      body: { team_id: id },
      isDone: (now) => now.myInterestTeamIds.includes(id),
    })
  return (
    <Card style={styles.card}>
      <Heading>Want this game?</Heading>
      {teams.map(({ id, name }) =>
        myInterestTeamIds.includes(id) || id === myTeamId ? (
          <Text key={id} style={styles.isIn}>{`✓ ${name} is interested`}</Text>
        ) : (
          <Button
            key={id}
            title={`I’m in with ${name}`}
            loading={moves.busy}
            onPress={() => void offer(id)}
          />
        ),
      )}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  isIn: { ...type.title, color: colors.success },
})
