import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import type { ManagedListing } from '@/core/api/records/listing'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'

import { detailsOf, detailsProblem, type Details } from '../../detailsForm'
import { saveDetails } from '../../saveDetails'
import { useChanges } from '../../useChanges'

/** The details of a place as they are changed here. */
export function useDetails(listing: ManagedListing) {
  const client = useQueryClient()
  const { changes, change, settle } = useChanges<Details>()
  const [saved, setSaved] = useState(false)
  const { run, busy, error } = useAction()
  const { id } = listing
  const details = { ...detailsOf(listing), ...changes }

  const save = () =>
    run(async () => {
      setSaved(false)
      await saveDetails(client, id, changes)
      haptics.success()
      setSaved(true)
      await refresh(client, 'listing', id)
      settle(changes)
    })

  return {
    details,
    change,
    save: () => void save(),
    /** What keeps it from being saved, in words. */
    problem: detailsProblem(listing, details),
    busy,
    error,
    saved: saved && Object.keys(changes).length === 0,
  }
}
