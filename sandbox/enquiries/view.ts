import type {
  Enquiry,
  EnquiryListItem,
  NegotiationEntry,
  QuoteEntry,
} from '@/core/api/records/enquiry'
import { BAND_LABEL, groupOf } from '@/rules'

import { isCompleted } from '../bookings/outcome'
import { iso } from '../http'
import { listingOf } from '../listings/find'
import { whyTaken } from '../listings/taken'
import type { Person, World } from '../world'
import { dealFor } from './negotiate'
import { currentQuote, isOpen, isOwnerSide, type StoredEnquiry } from './records'

const nameOf = (world: World, { renterId }: StoredEnquiry) =>
  world.people.get(renterId)?.record.full_name ?? 'ZUVO renter'

const quoteForApp = ({ sentAt: _, ...quote }: StoredEnquiry['quotes'][number]) => quote

export function listItem(world: World, enquiry: StoredEnquiry, forOwner: boolean): EnquiryListItem {
  const { id, status, listingId, routeFrom, routeTo, eventType } = enquiry
  const quote = currentQuote(enquiry)
  const booking = world.bookings.get(enquiry.bookingId ?? '')
  return {
    id,
    status,
    listing: { title: listingOf(world, listingId).title },
    ...(forOwner && { renterName: nameOf(world, enquiry) }),
    routeFrom,
    routeTo,
    eventType,
    startDatetime: enquiry.startDatetime,
    guestCount: enquiry.guestCount,
    changesRequested: enquiry.changesRequested,
    quote: quote && quoteForApp(quote),
    booking: booking && {
      id: booking.id,
      status: booking.status,
      bookingRef: booking.bookingRef,
    },
  }
}

function stateOf(enquiry: StoredEnquiry, version: number): QuoteEntry['state'] {
  if (version !== currentQuote(enquiry)?.version) return 'replaced'
  if (enquiry.status === 'quoted') return 'current'
  if (enquiry.status === 'accepted' || enquiry.status === 'booked') return 'accepted'
  return enquiry.closed?.reason === 'quote_expired' ? 'expired' : 'closed'
}

/** All that was said, in its order. Why the owner declined is theirs alone. */
function thread(enquiry: StoredEnquiry, isOwner: boolean): NegotiationEntry[] {
  const { startDatetime, endDatetime, guestCount, message, quotes, events } = enquiry
  const said: NegotiationEntry[] = [
    ...quotes.map((quote): QuoteEntry => ({
      type: 'quote',
      at: iso(quote.sentAt),
      sameTime: quote.startDatetime === undefined,
      state: stateOf(enquiry, quote.version),
      startDatetime,
      endDatetime,
      ...quoteForApp(quote),
    })),
    ...events.map((event) =>
      event.kind === 'declined' && !isOwner ? { ...event, message: undefined } : event,
    ),
  ]
  const asked = { startDatetime, endDatetime, guests: guestCount, message }
  return [
    { type: 'request', at: iso(enquiry.createdAt), ...asked },
    ...said.sort((one, other) => Date.parse(one.at) - Date.parse(other.at)),
  ]
}

function profileOf(world: World, enquiry: StoredEnquiry): Enquiry['renterProfile'] {
  const record = world.people.get(enquiry.renterId)?.record
  const venueBookings = [...world.bookings.values()].filter(
    (booking) =>
      booking.renterId === enquiry.renterId &&
      isCompleted(booking) &&
      booking.listing &&
      groupOf(booking.listing.category) === 'venue',
  )
  return {
    name: nameOf(world, enquiry),
    bandLabel: BAND_LABEL[record?.score_band ?? 'neutral'],
    completedBookings: record?.completed_bookings ?? 0,
    venueBookings: venueBookings.length,
    kycVerified: record?.kyc_status === 'verified',
  }
}

function availabilityOf(world: World, enquiry: StoredEnquiry): Enquiry['availability'] {
  const [start, end] = [new Date(enquiry.startDatetime), new Date(enquiry.endDatetime)]
  const listing = listingOf(world, enquiry.listingId)
  return { requested: whyTaken(world, listing, { start, end, spots: 1 }) ?? undefined }
}

function priceFor(world: World, renter: Person, enquiry: StoredEnquiry): Enquiry['price'] {
  const { quote } = dealFor(world, renter, enquiry)
  const { baseCents, surchargeCents = 0, platformFeeBps, platformFeeCents } = quote
  const { protectionFeeCents, depositCents, totalChargedCents } = quote
  const { cancellationPolicy, cancellationSummary, freeCancellationUntil } = quote
  return {
    baseCents,
    surchargeCents,
    platformFeeBps,
    platformFeeCents,
    protectionFeeCents,
    depositCents,
    totalChargedCents,
    cancellationPolicy,
    cancellationSummary,
    freeCancellationUntil,
  }
}

export function forApp(world: World, enquiry: StoredEnquiry, person: Person): Enquiry {
  const isOwner = isOwnerSide(world, person, enquiry)
  const { cateringPlan, alcoholPlanned, budgetMinCents, budgetMaxCents, closed } = enquiry
  return {
    ...listItem(world, enquiry, isOwner),
    isOwner,
    endDatetime: enquiry.endDatetime,
    cateringPlan,
    alcoholPlanned,
    budgetMinCents,
    budgetMaxCents,
    specialRequirements: enquiry.specialRequirements,
    message: enquiry.message,
    ...(closed && { closedAt: iso(closed.at), closedReason: closed.reason }),
    quoteHistory: enquiry.quotes.map(quoteForApp),
    negotiation: thread(enquiry, isOwner),
    ...(isOwner && { renterProfile: profileOf(world, enquiry) }),
    ...(isOwner && isOpen(enquiry) && { availability: availabilityOf(world, enquiry) }),
    ...(!isOwner && enquiry.status === 'quoted' && { price: priceFor(world, person, enquiry) }),
  }
}
