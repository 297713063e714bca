import type { Listing, ListingDocument, ReviewChecks } from '@/core/api/records/listing'
import type { ScoreBand } from '@/rules'

import type { StoredOffer } from './offers'

/** Another calendar whose busy times nobody can book at a place. */
export type ReadCalendar = {
  id: string
  label: string
  url: string
  /** As it was when it could last be read. */
  busy: { start: number; end: number }[]
  readAt: number | null
  triedAt: number
  error: string | null
}

/** What stands in the record of a place. What follows from the rest is worked out each time. */
export type PlaceRecord = Omit<Listing, 'offers' | 'verifiedBusiness' | 'owner'>

/** A place as the server keeps it: what everybody may read, and what stays inside. */
export type StoredListing = PlaceRecord & {
  inside: {
    createdAt: number
    /** When a price of it last went up. */
    priceRaisedAt: number | null
    /** Those that are over too, and those to come. `offersOf` has what runs. */
    offers: StoredOffer[]
    /** Part of the code at the door. A higher one makes older prints useless. */
    doorCodeVersion: number
    /** Day passes and memberships admitted on one day, where it isn't as many as fit in. */
    dayPassLimit: number | null
    /** Whether companies may pay later, and up to how much at once. */
    acceptsInvoice: boolean
    invoiceMaxCents: number | null
    calendars: ReadCalendar[]
    /** That of the host, while Google lets ZUVO see it. */
    google: (ReadCalendar & { email: string | null }) | null
    /** Why ZUVO has sent it back, until it is sent in again. */
    sentBack: ReviewChecks['sentBack']
    /** What its owner has sent to be checked, the newest last. */
    papers: ListingDocument[]
    /** What only the guests of a stay are told, and whom its host takes. */
    stay: {
      /** How to get in. */
      access: string | null
      /** Whom guests call, and where. Null is the host. */
      contactName: string | null
      contactPhone: string | null
      registrationNo: string | null
      sameDay: boolean
      minGuestBand: ScoreBand | null
      /** Which of the calendars was linked with the settings of the stay. */
      calendarId: string | null
    } | null
  }
}
