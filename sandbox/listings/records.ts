import type { Listing, ListingDocument, ReviewChecks } from '@/core/api/records/listing'
import type { ScoreBand } from '@/rules'

/** A place as the server keeps it: what everybody may read, and what stays inside. */
export type StoredListing = Listing & {
  inside: {
    /** Part of the code at the door. A higher one makes older prints useless. */
    doorCodeVersion: number
    /** Day passes and memberships admitted on one day, where it isn't as many as fit in. */
    dayPassLimit: number | null
    /** Whether companies may pay later, and up to how much at once. */
    acceptsInvoice: boolean
    invoiceMaxCents: number | null
    /** Links to where its bookings on other sites are read. */
    calendars: string[]
    /** Why ZUVO has sent it back, until it is sent in again. */
    sentBack: ReviewChecks['sentBack']
    /** What its owner has sent to be checked, the newest last. */
    papers: ListingDocument[]
    /** What only the guests of a stay are told, and whom its host takes. */
    stay: {
      /** How to get in. */
      access: string
      /** Whom guests call. Null is the host. */
      contact: { name: string; phone: string } | null
      sameDay: boolean
      minGuestBand: ScoreBand | null
    } | null
  }
}
