import { StyleSheet, Text, View } from 'react-native'

import { at } from '@/core/api/client'
import type { League } from '@/core/api/records/league'
import { AnswerButtons, type Answer } from '@/core/ui/AnswerButtons'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

import { Tag } from '../Tag'
import { TeamRow } from '../TeamRow'
import { useLeagueChange } from '../useLeagueChange'
import { InviteTeam } from './InviteTeam'

/** Teams that wait for the organiser, and those that the organiser waits for. */
export function OrganiserPanel({ league }: { league: League }) {
  const { id, isOrganiser, requests, invites, teams, maxTeams } = league
  if (!isOrganiser) return null
  const isFull = teams.length >= maxTeams
  return (
    <Card style={styles.card}>
      <Heading>{requests.length > 0 ? `Requests · ${requests.length}` : 'Requests'}</Heading>
      {requests.length === 0 ? (
        <Text style={type.bodyS}>No teams waiting. Share the league or invite teams below.</Text>
      ) : null}
      {requests.map((team) => (
        <Request key={team.rowId} leagueId={id} team={team} isFull={isFull} />
      ))}
      {isFull ? (
        <Text style={type.caption}>
          {`The league is full (${maxTeams}). Remove a team to approve another.`}
        </Text>
      ) : null}
      <Heading style={styles.next}>Invite a team</Heading>
      <InviteTeam league={league} />
      {invites.map((team) => (
        <TeamRow key={team.rowId} team={team}>
          <Tag color={colors.info}>INVITED</Tag>
        </TeamRow>
      ))}
    </Card>
  )
}

type RequestProps = { leagueId: string; team: League['requests'][number]; isFull: boolean }

function Request({ leagueId, team, isFull }: RequestProps) {
  const { post, busy, error } = useLeagueChange(leagueId)
  const { rowId, name } = team
  const decide = (answer: Answer) =>
    answer === 'accept'
      ? post(at`/requests/${rowId}/approve`)
      : post(at`/requests/${rowId}/decline`, {})
  return (
    <View style={styles.request}>
      <TeamRow team={team} />
      <AnswerButtons
        yes="Approve"
        about={name}
        busy={busy}
        isFull={isFull}
        error={error}
        onAnswer={decide}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  request: { gap: space.sm },
  next: { marginTop: space.sm },
})
