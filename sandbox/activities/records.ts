import { randomBytes } from 'node:crypto'

import type { Adventure, AdventureSession } from '@/core/api/records/activity'
import type { TicketStatus } from '@/core/api/records/ticket'

import { newId } from '../ids'
import type { Payment } from '../payments/records'
import type { Brought } from '../promotions/store'

/** What everybody may read of an activity as it stands; the rest of `Adventure` is worked out. */
type Told = Pick<
  Adventure,
  | 'id'
  | 'kind'
  | 'type'
  | 'title'
  | 'status'
  | 'description'
  | 'includes'
  | 'bring'
  | 'minAge'
  | 'difficulty'
  | 'recurrence'
  | 'weekdays'
  | 'startTime'
  | 'durationMins'
  | 'distanceKm'
  | 'elevationM'
  | 'attendance'
  | 'onlineUrl'
  | 'meetingPoint'
  | 'endPoint'
  | 'latitude'
  | 'longitude'
  | 'capacity'
  | 'minParticipants'
  | 'minCutoffHours'
  | 'priceCents'
  | 'ticketing'
  | 'minorsWelcome'
  | 'cancellationPolicy'
  | 'photos'
>

export type StoredActivity = Told & {
  hostId: string
  createdAt: number
  /** The team whose community it belongs to. */
  teamId: string | null
  tiers: StoredTier[]
  /** Per 30 days; null where none is sold. */
  passPriceCents: number | null
  pack: { classes: number; priceCents: number; validDays: number } | null
  cause: {
    open: boolean
    goalCents: number | null
    review: 'pending' | 'approved' | 'rejected' | null
    note: string | null
  } | null
  reviews: StoredActivityReview[]
}

export type StoredTier = {
  id: string
  name: string
  priceCents: number
  capacity: number
  perks: string | null
  active: boolean
  salesEndAt: number | null
}

type StoredActivityReview = {
  id: string
  ticketId: string | null
  personId: string
  rating: number
  comment: string | null
  at: number
  hostReply: string | null
}

/** One date of an activity. */
export type StoredDate = {
  id: string
  activityId: string
  startAt: number
  endAt: number
  status: AdventureSession['status']
  cancelReason: string | null
  /** Whether enough people come is still to be decided. */
  awaitsMinimum: boolean
  /** When its host called it off. */
  calledOffAt?: number
  /** Once it is cancelled: the tickets of everybody who was going. */
  wereGoing: string[]
  /** Those who went have been asked how it was. */
  ratingAsked: boolean
  /** Since then its money is the host's. */
  releasedAt: number | null
  hostEarningCents: number
  feeCents: number
}

/** The places of one person and their group on one date. */
export type StoredTicket = {
  id: string
  ref: string
  /** What the QR code says. */
  code: string
  dateId: string
  activityId: string
  personId: string
  spots: number
  tierId: string | null
  status: TicketStatus
  createdAt: number
  /** Of a held one, and of a place that was offered. */
  holdExpiresAt: number | null
  totalCents: number
  payments: Payment[]
  paidAt: number | null
  refundCents: number
  /** The company that it is for, while that hasn't paid. */
  companyId: string | null
  /** Joined with this pass or pack. */
  passId: string | null
  /** Given up too late for the class to go back on its pack. */
  isClassLost: boolean
  /** Came in by the waitlist when the time for refunds was over. */
  letInLate: boolean
  /** Somebody else was asked for the money. */
  waitsForAnswer: boolean
  /** The sponsored card that led them there. */
  brought?: Brought
  checkedInAt: number | null
  emergencyName: string
  emergencyPhone: string
}

/** Every date for a month, or several classes. */
export type StoredPass = {
  id: string
  kind: 'month' | 'pack'
  activityId: string
  personId: string
  status: 'pending_payment' | 'active' | 'expired' | 'refunded'
  createdAt: number
  holdExpiresAt: number | null
  startsAt: number
  endsAt: number
  /** Of a pack. */
  classes: number | null
  totalCents: number
  payments: Payment[]
  paidAt: number | null
  /** Has been told that it runs out soon. */
  isReminded: boolean
}

/** Money for an event's cause. */
export type StoredGift = {
  id: string
  ref: string
  activityId: string
  /** With whose money it is paid out. */
  dateId: string
  personId: string
  at: number
  amountCents: number
  message: string | null
  isAnonymous: boolean
  status: 'unpaid' | 'given' | 'returned'
  payments: Payment[]
}

export type Activities = {
  activities: Map<string, StoredActivity>
  dates: Map<string, StoredDate>
  /** By the id of the activity, the earliest first. */
  datesOf: Map<string, StoredDate[]>
  tickets: Map<string, StoredTicket>
  /** By the id of the date. */
  ticketsOn: Map<string, StoredTicket[]>
  passes: Map<string, StoredPass>
  gifts: Map<string, StoredGift>
}

export const noActivities = (): Activities => ({
  activities: new Map(),
  dates: new Map(),
  datesOf: new Map(),
  tickets: new Map(),
  ticketsOn: new Map(),
  passes: new Map(),
  gifts: new Map(),
})

export function addDate({ dates, datesOf }: Activities, date: StoredDate) {
  dates.set(date.id, date)
  const others = datesOf.get(date.activityId) ?? []
  datesOf.set(
    date.activityId,
    [...others, date].sort((a, b) => a.startAt - b.startAt),
  )
}

export function addTicket({ tickets, ticketsOn }: Activities, ticket: StoredTicket) {
  tickets.set(ticket.id, ticket)
  ticketsOn.set(ticket.dateId, [...(ticketsOn.get(ticket.dateId) ?? []), ticket])
}

/** A ticket as it begins: nothing paid, nobody let in. */
export const newTicket = (
  { id: dateId, activityId }: StoredDate,
  personId: string,
  { spots, totalCents, at }: { spots: number; totalCents: number; at: number },
): StoredTicket => ({
  id: newId(),
  ref: '',
  code: `zuvo:t1:${randomBytes(12).toString('hex')}`,
  dateId,
  activityId,
  personId,
  spots,
  totalCents,
  tierId: null,
  status: 'pending_payment',
  createdAt: at,
  holdExpiresAt: null,
  payments: [],
  paidAt: null,
  refundCents: 0,
  companyId: null,
  passId: null,
  isClassLost: false,
  letInLate: false,
  waitsForAnswer: false,
  checkedInAt: null,
  emergencyName: '',
  emergencyPhone: '',
})
