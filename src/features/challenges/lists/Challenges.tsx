import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { myTeamsQuery } from '@/entities/team/queries'

import { TeamChallengesScreen } from './TeamChallengesScreen'

/** A team's challenges; without a team it asks for one. */
export function Challenges() {
  const { teamId } = useLocalSearchParams<{ teamId?: string }>()
  return teamId ? <TeamChallengesScreen key={teamId} teamId={teamId} /> : <PickTeam />
}

function PickTeam() {
  const teams = useQuery(myTeamsQuery)
  return (
    <Screen edges={['bottom']} background={colors.page}>
      <LoadState
        query={teams}
        isEmpty={(mine) => mine.teams.length === 0}
        empty={
          <Empty
            title="Challenges are between teams"
            body="Start or join a team, then challenge other teams to a match."
            action={<Button title="Start a team" onPress={() => router.replace('/team/new')} />}
          />
        }
      >
        {(mine) => (
          <View style={styles.teams}>
            <Text style={type.body}>Which team?</Text>
            {mine.teams.map(({ id, name }) => (
              <Card
                key={id}
                onPress={() => router.replace({ pathname: '/challenges', params: { teamId: id } })}
              >
                <Text style={type.title}>{name}</Text>
              </Card>
            ))}
          </View>
        )}
      </LoadState>
    </Screen>
  )
}

const styles = StyleSheet.create({ teams: { gap: space.md } })
