/* People who help a host, as the host and as they themselves see it. */

/** Somebody who runs places for their owner: an item of GET /owner/team. */
export type ListingManager = {
  id: string
  /** Known once they have accepted. */
  name?: string | null
  /** How they were invited. */
  email?: string | null
  phone?: string | null
  /** "invited" until they accept. */
  status: string
  /** Empty for all of the owner's places, also those to come. */
  listingIds: string[]
}

/** The same from the other side, an invitation or a role taken up: an item of GET /team/mine. */
export type ManagerInvite = {
  id: string
  status: string
  owner?: string | null
  /** How many. */
  listings: 'all' | number
}

/** A place that somebody runs for its owner: an item of GET /team/listings. */
export type PlaceIManage = { id: string; title: string; owner?: string | null; status: string }

/** Somebody who lets renters in at one place: an item of GET /listings/{id}/attendants. */
export type GateAttendant = {
  id: string
  /** As the owner calls them. */
  name?: string | null
  /** As they call themselves on ZUVO. */
  account?: string | null
  phone: string
  /** They have signed in with that number. */
  joined: boolean
}

/** A gate, as its attendant sees it: an item of GET /attendant/listings. */
export type AttendantGate = {
  id: string
  title: string
  addressText?: string | null
  /** Bookings there today. */
  today: number
}

/** Who is expected at a gate today: GET /attendant/listings/{id}/today. */
export type GateArrival = {
  bookingRef: string
  start: string
  end: string
  renter: string
  spots: number
  /** The renter's score, in a word. */
  band: string
  checkedInAt?: string | null
  noShow: boolean
}
