import type {
  CancellationPolicy,
  DocumentStatus,
  InsuranceTier,
  ListingCategory,
  ListingReviewCheck,
  OpeningHours,
  PriceRule,
  PublicOffer,
  ReviewDirection,
  ScoreBand,
  ServiceWhere,
  StaySafetyItem,
} from '@/rules'

import type { Booking, BookingStatus } from './booking'

/** A place in a list: the reply of GET /listings/nearby and the like. Prices in cents. */
export type ListingSummary = {
  id: string
  title: string
  category: ListingCategory
  latitude: number
  longitude: number
  distance_m: number
  photo_card?: string | null
  photo_thumb?: string | null
  price_per_hour?: number | null
  price_per_day?: number | null
  /** The cheapest service on the menu. */
  price_from?: number | null
  rating?: number | null
  review_count: number
  /** The best offer that runs now, and how to word it on a tile. */
  offer_percent?: number | null
  offer_badge?: string | null
  insurance_tier?: InsuranceTier | null
}

export type SponsoredListing = ListingSummary & { promotion_id: string }

export type ListingImage = {
  id: string
  isPrimary: boolean
  widthPx?: number | null
  heightPx?: number | null
  /** What to keep in view, as fractions of its width and height. */
  focalX?: number | null
  focalY?: number | null
  cloudinaryVersions: { card: string; hero: string; full: string; thumb?: string | null }
}

export type ServiceItem = {
  id: string
  name: string
  durationMin: number
  priceCents: number
  where: ServiceWhere
  depositPercent?: number | null
  deliveryDays?: number | null
  description?: string | null
}

/** Everything about one place: the reply of GET /listings/{id}. */
export type Listing = {
  id: string
  title: string
  category: ListingCategory
  description: string
  /** Only an active one can be booked. */
  status: 'active' | 'paused' | 'pending_review' | 'rejected' | 'draft'
  ownerId: string
  owner?: {
    fullName: string
    ownerBand?: ScoreBand | null
    ownerScore?: number | null
    completions: number
  } | null
  images: ListingImage[]
  addressText?: string | null
  latitude: number
  longitude: number
  /** The point is only near the place, which is told after booking. */
  locationApprox: boolean
  w3w?: { address: string; mapUrl?: string | null } | null
  /** How many can book the same time; 1 when absent. */
  capacity?: number | null
  noticeMinutes?: number | null
  /** The shortest booking; 1 when absent. */
  minimumHours?: number
  openingHours?: OpeningHours | null
  priceRules?: PriceRule[] | null
  offers: PublicOffer[]
  pricePerHour?: number | null
  pricePerDay?: number | null
  pricePerMonth?: number | null
  dayPassPrice?: number | null
  packVisits?: number | null
  packPrice?: number | null
  packValidDays?: number | null
  depositRequired: boolean
  minorsWelcome: boolean
  insuranceTier?: InsuranceTier | null
  cancellationPolicy: CancellationPolicy
  verifiedBusiness?: boolean
  wellnessVenue?: { verified: boolean; plansPay?: boolean } | null
  reviewCount: number
  avgRating?: number | null
  stay?: {
    minNights: number
    maxNights: number
    maxGuests: number
    baseGuests: number
    checkInMin: number
    checkOutMin: number
    cleaningFeeCents?: number | null
    extraGuestFeeCents?: number | null
    weeklyDiscountBps?: number | null
    monthlyDiscountBps?: number | null
    bedrooms: number
    beds: number
    bathrooms: number
    privateBathroom?: boolean | null
    houseRules: { parties: boolean; pets: boolean; smoking: boolean; notes?: string | null }
    safety: StaySafetyItem[]
  } | null
  service?: {
    atShop: boolean
    atHome: boolean
    travelRadiusKm: number
    travelFeeCents: number
    items: ServiceItem[]
  } | null
}

export type ServiceSettings = Omit<NonNullable<Listing['service']>, 'items'>

/** What a provider offers, as they keep it: GET /listings/{id}/services. */
export type ServiceMenu = {
  category: ListingCategory
  /** Null until they have said where they work. */
  settings: ServiceSettings | null
  /** Only active ones are on the menu. */
  items: (ServiceItem & { active: boolean })[]
  /** They may come to their customers. */
  homeAllowed: boolean
  /** The refusal that says why not. */
  homeProblem: string | null
}

/** A place as those see it who run it: the reply of GET /listings/{id}/manage. */
export type ManagedListing = Omit<Listing, 'verifiedBusiness' | 'wellnessVenue' | 'offers'> & {
  /** Of places that wellness plans pay for. From `requiredFrom` on only with papers. */
  wellnessVenue?: { verified: boolean; plansPay: boolean; requiredFrom?: string | null } | null
  /** Day passes and memberships admitted on one day; as many as fit in when absent. */
  dayPassLimit?: number | null
  /** Companies may book now and pay later, up to this much at once. */
  acceptsInvoice: boolean
  invoiceMaxCents?: number | null
  /** Whether families and companies may pay here; its papers tell. */
  verifiedBusiness?: { verified: boolean } | null
}

/** A place as its host finds it among their own: an item of GET /listings/mine. */
export type OwnListing = Pick<
  Listing,
  'id' | 'title' | 'category' | 'status' | 'addressText' | 'pricePerHour' | 'pricePerDay' | 'images'
> & {
  _count?: { images?: number }
  /** Why ZUVO has sent it back. */
  reviewReasons?: { title: string }[]
  reviewNotes?: string | null
  stats: {
    /** In cents. */
    earnedThisMonthCents: number
    upcomingBookings: number
    completedBookings: number
    rating: number | null
    reviewCount: number
    /** The one that runs now, or the next. */
    nextBooking: Pick<Booking, 'id' | 'status' | 'startDatetime' | 'endDatetime'> | null
  }
}

/** What a place needs before it goes live: GET /listings/{id}/review-checks. */
export type ReviewChecks = {
  status: Listing['status']
  /** All that is needed is in. */
  ready: boolean
  checks: ListingReviewCheck[]
  sentBack: {
    at?: string
    reasons: { code: string; title: string; fix: string }[]
    note?: string | null
  } | null
}

/** A time that is taken, wholly or in part: an item of GET /listings/{id}/booked. */
export type BookedWindow = {
  start: string
  /** Exclusive. */
  end: string
  spots?: number | null
  full?: boolean | null
}

/** Time at a place that its host keeps free of renters: an item of GET /listings/{id}/schedule. */
export type ListingBlock = {
  id: string
  start: string
  /** Exclusive. */
  end: string
  reason: string | null
  /** That of the weekly blocks it was made with. */
  seriesId: string | null
  /** Read from another site, and only taken back there. Unknown to some servers. */
  fromCalendar?: boolean
}

/** A booking as its host's schedule has it. */
export type ScheduledBooking = {
  id: string
  start: string
  /** Exclusive. */
  end: string
  status: BookingStatus
  /** Nobody else can have its time, though it may count as over. Unknown to some servers. */
  keepsTime?: boolean
  /** Whose it is. */
  who: string
  /** "ZV-2027-0000123" */
  ref: string
  /** What the host gets, in cents. */
  ownerPayout: number
}

/** What is on at a place between two moments: GET /listings/{id}/schedule. */
export type ListingSchedule = { bookings: ScheduledBooking[]; blocks: ListingBlock[] }

export type Review = {
  id: string
  rating: number
  accuracy?: number | null
  tags: string[]
  comment?: string | null
  reviewer?: string | null
  publishedAt?: string | null
  ownerResponse?: string | null
}

/** GET /listings/{id}/reviews */
export type ReviewPage = {
  summary: {
    count: number
    average: number
    accuracy?: number | null
    /** How many gave 1 star, 2 stars … 5 stars. */
    distribution: number[]
  }
  reviews: Review[]
  nextCursor?: string | null
}

/** What one side of a booking may still say of the other: GET /bookings/{id}/review. */
export type BookingReview = {
  canWrite: boolean
  canEdit: boolean
  direction: ReviewDirection
  tags: { positive: string[]; negative: string[] }
  deadline?: string | null
  mine?: Review | null
  theirs?: Review | null
}

/** A paper that ZUVO checks before a place goes live: an item of GET /listings/{id}/documents. */
export type ListingDocument = {
  id: string
  kind: string
  url: string
  status: DocumentStatus
  /** What the reviewer had to say. */
  note: string | null
}

/** The code that hangs at a place: GET /listings/{id}/qr. */
export type ListingQrCode = {
  title: string
  /** What it says, to be drawn as it is. */
  data: string
  version: number
}
