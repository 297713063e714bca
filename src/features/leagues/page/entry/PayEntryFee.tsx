import { useQueryClient } from '@tanstack/react-query'

import { at, postOnce } from '@/core/api/client'
import type { League } from '@/core/api/records/league'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { PayByMpesa } from '@/entities/payment/PayByMpesa'

import { leagueQuery } from '../../queries'

/** Pays for a team's place. */
export function PayEntryFee({ league, teamId }: { league: League; teamId: string }) {
  const client = useQueryClient()
  const { id, entryFee } = league

  const isDue = async () => {
    const { status, myTeams } = await readAgain(client, leagueQuery(id))
    const team = myTeams.find((one) => one.id === teamId)
    return status === 'registration' && team?.feeDue === true
  }
  return (
    <PayByMpesa
      amountCents={entryFee}
      noun="entry fee"
      ask={(phone, wish) => postOnce(at`/leagues/${id}/teams/${teamId}/pay`, phone, wish)}
      isDue={isDue}
      onPaid={() => void refresh(client, 'league', id)}
      thanks="Entry fee paid ✓ — your place is confirmed."
      unpaidNote="Unpaid teams are left out when the season starts. If you withdraw or the league is cancelled, the fee comes back to your ZUVO wallet."
    />
  )
}
