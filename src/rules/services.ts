import { peakSpots } from './capacity'
import type { ListingCategory } from './categories'
import { LISTING_MIN_PRICE_CENTS } from './hosting'
import { msOf, type DateText, type Instant } from './internal/calendar'
import { isOneOf, isWhole, type Unchecked } from './internal/validation'
import { assertCents, CENTS_PER_KES, kes, roundHalfUpToKes } from './money'
import { offerDiscountCents } from './offers'
import { isOpenThrough, type OpeningHours } from './openingHours'
import { eatDateAt } from './stays'
import { HOUR_MS, MINUTE_MS } from './time'

// The menu

export const SERVICE_MAX_ITEMS = 30
export const SERVICE_NAME_MAX = 60
export const SERVICE_NAME_MIN = 2
/** Characters of a customer's address, or nobody would find it. */
export const SERVICE_ADDRESS_MIN = 5
export const SERVICE_MIN_DURATION_MIN = 15
export const SERVICE_MAX_DURATION_MIN = 12 * 60

/** Chairs, or people who work there. */
export const SERVICE_MAX_CAPACITY = 20

/** At the provider's place, at the customer's, or either. */
export const SERVICE_WHERE = ['shop', 'home', 'both'] as const
export type ServiceWhere = (typeof SERVICE_WHERE)[number]

/** Work handed over afterwards, such as edited photos. */
export const SERVICE_DELIVERY_MAX_DAYS = 30
/** Characters */
export const SERVICE_DELIVERY_NOTE_MAX = 500
/** The customer's time to confirm that it came. */
export const SERVICE_DELIVERY_CONFIRM_MS = 72 * HOUR_MS

// Appointments

export const SERVICE_SLOT_STEP_MIN = 15
/** Notice before a start, where the provider set none. */
export const SERVICE_MIN_ADVANCE_MS = HOUR_MS
export const SERVICE_MAX_ADVANCE_DAYS = 60
/** An appointment that nobody ends is over this long after its end. */
export const SERVICE_AUTO_END_AFTER_MS = 30 * MINUTE_MS

// Visits to the customer's home

export const SERVICE_MAX_TRAVEL_KM = 40
export const SERVICE_MAX_TRAVEL_FEE_KES = 3000
/** This close to the customer's pin the provider has arrived. */
export const SERVICE_ARRIVAL_RADIUS_M = 300
/** A provider not there this long after the start is a no-show; the customer gets everything back. */
export const SERVICE_PROVIDER_NO_SHOW_MS = HOUR_MS
export const SERVICE_SHOP_ONLY: readonly ListingCategory[] = ['services_spa']

/** At-home massage is for people who both have shown that they can be trusted. */
export const HOME_VISIT_NEEDS_TRACK_RECORD: readonly ListingCategory[] = ['services_massage']
export const HOME_MASSAGE_MIN_OWNER_SCORE = 800
export const HOME_MASSAGE_MIN_COMPLETIONS = 10
export const HOME_MASSAGE_MIN_CUSTOMER_SCORE = 700

// Money

/** The provider's fee; the customer pays none. */
export const SERVICE_PROVIDER_FEE_BPS = 1000
export const SERVICE_DEPOSIT_MIN_PRICE_KES = 5000
export const SERVICE_DEPOSIT_PERCENT_RANGE = [20, 50] as const
/** Nearer than this the whole price is due at once. */
export const SERVICE_DEPOSIT_MIN_LEAD_MS = 72 * HOUR_MS
export const SERVICE_BALANCE_DUE_BEFORE_MS = 48 * HOUR_MS
export const SERVICE_BALANCE_REMINDER_BEFORE_MS = 24 * HOUR_MS

// Papers

export const SERVICE_DOCUMENT_KINDS = [
  'business_permit',
  'therapist_cert',
  'food_handler_cert',
  'trainer_cert',
] as const
export type ServiceDocumentKind = (typeof SERVICE_DOCUMENT_KINDS)[number]

export const SERVICE_DOCUMENT_LABEL: Record<ServiceDocumentKind, string> = {
  business_permit: 'Business permit for the premises',
  therapist_cert: 'Massage therapist certificate',
  food_handler_cert: 'Food handler’s certificate',
  trainer_cert: 'Personal trainer certificate',
}

/** Other services need none. */
export const SERVICE_REQUIRED_DOCUMENTS: Partial<
  Record<ListingCategory, readonly ServiceDocumentKind[]>
> = {
  services_massage: ['business_permit', 'therapist_cert'],
  services_spa: ['business_permit'],
  services_chef: ['food_handler_cert'],
}

export const isServiceCategory = (subcategory?: ListingCategory | null): boolean =>
  subcategory?.startsWith('services_') ?? false

export const serviceHomeAllowed = (subcategory: ListingCategory): boolean =>
  !SERVICE_SHOP_ONLY.includes(subcategory)

export interface ServiceItem {
  name: string
  durationMin: number
  priceCents: number
  where: ServiceWhere
  depositPercent?: number | null
  /** For work handed over afterwards. */
  deliveryDays?: number | null
}

export type ServiceItemProblem =
  | 'INVALID_SERVICE_NAME'
  | 'INVALID_DURATION'
  | 'INVALID_PRICE'
  | 'INVALID_WHERE'
  | 'HOME_VISITS_NOT_ALLOWED'
  | 'INVALID_DEPOSIT'
  | 'DEPOSIT_ONLY_FOR_BIG_JOBS'
  | 'INVALID_DELIVERY_DAYS'

export function serviceItemProblem(
  subcategory: ListingCategory,
  item: Unchecked<ServiceItem>,
): ServiceItemProblem | null {
  const { durationMin, priceCents, where, depositPercent, deliveryDays } = item

  const nameLength = typeof item.name === 'string' ? item.name.trim().length : 0
  if (!isWhole(nameLength, SERVICE_NAME_MIN, SERVICE_NAME_MAX)) return 'INVALID_SERVICE_NAME'

  const durationFits =
    isWhole(durationMin, SERVICE_MIN_DURATION_MIN, SERVICE_MAX_DURATION_MIN) &&
    durationMin % SERVICE_SLOT_STEP_MIN === 0
  if (!durationFits) return 'INVALID_DURATION'

  const isPrice = isWhole(priceCents, LISTING_MIN_PRICE_CENTS) && priceCents % CENTS_PER_KES === 0
  if (!isPrice) return 'INVALID_PRICE'

  if (!isOneOf(SERVICE_WHERE, where)) return 'INVALID_WHERE'
  if (where !== 'shop' && !serviceHomeAllowed(subcategory)) return 'HOME_VISITS_NOT_ALLOWED'

  if (depositPercent != null) {
    if (!isWhole(depositPercent, ...SERVICE_DEPOSIT_PERCENT_RANGE)) return 'INVALID_DEPOSIT'
    if (priceCents < kes(SERVICE_DEPOSIT_MIN_PRICE_KES)) return 'DEPOSIT_ONLY_FOR_BIG_JOBS'
  }
  if (deliveryDays != null && !isWhole(deliveryDays, 1, SERVICE_DELIVERY_MAX_DAYS)) {
    return 'INVALID_DELIVERY_DAYS'
  }
  return null
}

/** "1 h 30 min" */
export function serviceDurationLabel(minutes: number): string {
  const hours = Math.floor(minutes / 60)
  const rest = minutes % 60
  const parts = [hours > 0 && `${hours} h`, rest > 0 && `${rest} min`].filter(Boolean)
  return parts.join(' ') || '0 min'
}

export interface ServicePriceRequest {
  priceCents: number
  offerBps?: number | null
  atHome: boolean
  travelFeeCents: number
  providerFeeWaived: boolean
}

export const providerFeeFor = (cents: number): number =>
  roundHalfUpToKes(cents * SERVICE_PROVIDER_FEE_BPS, 10_000)

export interface ServicePrice {
  baseCents: number
  surchargeCents: number
  platformFeeCents: number
  protectionFeeCents: number
  depositCents: number
  totalChargedCents: number
  providerFeeCents: number
  providerPayoutCents: number
  offerCents: number
}

/** The customer pays the menu price and the way, nothing more; the provider bears the fee. */
export function servicePrice({
  priceCents,
  offerBps,
  atHome,
  travelFeeCents,
  providerFeeWaived,
}: ServicePriceRequest): ServicePrice {
  const offerCents = offerDiscountCents(priceCents, offerBps ?? 0)
  const baseCents = priceCents - offerCents
  const surchargeCents = atHome ? travelFeeCents : 0
  assertCents(surchargeCents, 'travelFeeCents')
  const totalChargedCents = baseCents + surchargeCents

  const providerFeeCents = providerFeeWaived ? 0 : providerFeeFor(totalChargedCents)
  return {
    baseCents,
    surchargeCents,
    platformFeeCents: 0,
    protectionFeeCents: 0,
    depositCents: 0,
    totalChargedCents,
    providerFeeCents,
    providerPayoutCents: totalChargedCents - providerFeeCents,
    offerCents,
  }
}

export interface PaymentPlan {
  payNowCents: number
  balanceCents: number
  /** Null when nothing is left to pay. */
  balanceDueAt: Date | null
}

export function servicePaymentPlan({
  depositPercent,
  start,
  now,
  totalCents,
}: {
  depositPercent?: number | null
  start: Instant
  now: Instant
  totalCents: number
}): PaymentPlan {
  assertCents(totalCents, 'totalCents')
  const isNear = msOf(start) - msOf(now) < SERVICE_DEPOSIT_MIN_LEAD_MS
  if (!depositPercent || isNear) {
    return { payNowCents: totalCents, balanceCents: 0, balanceDueAt: null }
  }
  const payNowCents = roundHalfUpToKes(totalCents * depositPercent, 100)
  return {
    payNowCents,
    balanceCents: totalCents - payNowCents,
    balanceDueAt: new Date(msOf(start) - SERVICE_BALANCE_DUE_BEFORE_MS),
  }
}

export interface ServiceSlotsRequest {
  now: Instant
  date: DateText
  /** A full entry takes the provider's whole capacity, any other one customer's share. */
  busy: readonly { start: Instant; end: Instant; full: boolean }[]
  /** Customers served at once. */
  capacity: number
  durationMin: number
  noticeMs?: number | null
  openingHours: OpeningHours | null
}

/** The free start times of a day, as ISO 8601 in UTC. None runs past midnight. */
export function serviceSlots(request: ServiceSlotsRequest): string[] {
  const { now, date, busy, capacity, durationMin, noticeMs, openingHours } = request
  const earliest = msOf(now) + (noticeMs ?? SERVICE_MIN_ADVANCE_MS)
  const booked = busy.map(({ start, end, full }) => ({ start, end, spots: full ? capacity : 1 }))

  const starts: string[] = []
  for (let minute = 0; minute + durationMin <= 24 * 60; minute += SERVICE_SLOT_STEP_MIN) {
    const start = eatDateAt(date, minute)
    const end = eatDateAt(date, minute + durationMin)
    const isFree =
      start >= earliest &&
      isOpenThrough(openingHours, start, end) &&
      peakSpots(booked, start, end) < capacity
    if (isFree) starts.push(new Date(start).toISOString())
  }
  return starts
}

/** Whether this provider may offer visits to homes. */
export function homeVisitProblem(
  subcategory: ListingCategory,
  { ownerScore, ownerCompletions }: { ownerScore: number; ownerCompletions: number },
): 'HOME_VISITS_NOT_ALLOWED' | 'HOME_MASSAGE_NOT_YET' | null {
  if (!serviceHomeAllowed(subcategory)) return 'HOME_VISITS_NOT_ALLOWED'
  const hasTrackRecord =
    ownerScore >= HOME_MASSAGE_MIN_OWNER_SCORE && ownerCompletions >= HOME_MASSAGE_MIN_COMPLETIONS
  const needsOne = HOME_VISIT_NEEDS_TRACK_RECORD.includes(subcategory)
  return needsOne && !hasTrackRecord ? 'HOME_MASSAGE_NOT_YET' : null
}

/** Whether this customer may have the provider come home. */
export function homeVisitCustomerProblem(
  subcategory: ListingCategory,
  score: number,
): 'HOME_MASSAGE_SCORE_TOO_LOW' | null {
  const needsTrackRecord = HOME_VISIT_NEEDS_TRACK_RECORD.includes(subcategory)
  const isTrusted = score >= HOME_MASSAGE_MIN_CUSTOMER_SCORE
  return needsTrackRecord && !isTrusted ? 'HOME_MASSAGE_SCORE_TOO_LOW' : null
}
