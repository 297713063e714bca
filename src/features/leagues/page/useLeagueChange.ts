import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import type { League } from '@/core/api/records/league'
import { haptics } from '@/core/device/haptics'

type Then = {
  /** Whether it has arrived, when only its answer got lost. For what stays on the page after it. */
  isDone?: (league: League) => boolean
  after?: () => void
}

/** Changes something about a league. The phone pulses once that is to be seen. */
export function useLeagueChange(leagueId: string) {
  const { change, busy, error } = useChange('league', leagueId)
  const once = useSendOnce()
  const league = at`/leagues/${leagueId}`
  /** `path` lies below the league: "/start". */
  const post = (path: string, body?: object, { isDone, after }: Then = {}) =>
    change(
      () =>
        once({
          what: { path, body },
          send: () => api('POST', league + path, body),
          find: isDone && (async () => isDone(await needReply(api<League>('GET', league)))),
        }),
      () => {
        haptics.success()
        after?.()
      },
    )
  return { post, busy, error }
}
