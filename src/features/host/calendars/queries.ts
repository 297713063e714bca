import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { CalendarLinks, GoogleCalendarState } from '@/core/api/records/calendar'

/** Calls about the calendars of a place begin with this. */
export const calendarsAt = (listingId: string) => at`/listings/${listingId}/calendars`
export const googleAt = (listingId: string) => at`/listings/${listingId}/google-calendar`

export const calendarsQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['calendars', listingId],
    queryFn: () => api<CalendarLinks>('GET', calendarsAt(listingId)),
  })

export const googleCalendarQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['google-calendar', listingId],
    queryFn: () => api<GoogleCalendarState>('GET', googleAt(listingId)),
    // Google is connected in a browser: whoever comes back from there looks for what it says.
    refetchOnWindowFocus: 'always',
  })
