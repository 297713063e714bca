import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Team } from '@/core/api/records/team'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { safeBack } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { HandleField, isPhone } from '@/entities/person/HandleField'
import { ROLE_LABEL } from '@/entities/team/looks'
import { teamQuery } from '@/entities/team/queries'
import { canChangeRoles, TEAM_INVITE_TTL_DAYS, type TeamRole } from '@/rules'

import { isInvitable, useInvite, type Invited } from './useInvite'

const ROLES: readonly TeamRole[] = ['player', 'substitute', 'guest']

/** As many digits as a Kenyan number has: fewer may be on the way to one. */
const PHONE_LENGTH = 10

/** The team's record counts who is invited, but for those who were only invited after it was read. */
function spotsIn({ maxMembers, seatsUsed }: Team, readAt: number, sent: readonly Invited[]) {
  const isNew = sent.filter(({ at }) => at > readAt).length
  return Math.max(0, maxMembers - seatsUsed - isNew)
}

/** Asks people into the squad, by their number or handle, and as what. */
export function InvitePlayers() {
  const { teamId } = useLocalSearchParams<{ teamId: string }>()
  const { data: team, dataUpdatedAt } = useQuery(teamQuery(teamId))
  const [whom, setWhom] = useState('')
  const [role, setRole] = useState<TeamRole>('player')
  const { invite, sent, busy, error } = useInvite(teamId)

  const spots = team && spotsIn(team, dataUpdatedAt, sent)
  const roles = canChangeRoles(team?.myRole) ? [...ROLES, 'vice_captain' as const] : ROLES
  const isWrong = isPhone(whom) && whom.length >= PHONE_LENGTH && !isInvitable(whom)
  const leaveRest = () => setWhom((now) => (now === whom ? '' : now))
  return (
    <Screen edges={['bottom']} background={colors.page}>
      <View style={styles.page}>
        <Prose style={type.body}>
          {`${joined(`We’ll text them a link. Invites last ${TEAM_INVITE_TTL_DAYS} days`, spots !== undefined && `${countOf(spots, 'spot')} left`)}.`}
        </Prose>
        <HandleField
          kind="user"
          allowPhone
          autoFocus
          label="Phone number or @handle"
          placeholder="0712 345 678 or a name / @handle"
          hint={
            isWrong
              ? 'Enter a valid Kenyan mobile number.'
              : 'Type a name or @handle to find people on ZUVO.'
          }
          value={whom}
          onChange={setWhom}
        />
        <Choices
          label="Joins as"
          values={roles}
          labelOf={(one) => ROLE_LABEL[one]}
          selected={role}
          onPick={setRole}
        />
        <ErrorText>{error}</ErrorText>
        <Button
          title="Send invite"
          loading={busy}
          disabled={!isInvitable(whom) || spots === 0}
          onPress={() => void invite(whom, role, leaveRest)}
        />
        {sent.length > 0 ? (
          <Card style={styles.sent}>
            <Caption>INVITES SENT</Caption>
            {sent.map(({ id, name, role: as }) => (
              <Text key={id} style={type.bodyS}>
                {`✓ ${name} · ${ROLE_LABEL[as]}`}
              </Text>
            ))}
          </Card>
        ) : null}
        <Button title="Done" variant="secondary" onPress={() => safeBack('/teams')} />
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  sent: { gap: space.sm },
})
