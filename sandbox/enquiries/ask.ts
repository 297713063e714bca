import type { EnquiryRequest } from '@/core/api/records/enquiry'
import {
  CATERING_PLANS,
  CHARTER_TRIP_TYPES,
  eatDateOf,
  ENQUIRY_MIN_NOTICE_MS,
  ENQUIRY_TEXT_MAX,
  EVENT_TYPES,
  isAircraftCategory,
  isEnquiryCategory,
  MAX_ENQUIRIES_PER_DAY,
} from '@/rules'

import { placeToBook } from '../bookings/mayBook'
import { countIn, instantIn, type Body } from '../http'
import { newId } from '../ids'
import type { StoredListing } from '../listings/records'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { tell } from './news'
import { enquiriesOf, isOpen, type StoredEnquiry } from './records'

const MOST_GUESTS = 10_000
const MOST_CENTS = 10 ** 11

export const writtenIn = (body: Body, field: string) => {
  const text = body[field]
  return typeof text === 'string' ? text.trim().slice(0, ENQUIRY_TEXT_MAX) || undefined : undefined
}

const budgetIn = (body: Body, field: string) =>
  body[field] === undefined ? undefined : countIn(body, field, [1, MOST_CENTS])

/** Where a charter goes. A scenic flight ends where it began. */
function routeIn(body: Body) {
  const routeFrom = writtenIn(body, 'route_from')
  const routeTo = body.event_type === 'scenic' ? routeFrom : writtenIn(body, 'route_to')
  return routeFrom && routeTo ? { routeFrom, routeTo } : refuse(400, 'ROUTE_REQUIRED')
}

function requestIn(body: Body, { category, capacity }: StoredListing, now: number): EnquiryRequest {
  const isCharter = isAircraftCategory(category)
  const types: readonly string[] = isCharter ? CHARTER_TRIP_TYPES : EVENT_TYPES
  const eventType = types.find((known) => known === body.event_type)
  const start = instantIn(body, 'start')
  const end = instantIn(body, 'end')
  const guestCount = countIn(body, 'guest_count', [1, MOST_GUESTS])
  const budgetMinCents = budgetIn(body, 'budget_min_cents')
  const budgetMaxCents = budgetIn(body, 'budget_max_cents')

  if (!(start < end)) refuse(400, 'INVALID_TIME_RANGE')
  if (start.getTime() < now + ENQUIRY_MIN_NOTICE_MS) refuse(400, 'EVENT_TOO_SOON')
  if (isCharter && guestCount > (capacity ?? 1)) refuse(400, 'TOO_MANY_PASSENGERS')
  if ((budgetMinCents ?? 0) > (budgetMaxCents ?? Infinity)) refuse(400, 'INVALID_BUDGET')
  return {
    eventType: eventType ?? refuse(400, 'INVALID_EVENT_TYPE'),
    ...(isCharter
      ? routeIn(body)
      : { cateringPlan: CATERING_PLANS.find((plan) => plan === body.catering_plan) }),
    startDatetime: start.toISOString(),
    endDatetime: end.toISOString(),
    guestCount,
    alcoholPlanned: !isCharter && body.alcohol_planned === true,
    budgetMinCents,
    budgetMaxCents,
    specialRequirements: writtenIn(body, 'special_requirements'),
    message: writtenIn(body, 'message'),
  }
}

/** Asks the owner of a venue or aircraft for a price. */
export function sendEnquiry(
  sandbox: Sandbox,
  renter: Person,
  listingId: string,
  body: Body,
): StoredEnquiry {
  const { world } = sandbox
  const listing = placeToBook(world, renter, listingId)
  if (!isEnquiryCategory(listing.category)) refuse(400, 'NOT_A_VENUE')
  const request = requestIn(body, listing, world.now())

  const own = [...enquiriesOf(world).values()].filter(({ renterId }) => renterId === renter.id)
  if (own.some((enquiry) => enquiry.listingId === listing.id && isOpen(enquiry))) {
    refuse(409, 'ENQUIRY_EXISTS')
  }
  const today = own.filter(({ createdAt }) => eatDateOf(createdAt) === eatDateOf(world.now()))
  if (today.length >= MAX_ENQUIRIES_PER_DAY) refuse(429, 'ENQUIRY_LIMIT')

  const enquiry: StoredEnquiry = {
    ...request,
    id: newId(),
    status: 'pending',
    listingId: listing.id,
    ownerId: listing.ownerId,
    renterId: renter.id,
    createdAt: world.now(),
    quotes: [],
    events: [],
    isReminded: false,
  }
  enquiriesOf(world).set(enquiry.id, enquiry)
  tell(sandbox, enquiry, 'owner', 'Somebody asks for a quote')
  return enquiry
}
