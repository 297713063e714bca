import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { ListingSchedule } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { tell } from '@/core/ui/dialog'
import type { Interval } from '@/rules'

import { scheduleQuery } from '../../queries'
import { select, timeSelected, type Selection } from './calendar'

export const REASONS = ['Maintenance', 'Private use', 'Closed', 'Club training'] as const
export type Reason = (typeof REASONS)[number]

/** Picks a time of a place, and keeps it free of renters. `shown` is what the schedule covers. */
export function useBlocking(listingId: string, shown: Interval) {
  const client = useQueryClient()
  const [selection, setSelection] = useState<Selection | null>(null)
  const [reason, setReason] = useState<Reason>(REASONS[0])
  /** Further weeks in which the same time is blocked. */
  const [weeks, setWeeks] = useState(0)
  const { run, busy, error, clearError } = useAction()
  const sendOnce = useSendOnce()

  /** Not while a time is being blocked: the form is to tell how that went. */
  const choose = (next: (before: Selection | null) => Selection | null) => {
    if (busy) return
    clearError()
    setSelection(next)
  }

  const block = (time: Interval) =>
    run(async () => {
      const start = new Date(time.start).toISOString()
      const end = new Date(time.end).toISOString()
      const isIn = ({ blocks }: ListingSchedule) =>
        blocks.some(
          (made) =>
            Date.parse(made.start) === time.start &&
            Date.parse(made.end) === time.end &&
            Boolean(made.seriesId) === weeks > 0,
        )
      const path = at`/listings/${listingId}/blocks`
      const body = { start, end, reason, ...(weeks > 0 && { repeat_weeks: weeks }) }
      const reply = await sendOnce({
        what: body,
        send: () => api<{ created?: number }>('POST', path, body),
        // How many weeks it is blocked in isn't known then.
        find: async () => isIn(await readAgain(client, scheduleQuery(listingId, shown))) && {},
      })
      haptics.success()
      await refresh(client, 'listing', listingId)
      setSelection(null)
      setWeeks(0)
      const { created = 1 }: { created?: number } = reply ?? {}
      if (created > 1) void tell('Blocked', `Blocked ${created} times (weekly).`)
    })

  return {
    selection,
    pick: (cell: Interval) => choose((before) => select(before, cell)),
    clear: () => choose(() => null),
    reason,
    setReason,
    weeks,
    setWeeks,
    block: () => selection && void block(timeSelected(selection)),
    busy,
    error,
  }
}

export type Blocking = ReturnType<typeof useBlocking>
