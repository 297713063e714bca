import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Team, TeamRecord } from '@/core/api/records/team'
import { longTitle } from '@/core/nav/longTitle'
import { Card } from '@/core/ui/Card'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { teamQuery } from '@/entities/team/queries'

import { Figures } from '../Figures'
import { differenceText, leadersIn } from './figures'
import { SquadTable } from './SquadTable'

/** What a team has achieved, and who has done most for it. */
export function SquadStats() {
  const { teamId } = useLocalSearchParams<{ teamId: string }>()
  const team = useQuery(teamQuery(teamId))
  return (
    <LoadState query={team}>
      {(known) => (
        <Screen edges={['bottom']} background={colors.page} onRefresh={team.refetch}>
          <Stack.Screen options={longTitle(`${known.name} · stats`)} />
          <Stats team={known} />
        </Screen>
      )}
    </LoadState>
  )
}

function Stats({ team: { record, members, myMemberId } }: { team: Team }) {
  const players = members.filter(({ status }) => status === 'active')
  const count = players.length > 0 ? ` ${players.length} players.` : ''
  return (
    <View style={styles.page}>
      <Card>
        <Figures figures={recordFigures(record)} />
      </Card>
      <View style={styles.tiles}>
        {leadersIn(players).map(({ title, leader }) => (
          <Card key={title} style={styles.tile}>
            <Text style={type.caption}>{title}</Text>
            <Text numberOfLines={2} style={type.title}>
              {leader?.name ?? '—'}
            </Text>
            {leader ? <Text style={type.figure}>{leader.value}</Text> : null}
          </Card>
        ))}
      </View>
      <SquadTable players={players} myMemberId={myMemberId} />
      <Text style={type.caption}>
        {`Tap a column to sort. Counts come from confirmed results: appearances = checked in on match day; goals and assists from the match log; MVP from the post-match vote.${count}`}
      </Text>
    </View>
  )
}

const recordFigures = ({ played, won, drawn, lost, goalsFor, goalsAgainst }: TeamRecord) => [
  { label: 'P', spoken: 'Played', value: played },
  { label: 'W', spoken: 'Won', value: won },
  { label: 'D', spoken: 'Drawn', value: drawn },
  { label: 'L', spoken: 'Lost', value: lost },
  { label: 'GF', spoken: 'Goals for', value: goalsFor },
  { label: 'GA', spoken: 'Goals against', value: goalsAgainst },
  { label: 'GD', spoken: 'Goal difference', value: differenceText(goalsFor - goalsAgainst) },
]

const styles = StyleSheet.create({
  page: { gap: space.lg },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: space.md },
  // Two in a row, whatever the width of the phone.
  tile: { flexBasis: '40%', flexGrow: 1, gap: space.xs },
})
