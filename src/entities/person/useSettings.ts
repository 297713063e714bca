import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { useAuth } from '@/core/session/AuthProvider'

type Switch =
  | 'marketing_opt_in'
  | 'browse_privately'
  | 'hide_from_connections'
  | 'email_activity'
  | 'email_owner_reports'
  | 'email_company_reports'

/** What somebody decides about their account. One thing is saved at a time. */
export function useSettings() {
  const client = useQueryClient()
  const { refresh: readMe } = useAuth()
  const { run, busy, error } = useAction()
  /** The switch that was pressed last, and how it stands until that is saved or can’t be. */
  const [last, setLast] = useState<{ setting: Switch; on: boolean }>()

  const save = async (setting: Switch | 'accept_terms_version', value: boolean | string) => {
    await api('PATCH', '/users/me', { [setting]: value })
    await readMe()
  }

  const flip = (setting: Switch, on: boolean) =>
    run(async () => {
      setLast({ setting, on })
      await save(setting, on)
      // Whoever isn’t named doesn’t see the names of others.
      await refresh(client, 'person')
    })

  return {
    acceptTerms: (version: string) =>
      run(async () => {
        setLast(undefined)
        await save('accept_terms_version', version)
      }),
    termsError: last ? undefined : error,
    /** For a switch: it stands as the server has it, which is given. */
    toggle: (setting: Switch, isOn: boolean) => {
      const pressed = last?.setting === setting ? last : undefined
      return {
        value: busy && pressed ? pressed.on : isOn,
        disabled: busy,
        error: pressed && error,
        onChange: (on: boolean) => void flip(setting, on),
      }
    },
    busy,
  }
}

export type Settings = ReturnType<typeof useSettings>
