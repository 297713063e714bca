import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useRef, useState } from 'react'
import { StyleSheet, View, type ScrollView } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { Team } from '@/core/api/records/team'
import { longTitle } from '@/core/nav/longTitle'
import { safeBack } from '@/core/nav/returnTrips'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space } from '@/core/ui/theme'
import { ChatButton } from '@/entities/chat/ChatButton'
import { TeamWallSection } from '@/entities/post/TeamWallSection'
import { teamQuery } from '@/entities/team/queries'
import { canManageSquad } from '@/rules'

import { JoinRequestsSection } from '../joining/JoinRequestsSection'
import { JoinTeamCard } from '../joining/JoinTeamCard'
import { SquadSection } from '../squad/SquadSection'
import { Block, NothingYet } from './Block'
import { LeaveTeam } from './LeaveTeam'
import { Polls } from './polls/Polls'
import { TeamBookings } from './TeamBookings'
import { TeamHeader } from './TeamHeader'
import { TeamMatches } from './TeamMatches'

/** The home of a team: what its people need, and the way in for others. */
export function TeamHome() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const client = useQueryClient()
  const team = useQuery(teamQuery(id))
  const page = useRef<ScrollView>(null)
  const [failure, setFailure] = useState<unknown>()
  const whenInFront = useWhenInFront()

  const reload = () => {
    setFailure(undefined)
    // With it come its polls, bookings and matches.
    return client.invalidateQueries({ queryKey: teamQuery(id).queryKey }, { cancelRefetch: false })
  }
  useReloadOnFocus(reload)

  /** What went wrong stands at the top, wherever it was pressed. */
  const showFailure = (reason: unknown) => {
    setFailure(reason)
    if (reason) page.current?.scrollTo({ y: 0 })
  }
  const wrong = failure ?? team.error
  return (
    <LoadState query={team}>
      {(known) => (
        <>
          <Stack.Screen options={longTitle(known.name)} />
          <Screen edges={['bottom']} background={colors.page} page={page} onRefresh={reload}>
            <View style={styles.blocks}>
              <TeamHeader team={known} />
              <ErrorText>{wrong ? errorMessage(wrong) : null}</ErrorText>
              <Blocks
                team={known}
                onFailure={showFailure}
                onOut={() => whenInFront(() => safeBack('/teams'))}
              />
            </View>
          </Screen>
        </>
      )}
    </LoadState>
  )
}

type BlocksProps = { team: Team; onFailure: (reason: unknown) => void; onOut: () => void }

function Blocks({ team, onFailure, onOut }: BlocksProps) {
  const { id, myRole, visibility } = team
  const isMember = myRole !== null
  const isManager = canManageSquad(myRole)
  return (
    <>
      {isMember ? (
        <ChatButton kind="team_general" id={id} title="Team chat" />
      ) : (
        <JoinTeamCard team={team} />
      )}
      {isManager ? <JoinRequestsSection team={team} /> : null}
      {isMember ? <Polls team={team} isManager={isManager} onFailure={onFailure} /> : null}
      {isMember ? <TeamMatches teamId={id} isManager={isManager} /> : null}
      {isMember || visibility === 'public' ? (
        <SquadSection
          team={team}
          isManager={isManager}
          onOpen={({ id: memberId }) =>
            router.push({ pathname: '/team/member', params: { teamId: id, memberId } })
          }
        />
      ) : (
        <Block title="Squad">
          <NothingYet>Only members can see this squad.</NothingYet>
        </Block>
      )}
      {isMember ? <TeamBookings teamId={id} /> : null}
      {visibility === 'private' ? null : <TeamWallSection teamId={id} canPost={isManager} />}
      {isMember ? <LeaveTeam team={team} onFailure={onFailure} onOut={onOut} /> : null}
    </>
  )
}

const styles = StyleSheet.create({ blocks: { gap: space.xxl } })
