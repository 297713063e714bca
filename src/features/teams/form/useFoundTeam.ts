import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useState } from 'react'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Team } from '@/core/api/records/team'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { createOnce } from '@/core/forms/createOnce'
import { keptForm, type FormName } from '@/core/forms/keptForms'
import { myTeamsQuery, teamQuery } from '@/entities/team/queries'
import { normalizeTeamHandle } from '@/rules'

import { changesTo, newTeamBody, type NewTeamBody, type TeamForm } from './teamForm'

/** Founds a team once, whatever becomes of the answers. */
export function useFoundTeam(formName: FormName) {
  const client = useQueryClient()
  const { change, ...state } = useChange('team')
  /** The handle that may have been taken by an earlier try of their own, whose answer got lost. */
  const [ownHandle, setOwnHandle] = useState<string | null>(null)

  useEffect(() => {
    void keptForm(formName).then(({ sent }) => {
      if (sent && !sent.isMade) setOwnHandle(normalizeTeamHandle((sent.body as NewTeamBody).handle))
    })
  }, [formName])

  const own = async () => {
    const { teams } = await readAgain(client, myTeamsQuery)
    const led = teams.filter(({ myRole }) => myRole === 'captain')
    return Promise.all(led.map(({ id }) => readAgain(client, teamQuery(id))))
  }
  const isIt = ({ name, handle }: Team, sent: NewTeamBody) =>
    name === sent.name && handle === normalizeTeamHandle(sent.handle)

  const found = (form: TeamForm, handle: string, open: (id: string) => void) => {
    let id = ''
    const correct = async (made: string) => {
      const team = await readAgain(client, teamQuery(made))
      await api('PATCH', at`/teams/${made}`, changesTo(team, { ...form, handle }))
      return true
    }
    return change(
      async () => {
        setOwnHandle(normalizeTeamHandle(handle))
        const creation = { form: formName, path: '/teams', own, isIt, correct }
        try {
          ;({ id } = await createOnce(creation, newTeamBody(form, handle)))
        } catch (failure) {
          if (isRefusal(failure)) setOwnHandle(null)
          throw failure
        }
      },
      () => open(id),
    )
  }

  return { ...state, found, ownHandle }
}
