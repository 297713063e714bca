export type SplitMember = {
  id: string
  name: string | null
  status: 'paid' | 'pending' | 'failed' | 'waived'
  amount: number
}

/** What teammates pay back to whoever booked for the team: GET /bookings/{id}/split. In cents. */
export type BookingSplit = {
  /** "collecting" while shares still come in. */
  status: string
  isOrganiser: boolean
  /** False while only others were asked: the other team, or players from outside. */
  squadAsked?: boolean
  organiserShare: number
  collected: number
  outstanding?: number
  members: SplitMember[]
}

/** A share that the person still owes: an item of GET /splits/mine. */
export type OwedShare = {
  memberId: string
  bookingId: string
  amount: number
  /** Who is paid back. */
  organiser: string
  /** The place's name. */
  listing: string
  startDatetime: string
}

/** POST /bookings/{id}/split/pay. Some servers answer nothing. */
export type ShareAsked = { attempt_id?: string }

/** What others pay of a held booking: GET /bookings/{id}/sponsors. */
export type BookingSponsors = {
  sponsoredCents: number
  leftCents: number
  totalCents: number
  sponsors: { name: string; amountCents: number }[]
  link: { url: string } | null
  /** How long the time is kept while the link is open. */
  holdExpiresAt: string | null
}
