import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { ManagedListing } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { ErrorForPeople } from '@/core/errorForPeople'

import { manageQuery } from '../../queries'
import { useChanges } from '../../useChanges'
import { detailsOf, detailsProblem, readDetails, type Details } from './detailsForm'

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
      const latest = await readAgain(client, manageQuery(id))
      const body = readDetails(latest, { ...detailsOf(latest), ...changes })
      if (!body) throw new ErrorForPeople('Somebody else has just changed this. Check it again.')
      await api('PATCH', at`/listings/${id}`, body)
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
