/** Where people take bookings besides, and where each of them hides its calendar link. */
export const SOURCES = {
  Airbnb: 'Airbnb: Calendar → Availability → Connect calendars → Export calendar.',
  'Booking.com': 'Booking.com extranet: Rates & availability → Sync calendars → Export.',
  'Google Calendar':
    'Google Calendar on a computer: Settings → your calendar → “Secret address in iCal format”.',
  Outlook:
    'Outlook on the web: Settings → Calendar → Shared calendars → Publish a calendar → ICS link.',
  'Booking system':
    'Look for “iCal”, “calendar feed” or “export calendar” in your booking or POS system’s settings.',
  Other: 'Any calendar link ending in .ics (or starting with webcal://).',
} as const

export type Source = keyof typeof SOURCES
export const SOURCE_NAMES = Object.keys(SOURCES) as Source[]
