import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Challenge } from '@/core/api/records/challenge'
import type { Team } from '@/core/api/records/team'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'

import { ChallengeCard } from '../ChallengeCard'

type OpenChallengesProps = {
  team: Team
  isManager: boolean
  query: { data: Challenge[] | undefined; error: unknown; refetch: () => unknown }
  /** Null: all of them. */
  format: string | null
  onFormat: (format: string | null) => void
}

/** Teams of the same sport that look for somebody to play. */
export function OpenChallenges(props: OpenChallengesProps) {
  const { team, isManager, query, format, onFormat } = props
  const teamId = team.id
  return (
    <>
      <Choices
        values={[null, team.format]}
        labelOf={(value) => value ?? 'All formats'}
        selected={format}
        onPick={onFormat}
      />
      {isManager && team.visibility !== 'private' ? (
        <Button
          variant="secondary"
          title="+ Post your own open challenge"
          onPress={() =>
            router.push({ pathname: '/challenge/new', params: { teamId, type: 'open' } })
          }
        />
      ) : null}
      <LoadState
        query={query}
        empty={
          <Card>
            <Text style={type.bodyS}>
              No open challenges right now. Post one and teams nearby can ask to play you.
            </Text>
          </Card>
        }
      >
        {(challenges) => (
          <>
            <RefreshFailed query={query} />
            {challenges.map((challenge) => (
              <View key={challenge.id} style={styles.challenge}>
                <ChallengeCard challenge={challenge} />
                {challenge.myInterestTeamIds.includes(teamId) ? (
                  <Text style={styles.interested}>✓ You’re interested</Text>
                ) : null}
              </View>
            ))}
          </>
        )}
      </LoadState>
    </>
  )
}

const styles = StyleSheet.create({
  challenge: { gap: space.sm },
  interested: { ...type.label, color: colors.success },
})
