import { StyleSheet, Text } from 'react-native'

import type { League } from '@/core/api/records/league'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

import { PlacedTeam } from './organiser/PlacedTeam'
import { StartSeason } from './organiser/StartSeason'
import { FeeTag, Tag } from './Tag'
import { TeamRow } from './TeamRow'

/** Who is in, and who has paid. Its organiser takes teams out and starts the season here. */
export function TeamsCard({ league }: { league: League }) {
  const { id, teams, maxTeams, isOrganiser, myTeamIds } = league
  const hasFee = league.entryFee > 0
  return (
    <Card style={styles.card}>
      <Heading>{`In the league · ${teams.length}/${maxTeams}`}</Heading>
      {teams.length === 0 ? <Text style={type.bodyS}>No teams yet — be the first.</Text> : null}
      {teams.map((team) =>
        isOrganiser ? (
          <PlacedTeam key={team.id} leagueId={id} hasFee={hasFee} team={team} />
        ) : (
          <TeamRow key={team.id} team={team}>
            {myTeamIds.includes(team.id) ? (
              <Tag color={colors.success}>YOURS</Tag>
            ) : hasFee ? (
              <FeeTag team={team} />
            ) : null}
          </TeamRow>
        ),
      )}
      {isOrganiser ? <StartSeason league={league} /> : null}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
