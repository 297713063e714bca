import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { ManagedListing } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { ErrorForPeople } from '@/core/errorForPeople'

import { manageQuery } from '../../queries'
import { hoursOf, hoursProblem, USUAL_WEEK, type Change } from './hoursForm'

/**
 * The hours and prices of a place as they are changed here. What is kept are the changes: saving
 * does them to what the server has by then, since a manager may have changed other parts.
 */
export function useHours(listing: ManagedListing) {
  const client = useQueryClient()
  const [changes, setChanges] = useState<readonly Change[]>([])
  const [week, setWeek] = useState(listing.openingHours ?? USUAL_WEEK)
  const [saved, setSaved] = useState(false)
  const { run, busy, error, clearError } = useAction()
  const { id } = listing
  const changed = (record: ManagedListing) =>
    changes.reduce((hours, change) => change(hours), hoursOf(record, week))

  const save = () =>
    run(async () => {
      setSaved(false)
      const { queryKey } = manageQuery(id)
      const latest = await readAgain(client, manageQuery(id))
      const hours = changed(latest)
      const problem = hoursProblem(hours)
      if (problem) throw new ErrorForPeople(problem)
      const openingHours = hours.always ? null : hours.week
      const priceRules = [...hours.rules]
      await api('PUT', at`/listings/${id}/hours`, {
        opening_hours: openingHours,
        price_rules: priceRules,
      })
      client.setQueryData(queryKey, { ...latest, openingHours, priceRules })
      setWeek(hours.week)
      // What was changed while it was on its way is still to be saved.
      setChanges((now) => now.slice(changes.length))
      setSaved(true)
      void refresh(client, 'listing', id)
    })

  return {
    hours: changed(listing),
    change: (change: Change) => {
      clearError()
      setChanges((before) => [...before, change])
    },
    save: () => void save(),
    busy,
    error,
    isChanged: changes.length > 0,
    saved: saved && changes.length === 0,
  }
}
