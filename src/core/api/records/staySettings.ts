import type { ScoreBand } from '@/rules'

import type { Listing } from './listing'

/** How a stay is let, and what only its guests are told: GET /listings/{id}/stay. */
export type StaySettings = NonNullable<Listing['stay']> & {
  /** Guests may book for the same night. */
  sameDay: boolean
  /** The lowest band whose guests are taken; null takes everybody. */
  minGuestBand?: ScoreBand | null
  /** How to get in. */
  access?: string | null
  /** Whom guests call, and where; the host's own when left out. */
  contactName?: string | null
  contactPhone?: string | null
  registrationNo?: string | null
  /** The calendars that it shares with one other site. */
  ical: {
    importUrl?: string | null
    /** Where that site reads the bookings here, below the server's origin. */
    exportPath: string
    /** Why the other calendar couldn't be read the last time. */
    error?: string | null
    syncedAt?: string | null
  }
}
