import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { Team } from '@/core/api/records/team'
import { readAgain } from '@/core/cache/readAgain'
import { haptics } from '@/core/device/haptics'
import { useChanges } from '@/core/forms/useChanges'
import { useKeptEdits } from '@/core/forms/useKeptEdits'
import { isSure } from '@/core/ui/dialog'
import { pageLink } from '@/entities/handle/OwnHandleField'
import { teamQuery } from '@/entities/team/queries'
import { HANDLE_CHANGE_COOLDOWN_DAYS } from '@/rules'

import { changesTo, formOf, hasChanges, newHandleIn, type TeamForm } from './teamForm'

const wantsHandle = (old: string, next: string) =>
  isSure({
    title: `Change @${old} to @${next}?`,
    message: `Old links and @mentions of @${old} will keep leading to your team, and no other team can take it. You can change the handle again after ${HANDLE_CHANGE_COOLDOWN_DAYS} days. New link: ${pageLink('t', next)}`,
    yes: 'Change',
    no: 'Keep old handle',
    harmless: true,
  })

/** What a team says of itself, as it is changed here. The rest stays as the server has it by then. */
export function useEditTeam(team: Team) {
  const client = useQueryClient()
  const { changes, change: edit } = useChanges<TeamForm>()
  const sendOnce = useSendOnce()
  const { change, busy, error } = useChange('team', team.id)
  const isEdited = Object.keys(changes).length > 0
  useKeptEdits(`team ${team.id}`, isEdited ? changes : null, edit)

  const query = teamQuery(team.id)
  const formNow = (now: Team) => ({ ...formOf(now), ...changes })
  const form = formNow(team)

  const save = async (after: () => void) => {
    const next = newHandleIn(team, form)
    if (next && !(await wantsHandle(team.handle, next))) return
    await change(async () => {
      const now = await readAgain(client, query)
      await sendOnce({
        what: changes,
        send: () => api('PATCH', at`/teams/${team.id}`, changesTo(now, formNow(now))),
        find: async () => {
          const latest = await readAgain(client, query)
          return !hasChanges(latest, formNow(latest))
        },
      })
      haptics.success()
    }, after)
  }

  return { form, edit, save, hasChanges: hasChanges(team, form), busy, error }
}
