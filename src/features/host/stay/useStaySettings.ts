import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { ManagedListing } from '@/core/api/records/listing'
import type { StaySettings } from '@/core/api/records/staySettings'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { useChanges } from '@/core/forms/useChanges'
import { useKeptEdits } from '@/core/forms/useKeptEdits'

import { staySettingsQuery } from './queries'
import { stayBody, stayFormOf, type StayForm } from './stayForm'

/** The settings of a stay as they are changed here. */
export function useStaySettings({ id, category }: ManagedListing, loaded: StaySettings | null) {
  const client = useQueryClient()
  const { changes, change, settle } = useChanges<StayForm>()
  const [wasSaved, setWasSaved] = useState(false)
  const { run, busy, error } = useAction()
  const form = { ...stayFormOf(loaded, category), ...changes }
  const hasChanges = Object.keys(changes).length > 0
  useKeptEdits(`stay ${id}`, hasChanges ? changes : null, change)

  const save = () =>
    run(async () => {
      setWasSaved(false)
      const query = staySettingsQuery(id)
      const latest = await readAgain(client, query)
      const body = stayBody({ ...stayFormOf(latest, category), ...changes }, category)
      const reply = await api<StaySettings>('PUT', at`/listings/${id}/stay`, body)
      if (reply) client.setQueryData(query.queryKey, reply)
      else await readAgain(client, query)
      haptics.success()
      setWasSaved(true)
      settle(changes)
      void refresh(client, 'listing', id)
    })

  return {
    form,
    change,
    save: () => void save(),
    canSave: stayBody(form, category) !== null,
    busy,
    error,
    hasChanges,
    saved: wasSaved && !hasChanges,
  }
}
