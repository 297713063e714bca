import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Team, TeamMember } from '@/core/api/records/team'
import { shortDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { longTitle } from '@/core/nav/longTitle'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { Divider } from '@/core/ui/Divider'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { space, type } from '@/core/ui/theme'
import { roleLabel } from '@/entities/team/looks'
import { teamQuery } from '@/entities/team/queries'
import { canChangeRoles, canManageSquad } from '@/rules'

import { Figures } from '../Figures'
import { Details } from './Details'
import { MemberRole } from './MemberRole'
import { useMember } from './useMember'

/** Somebody’s place in a squad, and what the person who looks may change about it. */
export function MemberScreen() {
  const { teamId, memberId } = useLocalSearchParams<{ teamId: string; memberId: string }>()
  const team = useQuery(teamQuery(teamId))
  /** Stays on the screen until that has closed. */
  const [removed, setRemoved] = useState<TeamMember>()
  return (
    <LoadState query={team}>
      {(known) => {
        const member = known.members.find(({ id }) => id === memberId) ?? removed
        return member ? (
          <Place team={known} member={member} onRemove={() => setRemoved(member)} />
        ) : (
          <Empty title="Player not found." />
        )
      }}
    </LoadState>
  )
}

type PlaceProps = { team: Team; member: TeamMember; onRemove: () => void }

/** What somebody may change, by what they and the other one are in the team. */
function rightsOver({ myMemberId, myRole }: Team, { id, role }: TeamMember) {
  const isMe = id === myMemberId
  const isCaptain = canChangeRoles(myRole)
  const isManager = canManageSquad(myRole)
  return {
    isMe,
    details: isMe || isManager,
    role: isCaptain && !isMe,
    remove: !isMe && isManager && (isCaptain || !canManageSquad(role)),
  }
}

function Place({ team, member, onRemove }: PlaceProps) {
  const { name, role, status, injuredUntil } = member
  const may = rightsOver(team, member)
  const isActive = status === 'active'
  const changes = useMember({ teamId: team.id, memberId: member.id })
  const whenInFront = useWhenInFront()
  const close = () => whenInFront(() => safeBack('/teams'))

  const remove = async () => {
    const title = isActive ? `Remove ${name} from the squad?` : 'Cancel this invite?'
    if (!(await isSure({ title, yes: isActive ? 'Remove' : 'Cancel invite', no: 'Keep' }))) return
    onRemove()
    await changes.remove(close)
  }
  return (
    <>
      <Stack.Screen options={longTitle(may.isMe ? 'My details' : name)} />
      <Screen edges={['bottom']}>
        <View style={styles.page}>
          <View>
            <Heading size="h1">{may.isMe ? `${name} (you)` : name}</Heading>
            <Prose style={type.bodyS}>
              {joined(
                roleLabel(role),
                !isActive && 'invite pending',
                injuredUntil && `🤕 out until ~${shortDate(injuredUntil)}`,
              )}
            </Prose>
          </View>
          {isActive ? <Stats member={member} /> : null}
          {isActive && may.details ? (
            <Details member={member} sport={team.sport} changes={changes} onSaved={close} />
          ) : null}
          {isActive && may.role ? (
            <>
              <Divider />
              <MemberRole member={member} changes={changes} onHandedOver={close} />
            </>
          ) : null}
          <ErrorText>{changes.error}</ErrorText>
          {may.remove ? (
            <Button
              title={isActive ? 'Remove from squad' : 'Cancel invite'}
              variant="destructive"
              disabled={changes.busy}
              onPress={() => void remove()}
            />
          ) : null}
        </View>
      </Screen>
    </>
  )
}

const Stats = ({ member: { stats } }: { member: TeamMember }) => (
  <Figures
    figures={[
      { value: stats.apps, label: 'Apps', spoken: 'Appearances' },
      { value: stats.goals, label: 'Goals' },
      { value: stats.assists, label: 'Assists' },
      { value: stats.mvps, label: 'MVP', spoken: 'MVP awards' },
      { value: stats.yellows, label: '🟨', spoken: 'Yellow cards' },
      { value: stats.reds, label: '🟥', spoken: 'Red cards' },
    ]}
  />
)

const styles = StyleSheet.create({ page: { gap: space.lg } })
