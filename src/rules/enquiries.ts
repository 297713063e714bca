/** Venues and aircraft are booked by enquiry: the renter asks, the owner answers with a quote. */
import type { ListingCategory } from './categories'
import { isWhole, type Unchecked } from './internal/validation'
import { assertCents, CENTS_PER_KES, kes, roundHalfUpToKes } from './money'
import { HOUR_MS, VENUE_OWNER_RESPONSE_ALERT_MS, VENUE_OWNER_RESPONSE_SLA_MS } from './time'

// Enquiries

/** The owner's time to answer. */
export const ENQUIRY_RESPONSE_SLA_MS = VENUE_OWNER_RESPONSE_SLA_MS
/** Unanswered for this long, an enquiry alerts operations. */
export const ENQUIRY_OPS_ALERT_MS = VENUE_OWNER_RESPONSE_ALERT_MS
export const MAX_ENQUIRIES_PER_DAY = 10
/** Nearer than this, no owner could quote in time. */
export const ENQUIRY_MIN_NOTICE_MS = 24 * HOUR_MS
/** Characters of each text that the two sides write. */
export const ENQUIRY_TEXT_MAX = 1000

export const EVENT_TYPES = [
  'wedding',
  'birthday',
  'corporate',
  'conference',
  'graduation',
  'church',
  'party',
  'other',
] as const
export type EventType = (typeof EVENT_TYPES)[number]

export const CATERING_PLANS = ['in_house', 'external', 'none'] as const
export type CateringPlan = (typeof CATERING_PLANS)[number]

// Charters

export const CHARTER_TRIP_TYPES = ['one_way', 'return', 'scenic', 'other'] as const
export type CharterTripType = (typeof CHARTER_TRIP_TYPES)[number]

export const CHARTER_TRIP_LABEL: Record<CharterTripType, string> = {
  one_way: 'One way',
  return: 'Return trip',
  scenic: 'Scenic flight',
  other: 'Other',
}
export const CHARTER_MAX_TRIP_DAYS = 14

export const AIRCRAFT_DOCUMENT_KINDS = [
  'air_operator_certificate',
  'aircraft_insurance',
  'airworthiness_certificate',
] as const
export type AircraftDocumentKind = (typeof AIRCRAFT_DOCUMENT_KINDS)[number]

export const AIRCRAFT_DOCUMENT_LABEL: Record<AircraftDocumentKind, string> = {
  air_operator_certificate: 'KCAA Air Operator Certificate (AOC)',
  aircraft_insurance: 'Aircraft insurance (hull and passenger liability)',
  airworthiness_certificate: 'Certificate of airworthiness',
}
export const AIRCRAFT_REQUIRED_DOCUMENTS = [
  'air_operator_certificate',
  'aircraft_insurance',
] as const satisfies readonly AircraftDocumentKind[]

export const isAircraftCategory = (subcategory?: ListingCategory | null): boolean =>
  subcategory?.startsWith('aircraft_') ?? false

// Quotes

/** How long an owner can let a quote stand. */
export const QUOTE_VALIDITY_HOURS = [24, 48] as const
export const DEFAULT_QUOTE_VALIDITY_HOURS = 48
/** How long before a quote runs out the renter is reminded. */
export const QUOTE_EXPIRY_REMINDER_MS = 6 * HOUR_MS
export const MAX_QUOTE_ITEMS = 12
export const MIN_QUOTE_CENTS = kes(1000)
const QUOTE_LABEL_MAX = 60

export const QUOTE_ITEM_PRESETS = [
  'Venue hire',
  'Catering',
  'Décor',
  'Sound & AV',
  'Chairs & tables',
  'Security',
  'Cleaning',
  'Setup & teardown',
] as const
export const CHARTER_QUOTE_ITEM_PRESETS = [
  'Flying time',
  'Positioning (empty legs)',
  'Landing & parking fees',
  'Pilot waiting / overnight',
  'Fuel surcharge',
  'Park & conservancy fees',
  'Ground transfer',
  'Catering on board',
] as const

export const quoteItemPresets = (isCharter: boolean): readonly string[] =>
  isCharter ? CHARTER_QUOTE_ITEM_PRESETS : QUOTE_ITEM_PRESETS

export interface QuoteItem {
  label: string
  amountCents: number
}

export type QuoteProblem = 'INVALID_QUOTE_ITEMS' | 'WHOLE_SHILLINGS_ONLY' | 'QUOTE_TOO_LOW'

/** Adds up a quote's lines. A line may be free: "Chairs & tables, KES 0". */
export function quoteTotal(
  items: readonly Unchecked<QuoteItem>[],
): { totalCents: number; error?: undefined } | { error: QuoteProblem; totalCents?: undefined } {
  if (!isWhole(items.length, 1, MAX_QUOTE_ITEMS)) return { error: 'INVALID_QUOTE_ITEMS' }

  let totalCents = 0
  for (const { label, amountCents } of items) {
    const labelLength = typeof label === 'string' ? [...label.trim()].length : 0
    if (!isWhole(labelLength, 1, QUOTE_LABEL_MAX)) return { error: 'INVALID_QUOTE_ITEMS' }
    if (!isWhole(amountCents, 0) || amountCents % CENTS_PER_KES !== 0) {
      return { error: 'WHOLE_SHILLINGS_ONLY' }
    }
    totalCents += amountCents
  }
  return totalCents < MIN_QUOTE_CENTS ? { error: 'QUOTE_TOO_LOW' } : { totalCents }
}

/** A venue booking for more guests than this costs more. */
export const LARGE_EVENT_GUESTS = 200
export const LARGE_EVENT_SURCHARGE_CENTS = kes(1000)
export const ALCOHOL_SURCHARGE_PERCENT = 2

export function venueSurcharge(
  amountCents: number,
  { alcoholConfirmed, guests }: { alcoholConfirmed: boolean; guests: number },
): number {
  assertCents(amountCents)
  const forAlcohol = alcoholConfirmed
    ? roundHalfUpToKes(amountCents * ALCOHOL_SURCHARGE_PERCENT, 100)
    : 0
  return forAlcohol + (guests > LARGE_EVENT_GUESTS ? LARGE_EVENT_SURCHARGE_CENTS : 0)
}
