import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Team, TeamRecord } from '@/core/api/records/team'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { VerifiedBadge } from '@/entities/person/VerifiedBadge'
import { RolePill } from '@/entities/team/RolePill'
import { sportIcon } from '@/entities/team/sports'
import { TeamBadge } from '@/entities/team/TeamBadge'
import { canManageSquad } from '@/rules'

/** Who they are, and how they have done. */
export function TeamHeader({ team }: { team: Team }) {
  const { id: teamId, name, handle, sport, format, homeArea, record, teamBand, myRole } = team
  return (
    <View style={styles.header}>
      <TeamBadge name={name} size={72} />
      <View style={styles.name}>
        <Heading size="h1" style={styles.words}>
          {name}
        </Heading>
        <VerifiedBadge kind="team" size={22} />
      </View>
      <Prose style={[type.bodyS, styles.words]}>
        {joined(`${sportIcon(sport)} ${format}`, homeArea, `@${handle}`)}
      </Prose>
      {record.played > 0 ? <Text style={type.label}>{recordText(record)}</Text> : null}
      {teamBand ? <Text style={type.bodyS}>{`Team score: ⭐ ${teamBand}`}</Text> : null}
      {myRole ? (
        <View style={styles.role}>
          <RolePill role={myRole} />
        </View>
      ) : null}
      {canManageSquad(myRole) ? (
        <Button
          variant="text"
          title="✏️ Edit team info"
          onPress={() => router.push({ pathname: '/team/edit', params: { teamId } })}
        />
      ) : null}
    </View>
  )
}

/** "P2 · W1 D1 L0 · GD +1" */
function recordText({ played, won, drawn, lost, goalsFor, goalsAgainst }: TeamRecord) {
  const difference = goalsFor - goalsAgainst
  return `P${played} · W${won} D${drawn} L${lost} · GD ${difference >= 0 ? '+' : ''}${difference}`
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: space.xs },
  name: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    maxWidth: '100%',
    marginTop: space.sm,
  },
  // A browser would let a long word push it out of the page.
  words: { flexShrink: 1, minWidth: 0, textAlign: 'center' },
  role: { marginTop: space.xs },
})
