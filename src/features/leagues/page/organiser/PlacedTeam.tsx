import { StyleSheet, View } from 'react-native'

import { at } from '@/core/api/client'
import type { LeagueTeam } from '@/core/api/records/league'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { TextLink } from '@/core/ui/TextLink'
import { space } from '@/core/ui/theme'

import { FeeTag } from '../Tag'
import { TeamRow } from '../TeamRow'
import { useLeagueChange } from '../useLeagueChange'

type PlacedTeamProps = { leagueId: string; hasFee: boolean; team: LeagueTeam }

/** A team that is in, as the organiser sees it. */
export function PlacedTeam({ leagueId, hasFee, team }: PlacedTeamProps) {
  const { post, busy, error } = useLeagueChange(leagueId)
  const { id, name, feePaid } = team

  const remove = async () => {
    const refund = feePaid ? ' Their entry fee is refunded to the payer’s ZUVO wallet.' : ''
    const sure = await isSure({
      title: `Remove ${name}?`,
      message: `They’re told and can ask again.${refund}`,
      yes: 'Remove',
      no: 'Keep',
    })
    if (sure) await post(at`/teams/${id}/remove`)
  }
  return (
    <View>
      <TeamRow team={team}>
        <View style={styles.end}>
          {hasFee ? <FeeTag team={team} /> : null}
          <TextLink
            danger
            title="Remove"
            label={`Remove ${name}`}
            disabled={busy}
            onPress={() => void remove()}
          />
        </View>
      </TeamRow>
      <ErrorText>{error}</ErrorText>
    </View>
  )
}

const styles = StyleSheet.create({ end: { alignItems: 'flex-end', gap: space.sm } })
