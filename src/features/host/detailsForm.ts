/*
 * Translates between a stored listing and the text in its form, and decides whether the form can
 * be saved. `detailsOf` fills the form and `bodyOf` turns it back into a request, with `asksFor`
 * settling which fields count for that kind of place. Between reading and sending, undefined means
 * unreadable and null means cleared; `detailsProblem` relies on that difference. `readDetails`
 * gives a body only when no problem is left.
 */
import type { ManagedListing } from '@/core/api/records/listing'
import { amountText, readAmount, readWholeNumber } from '@/core/format/money'
import {
  defaultNoticeMinutes,
  groupOf,
  isDayPassCategory,
  isSharedCategory,
  raisesPrice,
  type CancellationPolicy,
  type ListingCategory,
} from '@/rules'

import { hasDepositChoice } from './TermChoices'
import { wordsProblem } from './wordsProblem'

/** All that can still be changed about a place, as the form holds it. */
export type Details = {
  title: string
  description: string
  address: string
  hourly: string
  /** Also the price of a night. */
  daily: string
  monthly: string
  minimumHours: number
  /**
   * Sent only for shared places and services. Empty or zero is sent as 1.
   */
  capacity: string
  /**
   * Apart from `daily`: where passes are sold, this goes out as `day_pass_price` and `daily` isn't
   * sent at all.
   */
  dayPass: string
  dayPassLimit: string
  packVisits: string
  packPrice: string
  packDays: string
  policy: CancellationPolicy
  deposit: boolean
  invoice: boolean
  /**
   * Counts only while `invoice` is on. Otherwise null is sent, so unreadable text left here
   * doesn't block saving.
   */
  invoiceMax: string
  minors: boolean
  /**
   * In minutes. Zero is a choice of its own, so a missing value is filled in with `??`, which
   * keeps a stored 0.
   */
  notice: number
}

const textOf = (count?: number | null) => (count ? String(count) : '')
/**
 * In cents on the way in. Zero shows as an empty field, just like no price, which matches how
 * `priceIn` reads it back.
 */
const priceText = (cents?: number | null) => amountText(cents || null)

export const detailsOf = (listing: ManagedListing): Details => ({
  title: listing.title,
  description: listing.description,
  address: listing.addressText ?? '',
  hourly: priceText(listing.pricePerHour),
  daily: priceText(listing.pricePerDay),
  monthly: priceText(listing.pricePerMonth),
  minimumHours: listing.minimumHours ?? 1,
  capacity: String(listing.capacity ?? 1),
  dayPass: priceText(listing.dayPassPrice),
  dayPassLimit: textOf(listing.dayPassLimit),
  packVisits: textOf(listing.packVisits),
  packPrice: priceText(listing.packPrice),
  packDays: textOf(listing.packValidDays),
  policy: listing.cancellationPolicy ?? 'standard',
  deposit: listing.depositRequired ?? true,
  invoice: listing.acceptsInvoice ?? false,
  invoiceMax: priceText(listing.invoiceMaxCents),
  minors: listing.minorsWelcome ?? false,
  notice: listing.noticeMinutes ?? defaultNoticeMinutes(listing.category),
})

/** What is asked about such a place. */
export function asksFor(category: ListingCategory) {
  const group = groupOf(category)
  const isStay = group === 'stays'
  const isService = group === 'services'
  const sellsPasses = isDayPassCategory(category)
  // `bodyOf` follows these answers, so a field shown for a kind that isn't asked about it would be
  // edited without effect.
  return {
    hours: !isStay && !isService,
    day: !isService && !sellsPasses,
    capacity: isSharedCategory(category) || isService,
    passes: sellsPasses,
    membership: group === 'workspace' || group === 'parking',
    deposit: hasDepositChoice(category),
    minors: group === 'sports',
    notice: !isStay,
  }
}

/** Nothing, and zero, clear what is stored. */
const orNull = (read: number | null | undefined) => (read === undefined ? undefined : read || null)
/**
 * '2000' gives 200,000 cents, '' and '0' give null, and '12,50' gives undefined because it could
 * mean two things.
 */
const priceIn = (text: string) => orNull(readAmount(text))
const countIn = (text: string) => orNull(readWholeNumber(text))

/** What the form says, for the server. What can't be read is undefined. */
function bodyOf(listing: ManagedListing, details: Details) {
  const asks = asksFor(listing.category)
  // An hour or day price that isn't asked for goes back as stored, so hidden text can't change it.
  // The spreads leave a key out altogether, which keeps it from being mistaken for an unreadable
  // value.
  return {
    title: details.title.trim(),
    description: details.description.trim(),
    address_text: details.address.trim() || null,
    price_per_hour: asks.hours ? priceIn(details.hourly) : (listing.pricePerHour ?? null),
    minimum_hours: details.minimumHours,
    cancellation_policy: details.policy,
    accepts_invoice: details.invoice,
    invoice_max_cents: details.invoice ? priceIn(details.invoiceMax) : null,
    ...(!asks.passes && {
      price_per_day: asks.day ? priceIn(details.daily) : (listing.pricePerDay ?? null),
    }),
    ...(asks.capacity && { capacity: orOne(countIn(details.capacity)) }),
    ...(asks.deposit && { deposit_required: details.deposit }),
    ...(asks.minors && { minors_welcome: details.minors }),
    ...(asks.notice && { notice_minutes: details.notice }),
    ...((asks.passes || asks.membership) && { price_per_month: priceIn(details.monthly) }),
    ...(asks.passes && {
      day_pass_price: priceIn(details.dayPass),
      day_pass_limit: countIn(details.dayPassLimit),
      pack_visits: countIn(details.packVisits),
      pack_price: priceIn(details.packPrice),
      pack_valid_days: countIn(details.packDays),
    }),
  }
}

/** What keeps the details from being saved, in words; undefined when nothing does. */
export function detailsProblem(listing: ManagedListing, details: Details): string | undefined {
  const body = bodyOf(listing, details)
  // Has to come before the price check: an unreadable price is undefined, and would otherwise be
  // reported as no price at all.
  if (Object.values(body).includes(undefined)) return 'Check the prices and numbers.'
  // One price is enough, by the hour or by the day. Where the form doesn't ask for a day price,
  // the stored one counts: a listing with 60,000 cents a day may leave its hourly price empty.
  // Services are exempt, as their prices are on the menu.
  const isFree =
    groupOf(listing.category) !== 'services' &&
    !body.price_per_hour &&
    !(asksFor(listing.category).day ? body.price_per_day : listing.pricePerDay)
  // A problem with the words is named first; the missing price shows up once they are right.
  return wordsProblem(details) ?? (isFree ? 'Set a price.' : undefined)
}

/** What is sent; null while something is missing or can't be read. */
export const readDetails = (listing: ManagedListing, details: Details) =>
  detailsProblem(listing, details) ? null : bodyOf(listing, details)

/**
 * Lets undefined through, so an unreadable capacity still stops the form instead of being saved as
 * 1.
 */
const orOne = (count: number | null | undefined) => (count === null ? 1 : count)

/** Bookings already made keep their price, which people should know when they change it. */
export const pricesDiffer = (listing: ManagedListing, { hourly, daily }: Details): boolean =>
  priceIn(hourly) !== (listing.pricePerHour || null) ||
  priceIn(daily) !== (listing.pricePerDay || null)

/** Whether a price is above the one that renters know. */
export const isDearer = (listing: ManagedListing, details: Details): boolean =>
  raisesPrice(listing, {
    pricePerHour: priceIn(details.hourly),
    pricePerDay: priceIn(details.daily),
    pricePerMonth: priceIn(details.monthly),
    dayPassPrice: priceIn(details.dayPass),
    packPrice: priceIn(details.packPrice),
  })
