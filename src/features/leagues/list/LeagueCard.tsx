import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { LeagueSummary } from '@/core/api/records/league'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'

import { lastDayToEnter, leagueStatus, scheduleText, titleOf } from '../looks'

export function LeagueCard({ league }: { league: LeagueSummary }) {
  const { id, handle, format, seasonName, status, teamCount = 0, maxTeams } = league
  const { label, color } = leagueStatus(status)
  return (
    <Card
      onPress={() => router.push({ pathname: '/league/[id]', params: { id } })}
      style={styles.card}
    >
      <Text style={[type.tag, { color }]}>{label}</Text>
      <Prose style={type.title}>{joined(titleOf(league), seasonName)}</Prose>
      <Prose style={type.bodyS}>
        {joined(format, scheduleText(league), `${teamCount}/${maxTeams} teams`)}
      </Prose>
      <Prose style={type.caption}>
        {status === 'registration'
          ? `Register by ${lastDayToEnter(league.registrationDeadline)} · starts ${formatDate(league.seasonStart)}`
          : `@${handle}`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.xs, marginBottom: space.md } })
