/*
 * Makes a complete stored listing out of a short seed. `buildPlace` draws what the seed leaves
 * open from dice made from its key, lets the kind's extras and then the seed's own values override
 * the usual, and derives day and pack prices from the result. Only then come the stars and the
 * `inside`, which receives the offer and the papers. Ids are derived from the key as well, while
 * offers and history are counted from the `now` that is passed in.
 */
import type { ListingImage } from '@/core/api/records/listing'
import {
  DAY_MS,
  defaultNoticeMinutes,
  defaultPolicy,
  GROUP_RULES,
  groupOf,
  hidesExactLocation,
  isAlwaysShared,
  kes,
  SERVICE_REQUIRED_DOCUMENTS,
  type ListingCategory,
  type OfferKind,
} from '@/rules'

import { runningEntry } from '../campaigns/campaign'
import { countedId, idOf } from '../ids'
import { hostId, type Host } from '../people/hosts'
import type { Range } from './city/kinds/kind'
import { KINDS } from './city/kinds/kinds'
import { NEIGHBOURHOODS, type Neighbourhood } from './city/neighbourhoods'
import { diceFor, type Dice } from './dice'
import { insideOf } from './inside'
import { newOffer, type StoredOffer } from './offers'
import { acceptedPapers } from './papers'
import { FRAMES, picturePaths } from './pictures/paths'
import type { PlaceRecord, StoredListing } from './records'
import { rate, starsOf } from './reviews'

/**
 * Kilometres in a degree of latitude. It serves for longitude too, because so near the equator the
 * two are almost equally long.
 */
const KM_PER_DEGREE = 111.2

/**
 * A campaign's dates come from `runningEntry`, so only the other kinds say how many days they have
 * left.
 */
type SeedOffer =
  | { kind: 'campaign'; percent: number }
  | {
      kind: Exclude<OfferKind, 'campaign'>
      percent: number
      daysLeft: number
      windowMinutes?: number
    }

export type PlaceSeed = {
  /** Names the place for good: its id and everything that is left to chance follow from it. */
  key: string
  category: ListingCategory
  title: string
  area: Neighbourhood
  street?: string
  host: Host
  photos?: number
  reviews?: number
  offer?: SeedOffer
  /** What differs from the usual of its kind. */
  listing?: Partial<PlaceRecord>
}

export const listingId = (key: string) => idOf(`listing:${key}`)

/** A price of this kind in this area, in cents of whole fifties. */
function priceIn(range: Range | undefined, area: Neighbourhood, dice: Dice) {
  // A price that the kind doesn't have costs no throw. Otherwise a draw of 400 at a price level of
  // 120 makes 480 shillings, rounded to 500. The floor of 50 catches small draws that would round
  // to nothing.
  if (!range) return null
  const shillings = (dice.between(...range) * NEIGHBOURHOODS[area].priceLevel) / 100
  return kes(Math.max(50, Math.round(shillings / 50) * 50))
}

/** Somewhere in the area, rather near its middle than at its edge. */
function spotIn(area: Neighbourhood, dice: Dice) {
  const { lat, lng, radiusKm } = NEIGHBOURHOODS[area]
  const angle = dice.next() * 2 * Math.PI
  // The distance is drawn evenly, not by area: half of the spots fall within half the radius,
  // which is only a quarter of the ground. That gathers them near the middle.
  const away = (dice.next() * radiusKm) / KM_PER_DEGREE
  return {
    latitude: Number((lat + away * Math.sin(angle)).toFixed(6)),
    longitude: Number((lng + away * Math.cos(angle)).toFixed(6)),
  }
}

function imagesOf(id: string, count: number): ListingImage[] {
  const idOfFirst = idOf(`photos:${id}`)
  return Array.from({ length: count }, (_, index) => ({
    id: countedId(idOfFirst, index),
    isPrimary: index === 0,
    widthPx: FRAMES.full.width,
    heightPx: FRAMES.full.height,
    cloudinaryVersions: picturePaths(id, index),
  }))
}

/** As it has run for a while. */
function offerFrom({ key, category }: PlaceSeed, offer: SeedOffer, now: number): StoredOffer {
  const id = idOf(`offer:${key}`)
  if (offer.kind === 'campaign')
    return newOffer({ category }, { ...offer, ...runningEntry(now), id })
  const { daysLeft, ...terms } = offer
  const [startsAt, endsAt] = [now - 3 * DAY_MS, now + daysLeft * DAY_MS]
  return newOffer({ category }, { ...terms, startsAt, endsAt, id })
}

/** Everything about one place, made up where the seed leaves it open. */
export function buildPlace(seed: PlaceSeed, now: number): StoredListing {
  const { key, category, title, area, host, offer } = seed
  const kind = KINDS[category]
  // One row of throws serves the whole place, so their order is part of the outcome: a throw
  // added, dropped or moved changes what later ones decide. New ones disturb least at the end.
  const dice = diceFor(key)
  const id = listingId(key)
  const group = groupOf(category)
  const { minPhotos, defaultInsuranceTier } = GROUP_RULES[group]

  // The kind's rules are copied into a new array, so that a change to one place's list doesn't
  // reach the others of its kind.
  const priceRules =
    seed.listing?.priceRules ??
    (kind.priceRules && dice.chance(0.4) ? [...dice.pick(kind.priceRules)] : null)
  const facts = kind.facts.filter(() => dice.chance(0.5))
  const capacity = kind.capacity ? dice.pick(kind.capacity) : 1
  /** Ten visits for the price of so many. */
  const visitsPaid = kind.sellsPacks ? dice.between(7, 9) : 0
  const street = seed.street ?? dice.pick(NEIGHBOURHOODS[area].streets)

  const listing: PlaceRecord = {
    id,
    title,
    category,
    description: [dice.pick(kind.about), ...facts].join(' '),
    status: 'active',
    ownerId: hostId(host),
    images: imagesOf(id, seed.photos ?? minPhotos + dice.between(0, 2)),
    addressText: `${street}, ${area}, Nairobi`,
    ...spotIn(area, dice),
    locationApprox: hidesExactLocation(category),
    w3w: null,
    capacity: isAlwaysShared(category) || capacity > 1 ? capacity : null,
    noticeMinutes: defaultNoticeMinutes(category),
    openingHours: dice.pick(kind.hours),
    priceRules,
    pricePerHour: priceIn(kind.kes.hour, area, dice),
    pricePerDay: priceIn(kind.kes.day, area, dice),
    pricePerMonth: priceIn(kind.kes.month, area, dice),
    dayPassPrice: priceIn(kind.kes.dayPass, area, dice),
    depositRequired: group === 'car' || group === 'stays',
    minorsWelcome: group === 'sports',
    insuranceTier: defaultInsuranceTier,
    cancellationPolicy: defaultPolicy(group),
    reviewCount: 0,
  }
  // Some don't go live without the papers that it takes.
  const isBusiness = dice.chance(0.3) || category in SERVICE_REQUIRED_DOCUMENTS
  // Later sources win: the seed over the kind's extras, and both over the usual values above.
  Object.assign(listing, kind.more?.(dice), seed.listing)
  const { dayPassPrice } = listing
  // Must follow the merge, since the seed may bring its own day pass. The day price then equals
  // it, whatever was set before.
  if (dayPassPrice) listing.pricePerDay = dayPassPrice
  // With 8 visits paid and a day pass of 50000 cents, ten visits cost 400000. As 7 to 9 are paid,
  // a pack stays cheaper than ten single passes.
  if (dayPassPrice && visitsPaid) {
    Object.assign(listing, {
      packVisits: 10,
      packPrice: visitsPaid * dayPassPrice,
      packValidDays: 60,
    })
  }

  rate(listing, starsOf(id, seed.reviews ?? dice.between(0, 16)))
  // A place with a launch offer is 12 days old, others 400. Both are older than the three days for
  // which `offerFrom` lets an offer have run.
  const inside = insideOf(listing, now - DAY_MS * (offer?.kind === 'launch' ? 12 : 400))
  if (offer) inside.offers.push(offerFrom(seed, offer, now))
  inside.papers.push(...acceptedPapers(listing, isBusiness))
  return { ...listing, inside }
}
