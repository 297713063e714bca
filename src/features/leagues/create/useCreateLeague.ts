import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { createOnce } from '@/core/forms/createOnce'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { tell } from '@/core/ui/dialog'
import { normalizeTeamHandle } from '@/rules'

import { leaguesQuery } from '../queries'
import type { NewLeagueBody } from './leagueForm'

/** Opens a league once, whatever becomes of the answers, and goes on to its page. */
export function useCreateLeague() {
  const client = useQueryClient()
  const whenInFront = useWhenInFront()
  const { run, ...state } = useAction()

  // No two leagues have the same handle, but for those that were cancelled.
  const find = async ({ handle }: NewLeagueBody) => {
    const own = await readAgain(client, leaguesQuery(true))
    return own.find(
      (league) => league.handle === normalizeTeamHandle(handle) && league.status !== 'cancelled',
    )?.id
  }

  const create = (body: NewLeagueBody) =>
    run(async () => {
      const { id, from } = await createOnce({ form: 'league', path: '/leagues', find }, body)
      if (from !== body) {
        await tell(
          'Your first try got through',
          `“${from.name}” is open as you had it then, without what you have changed since. To have it otherwise, cancel it on its page and organise it anew.`,
        )
      }
      await refresh(client, 'league')
      whenInFront(() => router.replace({ pathname: '/league/[id]', params: { id } }))
    })

  return { ...state, create }
}
