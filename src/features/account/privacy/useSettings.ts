import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { useAuth } from '@/core/session/AuthProvider'

type Setting =
  | 'marketing_opt_in'
  | 'browse_privately'
  | 'email_activity'
  | 'email_owner_reports'
  | 'email_company_reports'
  | 'accept_terms_version'

/** What somebody has decided about their account. One thing is saved at a time. */
export function useSettings() {
  const client = useQueryClient()
  const { refresh: readMe } = useAuth()
  const { run, busy, error } = useAction()
  const [saving, setSaving] = useState<Setting>()

  const save = (setting: Setting, value: boolean | string) =>
    run(async () => {
      setSaving(setting)
      await api('PATCH', '/users/me', { [setting]: value })
      await readMe()
      // Who looks around unnamed sees no names either.
      if (setting === 'browse_privately') void refresh(client, 'person')
    })

  /** A switch stands where it was put while that is saved, and then as the server has it. */
  const toggle = (setting: Setting, isOn: boolean) => ({
    value: isOn !== (busy && saving === setting),
    disabled: busy,
    onChange: (on: boolean) => void save(setting, on),
  })

  return { save, toggle, busy, error }
}

export type Settings = ReturnType<typeof useSettings>
