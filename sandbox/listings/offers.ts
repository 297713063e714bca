import {
  campaignLeft,
  groupOf,
  isDayPassCategory,
  isEnquiryCategory,
  isStayCategory,
  LAUNCH_STAY_MAX_BOOKINGS,
  NIGHT_PRICED_AT_MIN,
  type OfferKind,
  type PriceRule,
  publicOffer,
  type PublicOffer,
  quietHourOffers,
  raisesPrice,
} from '@/rules'

import { isPaidFor } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { campaignNamed } from '../campaigns/campaign'
import { newId } from '../ids'
import type { World } from '../world'
import type { StoredListing } from './records'

/** What an owner takes off for a while. */
export type StoredOffer = {
  id: string
  kind: OfferKind
  percent: number
  /** In a campaign that is still to come, it is to come too. */
  startsAt: number
  /** Exclusive. */
  endsAt: number
  /** Last-minute only: how soon after booking a time has to start. */
  windowMinutes: number | null
  /** So many bookings get it; null for all. */
  maxBookings: number | null
  /** The campaign that the place takes part in with it. */
  campaignId: string | null
}

type NewOffer = Pick<StoredOffer, 'kind' | 'percent' | 'startsAt' | 'endsAt'> & Partial<StoredOffer>

export const newOffer = (
  { category }: Pick<StoredListing, 'category'>,
  offer: NewOffer,
): StoredOffer => ({
  id: newId(),
  windowMinutes: null,
  maxBookings:
    offer.kind === 'launch' && groupOf(category) === 'stays' ? LAUNCH_STAY_MAX_BOOKINGS : null,
  campaignId: null,
  ...offer,
})

export const isRunning = ({ now }: World, { startsAt, endsAt }: StoredOffer) =>
  startsAt <= now() && now() < endsAt

/** Ends those that run now. What was booked at them stays as it is. */
export function endOffers(
  world: World,
  { inside }: StoredListing,
  which: (offer: StoredOffer) => boolean = () => true,
) {
  for (const offer of inside.offers) {
    if (isRunning(world, offer) && which(offer)) offer.endsAt = world.now()
  }
}

/** A discount on a price that has just gone up wouldn't be one, nor in a campaign to come. */
export function endOffersOnRaise(world: World, before: StoredListing, after: StoredListing) {
  if (!raisesPrice(before, after)) return
  const { inside } = after
  inside.priceRaisedAt = world.now()
  inside.offers = inside.offers.filter(({ startsAt }) => startsAt <= world.now())
  endOffers(world, after)
}

/** What is booked at an offer's price, and the times that are held at it. */
export const bookingsWith = (
  world: World,
  { id }: Pick<StoredListing, 'id'>,
  offer: StoredOffer,
): StoredBooking[] =>
  [...world.bookings.values()].filter(
    (booking) =>
      booking.listingId === id &&
      booking.offerKind === offer.kind &&
      Date.parse(booking.createdAt) >= offer.startsAt &&
      (isPaidFor(booking) || booking.status === 'pending_payment'),
  )

/** Whether people book hours or days of it, and neither nights, passes nor by asking. */
export function sellsTime({ category, pricePerHour, pricePerDay, stay, service }: StoredListing) {
  if (isEnquiryCategory(category)) return false
  const isByTheDay = pricePerDay != null && !isDayPassCategory(category) && !stay && !service
  return pricePerHour != null || isByTheDay
}

/** The hours or nights that cost less than usual. Prices by which nobody books aren't among them. */
export function quietHoursOf(listing: StoredListing): PublicOffer[] {
  const nights = isStayCategory(listing.category)
  if (!nights && !sellsTime(listing)) return []
  const holds = ({ from, to }: PriceRule) =>
    !nights || (from <= NIGHT_PRICED_AT_MIN && NIGHT_PRICED_AT_MIN < to)
  return quietHourOffers(listing.priceRules?.filter(holds), { nights })
}

/** A time counts as the visit as soon as somebody begins to pay for it. */
const hasVisit = (
  world: World,
  { id }: StoredListing,
  personId: string | undefined,
  replaced: readonly string[],
) =>
  [...world.bookings.values()].some(
    (booking) =>
      booking.listingId === id &&
      booking.renterId === personId &&
      !replaced.includes(booking.id) &&
      (isPaidFor(booking) || (booking.status === 'pending_payment' && booking.paymentStarted)),
  )

/**
 * What runs at a place, as the person with `viewerId` reads it. Nothing of it is kept: it follows the
 * clock, the prices by the hour, and how many have booked. Their own unpaid bookings use up no offer that
 * only some get. Once they ask for a certain time, this holds only for the bookings that end with it:
 * `replaced` has their ids.
 */
export function offersOf(
  world: World,
  listing: StoredListing,
  viewerId?: string,
  replaced?: readonly string[],
): PublicOffer[] {
  const { category, inside } = listing
  const counts = ({ id, renterId, inside: { payments } }: StoredBooking) =>
    replaced ? !replaced.includes(id) : renterId !== viewerId || payments.length > 0
  const running = inside.offers.flatMap((offer): PublicOffer | PublicOffer[] => {
    if (!isRunning(world, offer)) return []
    if (offer.kind === 'first_visit' && hasVisit(world, listing, viewerId, replaced ?? []))
      return []
    const { maxBookings, campaignId } = offer
    const used =
      maxBookings === null ? 0 : bookingsWith(world, listing, offer).filter(counts).length
    if (maxBookings !== null && used >= maxBookings) return []
    const campaign = campaignId
      ? { name: campaignNamed(campaignId).name, left: campaignLeft(maxBookings, used) }
      : undefined
    return publicOffer({ ...offer, discountBps: offer.percent * 100 }, category, campaign) ?? []
  })
  return [...running, ...quietHoursOf(listing)]
}

/** The place as if no time there were cheaper than usual. */
export const withoutQuietHours = (listing: StoredListing): StoredListing => ({
  ...listing,
  // None is left out: where one for a date went, a dearer one for its weekday would hold.
  priceRules:
    listing.priceRules?.map((rule) => ({ ...rule, adjustBps: Math.max(0, rule.adjustBps) })) ??
    null,
})
