import { useQuery } from '@tanstack/react-query'
import { useMemo, useState } from 'react'

import { useOnFocus } from '@/core/nav/useOnFocus'
import { BarContent } from '@/core/ui/BarPage'
import { DateRow } from '@/core/ui/DateRow'
import { useNow } from '@/core/ui/useNow'
import { groupOf, type DateText } from '@/rules'

import type { ManageTabProps } from '../manage/manageTab'
import { scheduleQuery } from '../queries'
import { BlockForm } from './BlockForm'
import { busyDates, cellsFrom, datesAhead, windowOf } from './calendar'
import { DayCard } from './DayCard'
import { TimeGrid } from './TimeGrid'
import { useBlocking } from './useBlocking'

const NONE: ReadonlySet<DateText> = new Set()

/** The next two weeks at a place: who comes, and what its host keeps free. */
export function Schedule({ listing, top }: ManageTabProps) {
  const { id, category } = listing
  const byTheDay = groupOf(category) === 'car'
  const now = useNow(60_000)
  const dates = datesAhead(now)
  const [today = '', tomorrow] = dates
  const shown = windowOf(today)
  const [picked, setPicked] = useState<DateText>(today)
  const query = useQuery(scheduleQuery(id, shown))
  const blocking = useBlocking(id, shown)
  // Renters book while nobody looks.
  useOnFocus(() => void query.refetch({ cancelRefetch: false }))

  const { data: schedule } = query
  const marked = useMemo(() => (schedule ? busyDates(schedule) : NONE), [schedule])
  // A day that ended while the screen was open has become today.
  const date = dates.includes(picked) ? picked : today
  const day = { date, today, byTheDay, now }

  return (
    <>
      <BarContent>
        {top}
        <DateRow
          dates={dates}
          {...{ today, tomorrow, marked }}
          selected={date}
          onPick={(next) => {
            setPicked(next)
            blocking.clear()
          }}
        />
        <DayCard {...day} listing={listing} query={query} />
        {/* The server checks each block, so time can be kept free when nothing could be loaded. */}
        {schedule || query.isError ? (
          <TimeGrid
            cells={cellsFrom(schedule, day)}
            byTheDay={byTheDay}
            selection={blocking.selection}
            onPick={blocking.pick}
          />
        ) : null}
      </BarContent>
      <BlockForm blocking={blocking} byTheDay={byTheDay} />
    </>
  )
}
