import type { ServiceItem } from '@/core/api/records/listing'
import type { ServiceQuote } from '@/core/api/records/quote'
import {
  BOOKING_QR_GRACE_MS,
  type DateText,
  distanceMetres,
  eatDateOf,
  HOME_VISIT_MIN_NOTICE_MIN,
  homeVisitCustomerProblem,
  homeVisitProblem,
  MINUTE_MS,
  nightsBetween,
  SERVICE_ADDRESS_MIN,
  SERVICE_AUTO_END_AFTER_MS,
  SERVICE_MAX_ADVANCE_DAYS,
  SERVICE_PROVIDER_FEE_BPS,
  SERVICE_PROVIDER_NO_SHOW_MS,
  servicePaymentPlan,
  servicePrice,
  serviceSlots,
  SLOT_HOLD_MS,
} from '@/rules'

import { instantIn, textIn, type Body } from '../../http'
import type { StoredListing } from '../../listings/records'
import { capacityOf, refuseTaken, takenOf } from '../../listings/taken'
import { ownerShown } from '../../people/scores'
import { refuse } from '../../refusal'
import type { Person, World } from '../../world'
import { placeToBook } from '../mayBook'
import { replacedHoldIds } from '../ownHolds'
import { bestOffer, cancellationTerms, isOwnerFeeWaived } from '../price'
import type { Address } from '../records'
import { LATE_START_MS, OPENS_BEFORE_START_MS, type Deal, type Kind } from './kind'

export const itemOf = ({ service }: StoredListing, id: string): ServiceItem =>
  (service ?? refuse(409, 'SERVICES_NOT_SET_UP')).items.find((item) => item.id === id) ??
  refuse(404, 'SERVICE_NOT_FOUND')

const noticeMs = ({ noticeMinutes }: StoredListing, atHome: boolean) =>
  Math.max(noticeMinutes ?? 0, atHome ? HOME_VISIT_MIN_NOTICE_MIN : 0) * MINUTE_MS

type Day = { date: DateText; atHome: boolean; now: number }

/** The starts that a day has for a service, whoever else may have booked them. */
function startsOn(
  listing: StoredListing,
  item: ServiceItem,
  { date, atHome, now }: Day,
  busy: Busy,
) {
  const daysAhead = nightsBetween(eatDateOf(now), date)
  if (!(daysAhead >= 0 && daysAhead <= SERVICE_MAX_ADVANCE_DAYS)) return []
  return serviceSlots({
    now,
    date,
    busy,
    capacity: capacityOf(listing),
    durationMin: item.durationMin,
    noticeMs: noticeMs(listing, atHome),
    openingHours: listing.openingHours ?? null,
  })
}
type Busy = Parameters<typeof serviceSlots>[0]['busy']

/** When a service can still be had on a day. */
export const freeStarts = (
  world: World,
  listing: StoredListing,
  item: ServiceItem,
  date: DateText,
): string[] =>
  startsOn(
    listing,
    item,
    { date, atHome: item.where === 'home', now: world.now() },
    takenOf(world, listing).map(({ start, end, spots }) => ({
      start,
      end,
      full: spots === undefined,
    })),
  )

/** Where the provider comes to, once it is sure that they do. */
function visitIn(
  world: World,
  renter: Person,
  listing: StoredListing,
  item: ServiceItem,
  body: Body,
): Address {
  const { service, category } = listing
  const owner = ownerShown(world, listing.ownerId)
  if (!service?.atHome || item.where === 'shop') refuse(400, 'HOME_VISITS_NOT_ALLOWED')
  const problem =
    homeVisitProblem(category, {
      ownerScore: owner?.ownerScore ?? 0,
      ownerCompletions: owner?.completions ?? 0,
    }) ?? homeVisitCustomerProblem(category, renter.record.zuvo_score ?? 0)
  if (problem) refuse(403, problem)

  const { lat, lng } = body
  const address = String(body.address ?? '').trim()
  if (address.length < SERVICE_ADDRESS_MIN || typeof lat !== 'number' || typeof lng !== 'number') {
    return refuse(400, 'ADDRESS_REQUIRED')
  }
  const from = { lat: listing.latitude, lng: listing.longitude }
  const metres = distanceMetres(from, { lat, lng })
  if (metres > (service?.travelRadiusKm ?? 0) * 1000) refuse(400, 'OUTSIDE_TRAVEL_AREA')
  return { address, lat, lng }
}

function refuseAtShop({ service }: StoredListing, { where }: ServiceItem) {
  if (!service?.atShop || where === 'home') refuse(400, 'SHOP_VISITS_NOT_OFFERED')
}

function serviceDeal(world: World, renter: Person, body: Body): Deal<ServiceQuote> {
  const listing = placeToBook(world, renter, textIn(body, 'listing_id'))
  const item = itemOf(listing, textIn(body, 'item_id'))
  const start = instantIn(body, 'start')
  const end = new Date(start.getTime() + item.durationMin * MINUTE_MS)
  const atHome = body.at_home === true
  const customerAt = atHome ? visitIn(world, renter, listing, item, body) : null
  if (!atHome) refuseAtShop(listing, item)

  const now = world.now()
  if (start.getTime() < now + noticeMs(listing, atHome) - LATE_START_MS) refuse(409, 'TOO_SOON')
  const day = { date: eatDateOf(start), atHome, now: now - LATE_START_MS }
  if (!startsOn(listing, item, day, []).includes(start.toISOString())) refuse(400, 'INVALID_START')
  const time = { listing, start, end }
  refuseTaken(world, listing, { ...time, spots: 1 }, replacedHoldIds(world, renter, time))

  const offer = bestOffer(world, renter, time)
  const isFeeWaived = isOwnerFeeWaived(world, listing)
  const price = servicePrice({
    priceCents: item.priceCents,
    offerBps: offer ? offer.percent * 100 : 0,
    atHome,
    travelFeeCents: listing.service?.travelFeeCents ?? 0,
    providerFeeWaived: isFeeWaived,
  })
  const { baseCents, surchargeCents: travelCents, offerCents, totalChargedCents } = price
  const plan = servicePaymentPlan({
    depositPercent: item.depositPercent,
    start,
    now,
    totalCents: totalChargedCents,
  })
  return {
    listing,
    start,
    end,
    needsId: atHome,
    quote: {
      service: { name: item.name, durationMin: item.durationMin, deliveryDays: item.deliveryDays },
      start: start.toISOString(),
      totalChargedCents,
      baseCents,
      ...(offer && {
        offer: { kind: offer.kind, discountCents: offerCents, percent: offer.percent },
      }),
      travelCents,
      payNowCents: plan.payNowCents,
      balanceCents: plan.balanceCents,
      balanceDueAt: plan.balanceDueAt?.toISOString() ?? null,
      ...cancellationTerms(listing, start),
    },
    record: {
      baseAmount: baseCents + travelCents,
      offerDiscount: offer ? offerCents : null,
      offerKind: offer?.kind ?? null,
      platformFee: 0,
      protectionFee: 0,
      depositAmount: 0,
      totalCharged: totalChargedCents,
      balanceDue: plan.balanceCents,
      ownerPayout: price.providerPayoutCents,
      serviceName: item.name,
      serviceAtHome: atHome,
    },
    inside: {
      kind: 'service',
      creditCents: 0,
      hostFeeBps: isFeeWaived ? 0 : SERVICE_PROVIDER_FEE_BPS,
      service: { customerAt, deliveryDays: item.deliveryDays ?? null, delivery: null },
    },
  }
}

/** Appointments, at the provider's place or the customer's. Their price holds all fees. */
export const services: Kind = {
  path: '/bookings/services',
  deal: serviceDeal,
  holdMs: SLOT_HOLD_MS,
  entry: ({ startDatetime, serviceAtHome }) => {
    const start = Date.parse(startDatetime)
    const graceMs = serviceAtHome ? SERVICE_PROVIDER_NO_SHOW_MS : BOOKING_QR_GRACE_MS
    return { opensAt: start - OPENS_BEFORE_START_MS, closesAt: start + graceMs }
  },
  closesAfterMs: SERVICE_AUTO_END_AFTER_MS,
}
