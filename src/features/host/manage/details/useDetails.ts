import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import type { ManagedListing } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { useChanges } from '@/core/forms/useChanges'
import { useKeptEdits } from '@/core/forms/useKeptEdits'

import { detailsOf, detailsProblem, type Details } from '../../detailsForm'
import { manageQuery } from '../../queries'
import { saveDetails } from '../../saveDetails'

/** A place that ZUVO has sent back goes into review again with its details, if nothing else is missing. */
export type Saved = 'saved' | 'inReview' | 'notInReview'

/** The details of a place as they are changed here. */
export function useDetails(listing: ManagedListing) {
  const client = useQueryClient()
  const { changes, change, settle } = useChanges<Details>()
  const [saved, setSaved] = useState<Saved>()
  const { run, busy, error } = useAction()
  const { id } = listing
  const details = { ...detailsOf(listing), ...changes }
  const hasChanges = Object.keys(changes).length > 0
  useKeptEdits(`details ${id}`, hasChanges ? changes : null, change)

  const save = () =>
    run(async () => {
      setSaved(undefined)
      const before = await saveDetails(client, id, changes)
      haptics.success()
      const now =
        before.status === 'rejected'
          ? await readAgain(client, manageQuery(id)).catch(() => undefined)
          : undefined
      setSaved(!now ? 'saved' : now.status === 'rejected' ? 'notInReview' : 'inReview')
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
    /** What has become of it, until something else is changed. */
    saved: hasChanges ? undefined : saved,
  }
}
