import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { LeagueTeam } from '@/core/api/records/league'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { recordText } from '@/entities/team/looks'
import { TeamBadge } from '@/entities/team/TeamBadge'

type TeamRowProps = {
  team: LeagueTeam
  /** How it stands, or what can be done about it. */
  children?: ReactNode
}

/** A team that is in a league, or would like to be. */
export const TeamRow = ({ team, children }: TeamRowProps) => (
  <View style={styles.row}>
    <TeamBadge name={team.name} size={36} />
    <View style={styles.words}>
      <Text numberOfLines={2} style={type.title}>
        {team.name}
      </Text>
      <Prose style={type.caption}>
        {joined(
          `@${team.handle}`,
          countOf(team.members, 'player'),
          recordText(team.record),
          team.captain && `capt. ${team.captain}`,
        )}
      </Prose>
      {team.message ? (
        <Text numberOfLines={2} style={styles.message}>
          {`“${team.message}”`}
        </Text>
      ) : null}
    </View>
    {children}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1 },
  message: { ...type.bodyS, fontStyle: 'italic' },
})
