import { StyleSheet, Text, View } from 'react-native'

import type { League } from '@/core/api/records/league'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'
import { LEAGUE_MIN_TEAMS } from '@/rules'

import { paidTeamsOf } from '../../looks'
import { useLeagueChange } from '../useLeagueChange'

/** "2 unpaid teams are left out." */
const leftOut = (unpaid: number) =>
  unpaid > 0 && `${unpaid} unpaid ${unpaid === 1 ? 'team is' : 'teams are'} left out.`

export function StartSeason({ league }: { league: League }) {
  const { id, teams, entryFee } = league
  const { post, busy, error } = useLeagueChange(id)
  const paid = paidTeamsOf(league)
  const isEnough = paid >= LEAGUE_MIN_TEAMS

  const start = async () => {
    const sure = await isSure({
      title: 'Start the season?',
      message: [
        `Registration closes and ${paid} teams get a full round-robin.`,
        leftOut(teams.length - paid),
        'Requests and invites still waiting are closed.',
      ]
        .filter(Boolean)
        .join(' '),
      yes: 'Start',
      no: 'Not yet',
      harmless: true,
    })
    if (sure) await post('/start')
  }
  return (
    <View style={styles.start}>
      <ErrorText>{error}</ErrorText>
      <Button
        variant="secondary"
        title="Start season & generate fixtures"
        loading={busy}
        disabled={!isEnough}
        onPress={() => void start()}
      />
      {isEnough ? null : (
        <Text style={type.caption}>
          {`Needs at least ${LEAGUE_MIN_TEAMS} ${entryFee > 0 ? 'paid ' : ''}teams to start.`}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({ start: { gap: space.sm } })
