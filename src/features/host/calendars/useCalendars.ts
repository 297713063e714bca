import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAddOnce } from '@/core/actions/useAddOnce'
import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { CalendarLinks } from '@/core/api/records/calendar'

import { calendarsAt, calendarsQuery } from './queries'

/** Changes which calendars a place follows. While a slow one is read, another can be added. */
export function useCalendars(listingId: string) {
  const client = useQueryClient()
  const adding = useChange('listing', listingId)
  const syncing = useChange('listing', listingId)
  const removing = useChange('listing', listingId)
  const [removed, setRemoved] = useState<string>()
  const query = calendarsQuery(listingId)
  const addOnce = useAddOnce(query, ({ calendars }) => calendars)
  const all = [adding, syncing, removing]

  const run = (action: typeof adding, call: () => Promise<CalendarLinks | null>) => {
    all.forEach(({ clearError }) => clearError())
    return action.change(async () => {
      const links = await call()
      if (links) client.setQueryData(query.queryKey, links)
    })
  }

  const path = calendarsAt(listingId)

  return {
    /** `onAdded` isn't called when it fails. */
    add: (label: string, url: string, onAdded: () => void) =>
      run(adding, async () => {
        const links = await addOnce({
          what: { label, url },
          send: () => api<CalendarLinks>('POST', path, { label, url }),
          isIt: (calendar) => calendar.label === label,
        })
        onAdded()
        return links
      }),
    sync: () => run(syncing, () => api<CalendarLinks>('POST', at`${path}/sync`)),
    remove: (id: string) => {
      setRemoved(id)
      return run(removing, () => api<CalendarLinks>('DELETE', at`${path}/${id}`))
    },
    isAdding: adding.busy,
    isSyncing: syncing.busy,
    /** The id of the calendar that is being removed. */
    removing: removing.busy ? removed : undefined,
    busy: all.some(({ busy }) => busy),
    /** Why the last one couldn't be added. */
    addError: adding.error,
    error: syncing.error ?? removing.error,
  }
}
