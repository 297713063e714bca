import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { TeamChallenges } from '@/core/api/records/challenge'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'

import { ChallengeCard } from '../ChallengeCard'

/** What is to be done stands first. */
const SECTIONS: readonly [keyof TeamChallenges, string][] = [
  ['received', 'Your move'],
  ['upcoming', 'Upcoming'],
  ['sent', 'Waiting for reply'],
  ['interested', 'You’re interested'],
  ['history', 'Played & closed'],
]
const MOST_CLOSED = 10

type MyChallengesProps = {
  teamId: string
  isManager: boolean
  query: { data: TeamChallenges | undefined; error: unknown; refetch: () => unknown }
}

export const MyChallenges = ({ teamId, isManager, query }: MyChallengesProps) => (
  <>
    {isManager ? (
      <Button
        title="⚔️ Challenge a team"
        onPress={() =>
          router.push({ pathname: '/challenge/new', params: { teamId, type: 'direct' } })
        }
      />
    ) : null}
    <LoadState
      query={query}
      isEmpty={(lists) => SECTIONS.every(([key]) => lists[key].length === 0)}
      empty={
        <Empty
          title="No challenges yet"
          body="Challenge a team you know by their @handle, or browse open challenges from teams looking for a game."
        />
      }
    >
      {(lists) => (
        <>
          <RefreshFailed query={query} />
          {SECTIONS.map(([key, title]) => {
            const shown = key === 'history' ? lists[key].slice(0, MOST_CLOSED) : lists[key]
            return shown.length > 0 ? (
              <View key={key} style={styles.section}>
                <Heading>{`${title} (${shown.length})`}</Heading>
                {shown.map((challenge) => (
                  <ChallengeCard key={challenge.id} challenge={challenge} teamId={teamId} />
                ))}
              </View>
            ) : null
          })}
        </>
      )}
    </LoadState>
  </>
)

const styles = StyleSheet.create({ section: { gap: space.md } })
