import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import type { LeagueSummary } from '@/core/api/records/league'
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

  const creation = {
    form: 'league',
    path: '/leagues',
    own: async () => {
      const leagues = await readAgain(client, leaguesQuery(true))
      return leagues.filter(({ status }) => status !== 'cancelled')
    },
    // No two of these have the same handle.
    isIt: (league: LeagueSummary, sent: NewLeagueBody) =>
      league.handle === normalizeTeamHandle(sent.handle),
  } as const

  const create = (body: NewLeagueBody) =>
    run(async () => {
      const { id, from } = await createOnce(creation, body)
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
