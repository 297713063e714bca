import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import type { TeamInvite } from '@/core/api/records/team'
import { AnswerButtons, type Answer } from '@/core/ui/AnswerButtons'
import { Card } from '@/core/ui/Card'
import { colors, space, type } from '@/core/ui/theme'
import { roleLabel } from '@/entities/team/looks'
import { openTeam } from '@/entities/team/openTeam'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { useTeamInvite } from '@/entities/team/useTeamInvite'

/** The teams that want somebody. */
export const Invites = ({ invites }: { invites: readonly TeamInvite[] }) =>
  invites.map((invite) => <Invite key={invite.memberId} invite={invite} />)

function Invite({ invite: { memberId, team, invitedBy, role } }: { invite: TeamInvite }) {
  const { change, busy, error } = useChange('team')
  const answerInvite = useTeamInvite()

  const respond = (answer: Answer) => {
    let teamId: string | undefined
    return change(
      async () => {
        teamId = await answerInvite(memberId, answer)
      },
      () => {
        if (answer === 'accept' && teamId) openTeam(teamId)
      },
    )
  }
  return (
    <Card style={styles.card}>
      <View style={styles.who}>
        <TeamBadge name={team.name} size={40} />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={type.title}>
            {team.name}
          </Text>
          <Text style={type.caption}>
            {`${invitedBy ? `${invitedBy} invited you` : 'You’re invited'} as ${roleLabel(role).toLowerCase()}`}
          </Text>
        </View>
      </View>
      <AnswerButtons yes="Join team" busy={busy} error={error} onAnswer={respond} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md, backgroundColor: colors.forestTint },
  who: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
})
