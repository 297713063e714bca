import type {
  AdventureKind,
  AdventureRecurrence,
  CancellationPolicy,
  DayFromSunday,
  Difficulty,
} from '@/rules'

import type { TicketStatus } from './ticket'

/* Adventures, events and classes. Amounts in cents, moments as ISO text. */

export type AdventureAttendance = 'in_person' | 'online' | 'hybrid'

/** What all forms of an activity tell. */
type AdventureBase = {
  id: string
  kind: AdventureKind
  /** A key of the kind's types. The server may know more of them than the app. */
  type: string
  typeLabel: string
  title: string
  attendance: AdventureAttendance
  /** People get tickets; false for a fundraiser, which only takes contributions. */
  ticketing: boolean
  /** Takes contributions to a cause now. */
  contributionsOpen: boolean
}

type AdventureFacts = AdventureBase & {
  /** Of a class, its level. */
  difficulty: Difficulty
  recurrence: AdventureRecurrence
  /** A place's name; of an event that is only online it may be empty, or "Online". */
  meetingPoint: string
  /** Null for an event that is only online. */
  latitude: number | null
  longitude: number | null
  durationMins: number
  distanceKm: number | null
  elevationM: number | null
  /** Has ticket types, each with a price of its own. */
  tiered: boolean
  /** Per person, from the cheapest ticket type on; 0 is free. */
  priceCents: number
  rating: number | null
  reviewCount: number
}

/** An activity in a list: an item of GET /adventures and of the sponsored spots. */
export type AdventureSummary = Omit<AdventureFacts, 'difficulty'> & {
  difficulty: Difficulty | null
  cover: { card: string; thumb: string } | null
  passPriceCents?: number | null
  packPriceCents?: number | null
  /** From the place that was asked about; null when none was. */
  distance_m?: number | null
  next?: { startAt: string; spotsLeft?: number | null } | null
  /** Of a sponsored one: the promotion that a tap counts for. */
  promotionId?: string
}

export type AdventureStatus =
  | 'active'
  /** Takes nobody new. */
  | 'paused'
  /** Waits for ZUVO's approval. */
  | 'pending_review'
  | 'rejected'
  | 'ended'

/** Everything about one activity: GET /adventures/{id}. */
export type Adventure = AdventureFacts & {
  status: AdventureStatus
  /** The signed-in person hosts it. */
  isHost: boolean
  description: string
  includes: string | null
  bring: string | null
  minAge: number | null
  /** Of a weekly one. */
  weekdays: DayFromSunday[]
  /** "18:00" in Nairobi, of a weekly one. */
  startTime: string
  onlineUrl: string | null
  endPoint: string | null
  /** People on each date. */
  capacity: number
  /** With fewer than these, so many hours before its start, a date is called off. */
  minParticipants: number | null
  minCutoffHours: number
  price: { baseCents: number; platformFeeCents: number; totalCents: number }
  tiers: TicketTier[]
  /** The date that the counts of `tiers` are for. */
  tierSessionId: string | null
  /** The earliest first. */
  sessions: AdventureSession[]
  contributions: Contributions | null
  /** Teens of a family account may join on their own. */
  minorsWelcome: boolean
  pass: AdventurePass | null
  pack: AdventurePack | null
  photos: {
    id: string
    isCover: boolean
    versions: { hero: string; card: string; thumb: string }
  }[]
  host: {
    name: string
    handle: string | null
    /** In words: "Trusted". */
    band: string
    sessionsHosted: number
  }
  community: {
    id: string
    name: string
    handle: string
    members: number
    myStatus: 'member' | 'requested' | 'invited' | null
    acceptsRequests: boolean
  } | null
  reviews: {
    summary: { count: number; average: number }
    items: {
      id: string
      rating: number
      name: string
      comment: string | null
      at: string
      hostReply: string | null
    }[]
  }
  cancellationPolicy: CancellationPolicy
  /** What the policy gives back, in words. */
  cancellationSummary: string
}

/** An activity of the person's own: an item of GET /adventures/hosting. */
export type HostedAdventure = Pick<Adventure, 'id' | 'kind' | 'type' | 'title' | 'status'> & {
  next: { startAt: string; going: number; capacity: number } | null
}

/** An event of the person's own, with its sales: an item of GET /adventures/hosting?kind=event. */
export type HostedEvent = AdventureBase & {
  status: AdventureStatus
  goalCents: number | null
  stats: {
    seats: number
    ticketsSold: number
    checkedIn: number
    nextStartAt: string | null
    nextSessionId: string | null
    upcomingDates: number
    raisedCents: number
    contributors: number
    toBePaidCents: number
    paidOutCents: number
    toBePaidFeeCents: number | null
    feesPaidCents: number | null
  }
}

/** One of an event's ticket types: "Regular", "VIP". */
export type TicketTier = {
  id: string
  name: string
  priceCents: number
  /** Of one ticket. */
  price: { baseCents: number }
  /** What the ticket includes. */
  perks: string | null
  capacity: number
  /** Only the host is told. */
  sold?: number
  /** For the date that the reply is about. */
  left: number
  /** False once the host has stopped selling it. */
  active: boolean
  /** Active, and its sales haven't ended. */
  onSale: boolean
  salesEndAt: string | null
}

/** What an event's cause has been given. */
export type Contributions = {
  open: boolean
  /** How ZUVO judges the cause. */
  review: 'pending' | 'approved' | 'rejected' | null
  reviewNote: string | null
  raisedCents: number
  goalCents: number | null
  /** Of the goal, up to 100; null without one. */
  percent: number | null
  contributors: number
  recent: Contribution[]
  /** The last that the person has given, if they have. */
  own?: { ref: string; amountCents: number }
}

/** `name` is "Anonymous" for who wants it so. */
export type Contribution = { name: string; amountCents: number; message?: string | null }

/** Every date for 30 days, for one price. */
export type AdventurePass = {
  /** `totalCents` is what the buyer pays. */
  price: { baseCents: number; totalCents: number }
  /** How many hold one now. Only the host is told. */
  holders?: number
  mine: OwnPass[]
}

/** Several dates, to be used within some days. */
export type AdventurePack = Omit<AdventurePass, 'mine'> & {
  classes: number
  validDays: number
  /** In a few words: "8 classes in 60 days". */
  label: string
  /** Against single dates. */
  savingPercent?: number
  mine: OwnPack[]
}

export type OwnPass = {
  /** Only an "active" one is paid and can be used. */
  status: string
  /** Runs now; false for a renewal that follows the one that does. */
  current: boolean
  startsAt: string
  endsAt: string
  /** Unknown to some servers. */
  paidAt?: string | null
}

export type OwnPack = Omit<OwnPass, 'current'> & { classesUsed?: number; classesTotal?: number }

/** A date of an activity. */
export type AdventureSession = {
  id: string
  status: 'scheduled' | 'cancelled'
  startAt: string
  endAt: string
  going: number
  /** 0 or less is full. */
  spotsLeft: number
  waitlist: number
  /** The signed-in person's ticket for this date. */
  myTicket: { id: string; status: TicketStatus } | null
}

/** A date as its host sees it: GET /adventures/sessions/{id}. */
export type HostedSession = Omit<AdventureSession, 'spotsLeft' | 'myTicket'> & {
  capacity: number
  checkedIn: number
  cancelReason: string | null
  adventure: { kind?: AdventureKind; title: string }
  attendees: SessionAttendee[]
  /** Who is next comes first. */
  waitlistPeople: WaitlistPlace[]
  /** What the host is due to get, once the fees are off. */
  expectedEarningCents: number
  expectedGrossCents: number | null
  /** ZUVO's share of all that, and what Boost costs. */
  expectedFeeCents: number | null
  /** ZUVO has to approve the cause before any of it is paid out. Unknown to some servers. */
  awaitsReview?: boolean
  /** When the money reached the host's wallet. */
  releasedAt: string | null
  hostEarningCents: number
  /** What was taken off by then, Boost too. */
  organiserFeeCents: number | null
}

/** One ticket on a date, as the host sees it. */
export type SessionAttendee = {
  ticketId: string
  name: string
  spots: number
  tierName: string | null
  /** In words: "Trusted". */
  band: string
  handle: string | null
  ticketRef: string
  checkedInAt: string | null
  emergency: { name: string; phone: string | null }
}

export type WaitlistPlace = {
  name: string
  spots: number
  /** "offered" once a free place waits for them. */
  status: string
}
