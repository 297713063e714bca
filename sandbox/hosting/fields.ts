import type { Listing } from '@/core/api/records/listing'
import {
  AIRCRAFT_MAX_SEATS,
  groupOf,
  isAlwaysShared,
  isDayPassCategory,
  isSharedCategory,
  LISTING_DESCRIPTION_LENGTH,
  LISTING_MAX_PLACES,
  LISTING_MIN_PRICE_CENTS,
  LISTING_TITLE_LENGTH,
  NOTICE_OPTIONS_MIN,
  packSettingsProblem,
  policiesFor,
  SERVICE_MAX_CAPACITY,
} from '@/rules'

import { type Body, countIn, textIn, wordsIn } from '../http'
import type { StoredListing } from '../listings/records'
import { refuse } from '../refusal'

const LONGEST_MINIMUM_HOURS = 4

/** Each price by what requests call it. */
const PRICES = {
  price_per_hour: 'pricePerHour',
  price_per_day: 'pricePerDay',
  price_per_month: 'pricePerMonth',
  day_pass_price: 'dayPassPrice',
} as const satisfies Record<string, keyof Listing>

/** Whole shillings; one that is there already may be smaller. */
function pricesIn(body: Body, listing: StoredListing): Partial<Listing> {
  const prices: Partial<Listing> = {}
  for (const [field, name] of Object.entries(PRICES)) {
    const cents = body[field]
    if (cents === undefined) continue
    const isPrice = Number.isInteger(cents) && Number(cents) % 100 === 0
    const isEnough = Number(cents) >= LISTING_MIN_PRICE_CENTS || cents === listing[name]
    if (cents !== null && !(isPrice && isEnough)) refuse(400, 'INVALID_PRICE')
    prices[name] = cents as number | null
  }
  // The pass is the price of a day there, whichever of the two a form sends.
  const pass = prices.dayPassPrice === undefined ? prices.pricePerDay : prices.dayPassPrice
  if (isDayPassCategory(listing.category) && pass !== undefined) {
    Object.assign(prices, { dayPassPrice: pass, pricePerDay: pass })
  }
  return prices
}

/** What nobody could book is refused. */
function refuseUnpriced({ category, pricePerHour, pricePerDay, ...listing }: StoredListing) {
  const group = groupOf(category)
  if (group === 'services') {
    if (pricePerHour || pricePerDay) refuse(400, 'SERVICES_PRICED_BY_MENU')
  } else if (group === 'stays') {
    if (!pricePerDay || pricePerHour) refuse(400, 'NIGHTLY_PRICE_REQUIRED')
  } else if (isDayPassCategory(category)) {
    if (!listing.dayPassPrice) refuse(400, 'DAY_PASS_PRICE_REQUIRED')
  } else if (!pricePerHour && !pricePerDay) {
    refuse(400, 'PRICE_REQUIRED')
  }
}

function capacityIn({ capacity }: Body, { category }: StoredListing): number {
  const group = groupOf(category)
  const least = isAlwaysShared(category) ? 2 : 1
  const most = isSharedCategory(category)
    ? LISTING_MAX_PLACES
    : group === 'services'
      ? SERVICE_MAX_CAPACITY
      : AIRCRAFT_MAX_SEATS
  const isFine = Number.isInteger(capacity) && Number(capacity) >= least && Number(capacity) <= most
  return isFine ? Number(capacity) : refuse(400, 'INVALID_CAPACITY')
}

function packIn(body: Body): Partial<Listing> {
  const pack = {
    packVisits: body.pack_visits as number | null,
    packPrice: body.pack_price as number | null,
    packValidDays: body.pack_valid_days as number | null,
  }
  const problem = packSettingsProblem({
    count: pack.packVisits,
    priceCents: pack.packPrice,
    validDays: pack.packValidDays,
  })
  return problem ? refuse(400, problem) : pack
}

/** The place with what a form says of it. What isn't sent stays as it is, null clears it. */
export function withFields(listing: StoredListing, body: Body): StoredListing {
  const { category, inside } = listing
  const group = groupOf(category)
  const policy = policiesFor(group).find((known) => known === body.cancellation_policy)
  const notice = NOTICE_OPTIONS_MIN.find((known) => known === body.notice_minutes)
  if (body.notice_minutes !== undefined && notice === undefined) refuse(400, 'INVALID_NOTICE')
  if (body.minors_welcome === true && group !== 'sports') refuse(400, 'MINORS_SPORT_ONLY')

  const next: StoredListing = {
    ...listing,
    title: wordsIn(body, 'title', LISTING_TITLE_LENGTH),
    description: wordsIn(body, 'description', LISTING_DESCRIPTION_LENGTH),
    cancellationPolicy: policy ?? refuse(400, 'INVALID_POLICY'),
    ...(body.address_text !== undefined && {
      addressText: body.address_text === null ? null : textIn(body, 'address_text'),
    }),
    ...pricesIn(body, listing),
    ...(body.capacity !== undefined && { capacity: capacityIn(body, listing) }),
    ...(body.deposit_required !== undefined && { depositRequired: body.deposit_required === true }),
    ...(body.minors_welcome !== undefined && { minorsWelcome: body.minors_welcome === true }),
    ...(notice !== undefined && { noticeMinutes: notice }),
    ...(body.pack_visits !== undefined && packIn(body)),
    ...(body.minimum_hours !== undefined && {
      minimumHours: countIn(body, 'minimum_hours', [1, LONGEST_MINIMUM_HOURS]),
    }),
    inside: {
      ...inside,
      acceptsInvoice: body.accepts_invoice === true,
      invoiceMaxCents: (body.invoice_max_cents as number | undefined) ?? null,
      ...(body.day_pass_limit !== undefined && {
        dayPassLimit: body.day_pass_limit as number | null,
      }),
    },
  }
  refuseUnpriced(next)
  return next
}
