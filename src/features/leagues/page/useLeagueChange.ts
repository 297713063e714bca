import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { haptics } from '@/core/device/haptics'

/** Changes something about a league. The phone pulses once that is to be seen. */
export function useLeagueChange(leagueId: string) {
  const { change, busy, error } = useChange('league', leagueId)
  /** `path` lies below the league: "/start". */
  const post = (path: string, body?: object, after?: () => void) =>
    change(
      () => api('POST', at`/leagues/${leagueId}` + path, body),
      () => {
        haptics.success()
        after?.()
      },
    )
  return { post, busy, error }
}
