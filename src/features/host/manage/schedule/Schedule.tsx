import { useQuery } from '@tanstack/react-query'
import { useMemo, useState } from 'react'

import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent } from '@/core/ui/BarPage'
import { DateRow } from '@/core/ui/DateRow'
import { useNow } from '@/core/ui/useNow'
import type { DateText } from '@/rules'

import { scheduleQuery } from '../../queries'
import type { ManageTabProps } from '../manageTab'
import { BlockForm } from './BlockForm'
import { busyDates, cellsFrom, datesAhead, unitOf, windowOf } from './calendar'
import { DayCard } from './DayCard'
import { TimeGrid } from './TimeGrid'
import { useBlocking } from './useBlocking'

const NONE: ReadonlySet<DateText> = new Set()

/** The next two weeks at a place: who comes, and what its host keeps free. */
export function Schedule({ listing, page, top }: ManageTabProps) {
  const { id } = listing
  const unit = unitOf(listing)
  const now = useNow(60_000)
  const dates = datesAhead(now)
  const [today = '', tomorrow] = dates
  const shown = windowOf(today)
  const [picked, setPicked] = useState<DateText>(today)
  const query = useQuery(scheduleQuery(id, shown))
  const blocking = useBlocking(id, shown)
  // Renters book while nobody looks.
  useReloadOnFocus(query)

  const { data: schedule } = query
  const marked = useMemo(() => (schedule ? busyDates(schedule) : NONE), [schedule])
  // A day that ended while the screen was open has become today.
  const date = dates.includes(picked) ? picked : today

  return (
    <>
      {/* Or the form would cover the hours, of which the last is still to be chosen. */}
      <BarContent scroll={page} showsEnd={blocking.selection !== null}>
        {top}
        <DateRow
          dates={dates}
          today={today}
          tomorrow={tomorrow}
          marked={marked}
          selected={date}
          onPick={(next) => {
            setPicked(next)
            blocking.clear()
          }}
        />
        <DayCard listing={listing} query={query} date={date} today={today} now={now} />
        {/* The server checks each block, so time can be kept free when nothing could be loaded. */}
        {schedule || query.isError ? (
          <TimeGrid
            cells={cellsFrom(schedule, { listing, date, now })}
            unit={unit}
            selection={blocking.selection}
            onPick={blocking.pick}
          />
        ) : null}
      </BarContent>
      <BlockForm blocking={blocking} unit={unit} />
    </>
  )
}
