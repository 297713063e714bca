import type { StoredListing } from '../listings/records'
import type { Taken } from '../listings/taken'

/** What other calendars keep busy at a place. It is busy as a whole, however many fit in. */
export const outsideTimes = ({ inside: { calendars, google } }: StoredListing): Taken[] =>
  [...calendars, ...(google ? [google] : [])].flatMap(({ id, label, busy }) =>
    busy.map(({ start, end }) => ({
      id: `${id}:${start}`,
      start,
      end,
      isBlocked: true,
      reason: label,
    })),
  )
