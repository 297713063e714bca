import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import type { ManagedListing } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { ErrorForPeople } from '@/core/errorForPeople'

import { manageQuery } from '../queries'
import { detailsOf, readDetails, type Details } from './detailsForm'

/**
 * The details of a place as they are changed here. Only what somebody has touched is theirs: the
 * rest is sent as the server has it, since a manager may have changed it meanwhile.
 */
export function useDetails(listing: ManagedListing) {
  const client = useQueryClient()
  const [touched, setTouched] = useState<Partial<Details>>({})
  const [saved, setSaved] = useState(false)
  const { run, busy, error } = useAction()
  const { id } = listing
  const details = { ...detailsOf(listing), ...touched }

  const save = () =>
    run(async () => {
      setSaved(false)
      const latest = await readAgain(client, manageQuery(id))
      const body = readDetails(latest, { ...detailsOf(latest), ...touched })
      if (!body) throw new ErrorForPeople('Somebody else has just changed this. Check it again.')
      await api('PATCH', `/listings/${encodeURIComponent(id)}`, body)
      haptics.success()
      setSaved(true)
      await refresh(client, 'listing', id)
      // What was typed while it was on its way is still to be saved.
      setTouched((now) =>
        Object.fromEntries(
          Object.entries(now).filter(([key, value]) => touched[key as keyof Details] !== value),
        ),
      )
    })

  return {
    details,
    change: (part: Partial<Details>) => setTouched((before) => ({ ...before, ...part })),
    save: () => void save(),
    canSave: readDetails(listing, details) !== null,
    busy,
    error,
    saved: saved && Object.keys(touched).length === 0,
  }
}
