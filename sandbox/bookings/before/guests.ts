import {
  addDays,
  DAY_MS,
  eatDateAt,
  eatDateOf,
  groupOf,
  isEnquiryCategory,
  kes,
  MINUTE_MS,
  nightsBetween,
  SERVICE_PROVIDER_FEE_BPS,
  servicePrice,
  type DateText,
} from '@/rules'

import { diceFor, type Dice } from '../../listings/dice'
import type { StoredListing } from '../../listings/records'
import type { Person, World } from '../../world'
import { priceOfTime, type Wanted } from '../kinds/hours'
import { priceRental } from '../price'
import type { SeedBooking } from '../seedBooking'
import { DAYS, someRegular, visitsAt } from './visits'
import type { PastWeeks } from './weeks'

/** Homes, vehicles, halls and people: whoever has rated them was there, and some who haven't. */
export function addGuests(world: World, past: PastWeeks, listing: StoredListing) {
  const dice = diceFor(`past guests at ${listing.id}`)
  const add = visitsAt(world, past, listing)
  const days = Math.min(DAYS, Math.floor((world.now() - listing.inside.createdAt) / DAY_MS))
  // Nobody can have been at a place that somebody lists now.
  if (days < 1) return
  const guests = Math.ceil(listing.reviewCount * 1.3) + dice.between(1, 4)
  const bookedOn = new Set<DateText>()
  for (let nth = 0; nth < guests; nth++) {
    const daysAgo = Math.floor(days * (1 - (nth + dice.next() / 2) / guests))
    const date = addDays(past.today, -daysAgo)
    const time = timeFrom(listing, date, dice)
    if (add({ ...time, renterId: someRegular(dice), spots: 1, price: priceGuest })) {
      bookedOn.add(date)
    }
  }
  for (let daysAgo = days; daysAgo > 0; daysAgo--) {
    const date = addDays(past.today, -daysAgo)
    past.views.set(`${listing.id} ${date}`, dice.between(0, 3) + (bookedOn.has(date) ? 3 : 0))
  }
}

/** Neither the cheapest of a menu nor the dearest. */
const usualItem = ({ service }: StoredListing) =>
  service?.items[Math.floor(service.items.length / 2)]

/** How long such a place is taken for, from a day on. */
function timeFrom(listing: StoredListing, date: DateText, dice: Dice) {
  const at = (hour: number, daysLater = 0) => eatDateAt(addDays(date, daysLater), hour * 60)
  const item = usualItem(listing)
  if (item) {
    const start = at(dice.between(9, 15))
    return { start, end: start + item.durationMin * MINUTE_MS }
  }
  switch (groupOf(listing.category)) {
    case 'stays':
      return { start: at(14), end: at(10, dice.between(1, 2)) }
    case 'car':
      return { start: at(10), end: at(10, dice.between(1, 2)) }
    case 'venue':
      return { start: at(10), end: at(18) }
    case 'aircraft':
      return { start: at(9), end: at(12) }
    default:
      return { start: at(17), end: at(18) }
  }
}

/** What has no price of its own is quoted. */
const QUOTED_CENTS = kes(240_000)

function priceGuest(world: World, renter: Person, time: Wanted): SeedBooking['deal'] {
  const { listing, start, end } = time
  if (listing.service) return priceService(time)
  const rental = { ...time, offer: null }
  if (groupOf(listing.category) === 'stays') {
    const nights = nightsBetween(eatDateOf(start), eatDateOf(end))
    const rentalCents = nights * (listing.pricePerDay ?? 0)
    const deal = priceRental(world, renter, { ...rental, kind: 'stay', rentalCents })
    return { ...deal, record: { ...deal.record, guestCount: 2 } }
  }
  const hasPrice = listing.pricePerHour != null || listing.pricePerDay != null
  const rentalCents = hasPrice ? priceOfTime(time).baseCents : QUOTED_CENTS
  const kind = isEnquiryCategory(listing.category) ? 'quoted' : 'hours'
  return priceRental(world, renter, { ...rental, kind, rentalCents })
}

function priceService({ listing, start, end }: Wanted): SeedBooking['deal'] {
  const item = usualItem(listing)
  if (!item) throw new Error('a provider without services has had no customers')
  const price = servicePrice({
    priceCents: item.priceCents,
    atHome: false,
    travelFeeCents: 0,
    providerFeeWaived: false,
  })
  const { baseCents, totalChargedCents, providerPayoutCents } = price
  return {
    listing,
    start,
    end,
    record: {
      baseAmount: baseCents,
      platformFee: 0,
      protectionFee: 0,
      depositAmount: 0,
      totalCharged: totalChargedCents,
      ownerPayout: providerPayoutCents,
      serviceName: item.name,
      serviceAtHome: false,
    },
    inside: {
      kind: 'service',
      creditCents: 0,
      hostFeeBps: SERVICE_PROVIDER_FEE_BPS,
      service: { customerAt: null, deliveryDays: null, delivery: null },
    },
  }
}
