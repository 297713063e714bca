/** A calendar of another site or app, whose busy times are blocked at a place. */
export type LinkedCalendar = {
  id: string
  /** What the host chose when linking it: "Airbnb". */
  label: string
  /** Why it couldn't be read the last time; nothing when it could. */
  error?: string | null
  /** When it was last read. */
  syncedAt?: string | null
  /** How many busy times it blocks. */
  events: number
}

/** What a place shares with other calendars: GET /listings/{id}/calendars. */
export type CalendarLinks = {
  calendars: LinkedCalendar[]
  /** Several can book the same time here, and a busy time blocks it for all of them. */
  shared: boolean
  /** Where others read the bookings and blocks of this place. */
  exportUrl: string
}

/** GET /listings/{id}/google-calendar */
export type GoogleCalendarState = {
  /** Whether Google can be connected at all. */
  available: boolean
  connected?: {
    email?: string | null
    /** How many busy times it blocks. */
    busy: number
    syncedAt?: string | null
    error?: string | null
  } | null
}
