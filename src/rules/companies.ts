/** A company that pays for its people's bookings, from its wallet or on invoice. */
import { DAY_MS, monthStart, nairobi, type Instant } from './internal/calendar'
import { CENTS_PER_KES, kes } from './money'
import { HOUR_MS } from './time'

/** A new company is pending until the platform has checked it. */
export const COMPANY_STATUSES = ['pending', 'active', 'rejected', 'suspended', 'closed'] as const
export type CompanyStatus = (typeof COMPANY_STATUSES)[number]

export const COMPANY_NAME_MIN = 2
export const COMPANY_NAME_MAX = 120
export const COMPANY_MAX_MEMBERS = 500
/** Characters */
export const DEPARTMENT_MAX = 60

/** The tax authority’s number, such as P051234567X. */
export const isKraPin = (text: string): boolean => /^[AP]\d{9}[A-Z]$/.test(text)

// People and what they may do

export const COMPANY_ROLES = ['admin', 'finance', 'booker'] as const
export type CompanyRole = (typeof COMPANY_ROLES)[number]

export const COMPANY_ROLE_LABEL: Record<CompanyRole, string> = {
  admin: 'Admin',
  finance: 'Finance',
  booker: 'Booker',
}

export const COMPANY_ROLE_HINT: Record<CompanyRole, string> = {
  admin: 'Manages people, limits and company details; can book and top up.',
  finance: 'Tops up the wallet and sees statements; can book.',
  booker: 'Books and pays with the company within their limits.',
}

/** Everyone books, finance handles the money too, and all the rest is for admins. */
export function companyCan(role: CompanyRole, action: string): boolean {
  if (action === 'book') return true
  return role === 'admin' || (role === 'finance' && action === 'money')
}

// What they may book

/** A listing's group or an activity's kind. */
export const COMPANY_SPEND_KINDS = [
  'sports',
  'workspace',
  'venue',
  'parking',
  'car',
  'stays',
  'services',
  'aircraft',
  'event',
  'class',
  'adventure',
] as const
export type CompanySpendKind = (typeof COMPANY_SPEND_KINDS)[number]

export const COMPANY_SPEND_KIND_LABEL: Record<CompanySpendKind, string> = {
  sports: '⚽ Pitches, courts & gyms',
  workspace: '💼 Desks & meeting rooms',
  venue: '🏛️ Venues',
  parking: '🅿️ Parking',
  car: '🚗 Cars',
  stays: '🏡 Stays',
  services: '✂️ Services',
  aircraft: '✈️ Air charter',
  event: '🎉 Events',
  class: '🧘 Classes',
  adventure: '🥾 Adventures',
}

/** A company that has chosen no kinds allows them all. */
export const companyAllows = (
  allowedKinds: readonly CompanySpendKind[],
  kind: CompanySpendKind,
): boolean => allowedKinds.length === 0 || allowedKinds.includes(kind)

/** What a company books its spending under. */
export const COMPANY_MAX_COST_CENTRES = 30
export const COST_CENTRE_NAME_MAX = 60

/** Spots on one activity ticket. */
export const COMPANY_GROUP_TICKET_MAX = 50

/** A booking repeated every week, this many times. */
export const RECURRING_MIN_WEEKS = 2
export const RECURRING_MAX_WEEKS = 12

// Limits and approvals

/** Someone's own limit, else the company's. Null is no limit; 0 is one, and allows nothing. */
export const effectiveLimit = (
  own: number | null | undefined,
  companyDefault: number | null | undefined,
): number | null => own ?? companyDefault ?? null

export type CompanySpendProblem = 'OVER_BOOKING_LIMIT' | 'OVER_MONTHLY_LIMIT' | 'COMPANY_WALLET_LOW'

export function companySpendProblem(spend: {
  amountCents: number
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  spentThisMonthCents: number
  walletCents: number
}): CompanySpendProblem | null {
  const { amountCents, bookingLimitCents, monthlyLimitCents } = spend
  if (bookingLimitCents !== null && amountCents > bookingLimitCents) return 'OVER_BOOKING_LIMIT'
  if (monthlyLimitCents !== null && spend.spentThisMonthCents + amountCents > monthlyLimitCents) {
    return 'OVER_MONTHLY_LIMIT'
  }
  return amountCents > spend.walletCents ? 'COMPANY_WALLET_LOW' : null
}

/** While a company decides, the slot is held. */
export const COMPANY_REQUEST_HOLD_MS = 2 * HOUR_MS

/** Why a booking waits for an admin or for finance. */
export const COMPANY_APPROVAL_REASONS = [
  'over_amount',
  'over_booking_limit',
  'over_monthly_limit',
  'wallet_low',
  'over_wellness_allowance',
  'work_in_wellness',
] as const
export type CompanyApprovalReason = (typeof COMPANY_APPROVAL_REASONS)[number]

export const COMPANY_APPROVAL_REASON_LABEL: Record<CompanyApprovalReason, string> = {
  over_amount: 'Over the company’s approval amount',
  over_booking_limit: 'Over their per-booking limit',
  over_monthly_limit: 'Over their monthly limit',
  wallet_low: 'Not enough in the company wallet',
  over_wellness_allowance: 'Over their wellness allowance',
  work_in_wellness: 'Work booking in a wellness category (not from their plan)',
}

/** Problems that don't end a payment: it can be sent for approval, for this reason. */
export const COMPANY_APPROVABLE_PROBLEMS = {
  OVER_BOOKING_LIMIT: 'over_booking_limit',
  OVER_MONTHLY_LIMIT: 'over_monthly_limit',
  COMPANY_WALLET_LOW: 'wallet_low',
  OVER_WELLNESS_ALLOWANCE: 'over_wellness_allowance',
} as const satisfies Record<CompanySpendProblem | 'OVER_WELLNESS_ALLOWANCE', CompanyApprovalReason>

// Wallet and invoices

export const COMPANY_TOPUP_MIN_CENTS = kes(500)
export const COMPANY_TOPUP_MAX_CENTS = kes(250_000)

/** Ways into the wallet that somebody at the platform books by hand. */
export const COMPANY_MANUAL_CHANNELS = ['bank_transfer', 'pesalink', 'cheque', 'paybill'] as const
export type CompanyChannel = 'mpesa' | 'card' | (typeof COMPANY_MANUAL_CHANNELS)[number]

export const COMPANY_CHANNEL_LABEL: Record<CompanyChannel, string> = {
  mpesa: 'M-Pesa',
  card: 'Card',
  bank_transfer: 'Bank transfer (RTGS / EFT)',
  pesalink: 'PesaLink',
  cheque: 'Cheque',
  paybill: 'Paybill / till',
}

/** Days that a company has to pay an invoice. */
export const COMPANY_INVOICE_NET_DAYS = 15

/** The wallet pays what it can, the rest goes on the invoice. */
export function splitCompanyPayment(amountCents: number, walletCents: number) {
  const fromWallet = Math.max(0, Math.min(amountCents, walletCents))
  return { walletCents: fromWallet, invoiceCents: amountCents - fromWallet }
}

/**
 * Invoices cover half a month: "2025-01-A" is 1 to 15 January, "2025-01-B" the rest of it.
 * `endsAt` is the midnight, in Nairobi, that ends the half.
 */
export function invoicePeriodOf(at: Instant): { key: string; endsAt: number } {
  const { date, day } = nairobi(at)
  const month = date.slice(0, 7)
  return day <= 15
    ? { key: `${month}-A`, endsAt: monthStart(at) + 15 * DAY_MS }
    : { key: `${month}-B`, endsAt: monthStart(at, 1) }
}

// Discounts

/** The part of the platform's fee that a company gets back. */
export const COMPANY_FEE_DISCOUNT_BPS = 500
export const COMPANY_FEE_DISCOUNT_MAX_BPS = 5_000

export const companyFeeDiscount = (feeCents: number, bps = COMPANY_FEE_DISCOUNT_BPS): number =>
  wholeShillingsOf(feeCents, Math.min(Math.max(bps, 0), COMPANY_FEE_DISCOUNT_MAX_BPS))

/** A company rate: the standing discount that an owner may give a company's people. */
export const COMPANY_RATE_MIN_BPS = 500
export const COMPANY_RATE_MAX_BPS = 5_000

/**
 * What it takes off a usual price. It comes off the owner's earnings; the platform's fees stay. Where
 * an offer or cheaper hours take `offCents` already, both together give the larger of the two.
 */
export const companyRateDiscount = (usualCents: number, bps: number, offCents = 0): number =>
  wholeShillingsOf(usualCents, bps, offCents)

/** Rounded down, so that a discount never gives more than its rate. */
const wholeShillingsOf = (cents: number, bps: number, lessCents = 0): number =>
  Math.floor(
    Math.max(Math.max(cents, 0) * bps - lessCents * 10_000, 0) / (10_000 * CENTS_PER_KES),
  ) * CENTS_PER_KES

// What the month will cost

/** Past months that the projection averages. */
export const PROJECTION_HISTORY_MONTHS = 3

/**
 * Early in the month the average of past months counts most, later the pace of this one, and on
 * the last day nothing else.
 */
export function projectMonthSpend(month: {
  /** Day of the month, from 1. */
  day: number
  daysInMonth: number
  spentCents: number
  /** Totals of earlier months, the latest last. Months without any spend don't count. */
  pastMonthsCents: readonly number[]
}) {
  const { daysInMonth, spentCents } = month
  const day = Math.min(Math.max(month.day, 1), daysInMonth)
  const paceCents = Math.round((spentCents / day) * daysInMonth)

  const history = month.pastMonthsCents.filter((cents) => cents > 0)
  const averageCents = averageOf(history.slice(-PROJECTION_HISTORY_MONTHS))

  const weight = day / daysInMonth
  const blendCents =
    averageCents === null ? paceCents : Math.round(weight * paceCents + (1 - weight) * averageCents)
  const projectedCents = Math.max(spentCents, blendCents)

  return { projectedCents, paceCents, averageCents, remainingCents: projectedCents - spentCents }
}

const averageOf = (cents: readonly number[]): number | null =>
  cents.length === 0
    ? null
    : Math.round(cents.reduce((total, month) => total + month, 0) / cents.length)

/** The top-up with which the wallet would last for the month. */
export const projectedTopUpCents = (projectedCents: number, walletCents: number): number =>
  Math.max(0, projectedCents - Math.max(0, walletCents))
