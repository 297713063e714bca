/**
 * What comes back when a booking is cancelled. The rental is refunded by the listing's policy;
 * the deposit and the cleaning fee always in full; the platform's fees only when the owner cancels.
 */
import type { ListingGroup } from './categories'
import { type Instant, msOf } from './internal/calendar'
import { CENTS_PER_KES } from './money'
import { HOUR_MS } from './time'

export const CANCELLATION_POLICIES = ['flexible', 'standard', 'strict'] as const
export const STAY_POLICIES = ['stay_flexible', 'stay_moderate', 'stay_strict'] as const
export const SERVICE_POLICIES = ['service_flexible', 'service_standard', 'service_strict'] as const
export const ALL_POLICIES = [
  ...CANCELLATION_POLICIES,
  ...STAY_POLICIES,
  ...SERVICE_POLICIES,
] as const
export type CancellationPolicy = (typeof ALL_POLICIES)[number]

export function policiesFor(group: ListingGroup): readonly CancellationPolicy[] {
  if (group === 'stays') return STAY_POLICIES
  return group === 'services' ? SERVICE_POLICIES : CANCELLATION_POLICIES
}

export function defaultPolicy(group: ListingGroup): CancellationPolicy {
  switch (group) {
    case 'venue':
    case 'aircraft':
      return 'strict'
    case 'stays':
      return 'stay_moderate'
    case 'services':
      return 'service_standard'
    default:
      return 'standard'
  }
}

type RefundSteps = {
  /** Cancelled at least this many hours before the start, this percent of the rental comes back. */
  steps: readonly { hours: number; percent: number }[]
  /** The percent once the last step is missed. */
  after: number
}

/** Earliest step first; the first one always refunds in full. */
export const REFUND_STEPS: Record<CancellationPolicy, RefundSteps> = {
  flexible: { steps: [{ hours: 24, percent: 100 }], after: 0 },
  standard: {
    steps: [
      { hours: 48, percent: 100 },
      { hours: 24, percent: 70 },
    ],
    after: 0,
  },
  strict: {
    steps: [
      { hours: 7 * 24, percent: 100 },
      { hours: 48, percent: 50 },
    ],
    after: 0,
  },
  stay_flexible: { steps: [{ hours: 24, percent: 100 }], after: 50 },
  stay_moderate: { steps: [{ hours: 5 * 24, percent: 100 }], after: 50 },
  stay_strict: {
    steps: [
      { hours: 14 * 24, percent: 100 },
      { hours: 7 * 24, percent: 50 },
    ],
    after: 0,
  },
  service_flexible: { steps: [{ hours: 2, percent: 100 }], after: 0 },
  service_standard: { steps: [{ hours: 24, percent: 100 }], after: 50 },
  service_strict: {
    steps: [
      { hours: 7 * 24, percent: 100 },
      { hours: 48, percent: 50 },
    ],
    after: 0,
  },
}

export const POLICY_LABEL: Record<CancellationPolicy, string> = {
  flexible: 'Flexible',
  standard: 'Standard',
  strict: 'Strict',
  stay_flexible: 'Flexible',
  stay_moderate: 'Moderate',
  stay_strict: 'Strict',
  service_flexible: 'Flexible',
  service_standard: 'Standard',
  service_strict: 'Strict',
}

/** What comes back until when: "48 h before; 70% until 24 h; no refund after." */
export function refundText(
  policy: CancellationPolicy,
  { before = 'before', hour = 'h', comma = ';' } = {},
): string {
  const { steps, after } = REFUND_STEPS[policy]
  const parts = steps.map(({ hours, percent }, index) => {
    const time = hours > 48 ? `${hours / 24} days` : `${hours} ${hour}`
    return index === 0 ? `${time} ${before}` : `${percent}% until ${time}`
  })
  return `${parts.join(`${comma} `)}; ${after ? `${after}% after` : 'no refund after'}.`
}

const rentalTerms = (policy: CancellationPolicy, before?: string) =>
  `Rental refunded in full until ${refundText(policy, { before })} Fees are non-refundable.`
const stayTerms = (policy: CancellationPolicy) =>
  `Stay refunded in full until ${refundText(policy, { before: 'before check-in' })} Cleaning fee refunded; ZUVO fees are non-refundable.`
const serviceTerms = (policy: CancellationPolicy, before?: string) =>
  `Full refund until ${refundText(policy, { before, hour: 'hours' })}`

export const POLICY_SUMMARY: Record<CancellationPolicy, string> = {
  flexible: rentalTerms('flexible', 'before start'),
  standard: rentalTerms('standard'),
  strict: rentalTerms('strict'),
  stay_flexible: stayTerms('stay_flexible'),
  stay_moderate: stayTerms('stay_moderate'),
  stay_strict: stayTerms('stay_strict'),
  service_flexible: serviceTerms('service_flexible', 'before the appointment'),
  service_standard: serviceTerms('service_standard', 'before the appointment'),
  service_strict: serviceTerms('service_strict'),
}

export const FEES_NON_REFUNDABLE =
  'Platform and protection fees are non-refundable if you cancel — even early. Your deposit always comes back.'

/** This many cancellations by an owner within the window get the account reviewed. */
export const OWNER_CANCELLATION_REVIEW_COUNT = 3
export const OWNER_CANCELLATION_REVIEW_WINDOW_DAYS = 90

/** Hours before the start may be a fraction, and negative once the booking has begun. */
export function baseRefundPercent(policy: CancellationPolicy, hoursBeforeStart: number): number {
  const { steps, after } = REFUND_STEPS[policy]
  return steps.find((step) => step.hours <= hoursBeforeStart)?.percent ?? after
}

export type RefundRow = {
  /** Milliseconds; null for the first row, which has no beginning. */
  from: number | null
  until: number
  percent: number
  past: boolean
  current: boolean
}

/**
 * The policy laid out on the calendar. "Flexible" for the 10th at 18:00 has two rows: 100 % until
 * the 9th at 18:00, then 0 % until the start. At the very moment a row ends the next is current,
 * though a cancellation at that moment still earns the better step.
 */
export function refundSchedule(
  policy: CancellationPolicy,
  start: Instant,
  now: Instant = Date.now(),
): RefundRow[] {
  const startMs = msOf(start)
  const nowMs = msOf(now)
  const { steps, after } = REFUND_STEPS[policy]

  const rows: RefundRow[] = []
  for (const { hours, percent } of [...steps, { hours: 0, percent: after }]) {
    const previous = rows[rows.length - 1]
    const until = startMs - hours * HOUR_MS
    const past = nowMs >= until
    rows.push({
      from: previous?.until ?? null,
      until,
      percent,
      past,
      current: !past && (previous?.past ?? true),
    })
  }
  return rows
}

export const freeCancellationUntil = (policy: CancellationPolicy, start: Instant): number =>
  msOf(start) - (REFUND_STEPS[policy].steps[0]?.hours ?? 0) * HOUR_MS

/** A renter's cancellation later than this costs trust score too. */
export const LATE_CANCELLATION_HOURS = 24

/** Who gets what of a paid booking. The three shares add up to everything that was paid. */
export function cancellationOutcome({
  by,
  policy,
  start,
  now,
  baseCents,
  feesCents,
  depositCents,
  cleaningCents = 0,
}: {
  by: 'renter' | 'owner'
  policy: CancellationPolicy
  start: Instant
  now: Instant
  /** The rental alone. */
  baseCents: number
  /** Platform and protection fees. */
  feesCents: number
  depositCents: number
  cleaningCents?: number
}) {
  if (by === 'owner') {
    return {
      refundPercent: 100,
      renterRefundCents: baseCents + feesCents + depositCents + cleaningCents,
      ownerKeepsCents: 0,
      platformKeepsCents: 0,
      lateCancellation: false,
    }
  }
  const hoursBeforeStart = (msOf(start) - msOf(now)) / HOUR_MS
  const refundPercent = baseRefundPercent(policy, hoursBeforeStart)
  const rentalRefundCents =
    Math.floor((baseCents * refundPercent) / (100 * CENTS_PER_KES)) * CENTS_PER_KES
  return {
    refundPercent,
    renterRefundCents: rentalRefundCents + depositCents + cleaningCents,
    ownerKeepsCents: baseCents - rentalRefundCents,
    platformKeepsCents: feesCents,
    lateCancellation: hoursBeforeStart < LATE_CANCELLATION_HOURS,
  }
}
