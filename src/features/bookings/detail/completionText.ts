import type { Booking } from '@/core/api/records/booking'
import { endText, formatDate, formatTime } from '@/core/format/dates'
import { inMinutes } from '@/core/format/figures'
import { refundedCents, refundedNames } from '@/entities/payment/refundTo'
import {
  groupOf,
  isEnquiryCategory,
  isStayCategory,
  NO_SHOW_AFTER_MS,
  overtimeEarned,
  requiresConditionRecord,
  STAY_NO_SHOW_HOUR,
  clockOf,
  formatKes,
} from '@/rules'

import { hasConditionRecords } from '../condition/conditionState'

const SETTLED_HOW = {
  paid_direct: 'paid to the owner directly',
  waived: 'let go by the owner',
  ops_waived: 'waived by ZUVO',
} as const

/** What the owner earns, or what the renter gets back, and when. */
export function moneyText(
  booking: Booking,
  reader: 'renter' | 'owner' | 'manager',
  {
    now,
    lacksPhotos = hasConditionRecords(booking),
  }: {
    now: number
    /** The owner has yet to photograph how it came back. */
    lacksPhotos?: boolean
  },
): string {
  const { fundsReleaseAt, fundsReleasedAt, refundedTo } = booking
  const { depositAmount, overtimeFromDeposit = 0 } = booking
  const isLate = fundsReleaseAt !== null && Date.parse(fundsReleaseAt) <= now
  const releaseTime = fundsReleaseAt && !isLate && releaseText(fundsReleaseAt, now)
  // Ended early, it counts as back once it is photographed.
  const isEarly = lacksPhotos && now < Date.parse(booking.endDatetime)

  if (reader !== 'renter') {
    const payout = formatKes(booking.ownerPayout)
    const whose = reader === 'owner' ? 'your' : 'the owner’s'
    if (fundsReleasedAt) return `${payout} added to ${whose} ZUVO wallet.`
    if (lacksPhotos) {
      const free = isEarly ? ' The photos also free the rest of the time for others.' : ''
      return `${payout} will be added to ${whose} wallet once the return photos are taken and the dispute window has closed.${free}`
    }
    // It waits for something else, such as a company that has yet to pay its invoice.
    if (isLate) return `${payout} will be added to ${whose} wallet once it’s settled.`
    return releaseTime
      ? `${payout} will be added to ${whose} wallet at ${releaseTime}, once the dispute window closes.`
      : `${payout} will be added to ${whose} wallet once the dispute window closes.`
  }
  // ZUVO may have decided that a part of it goes to the owner.
  const depositCents =
    fundsReleasedAt && refundedTo ? refundedCents(refundedTo) : depositAmount - overtimeFromDeposit
  if (depositCents <= 0) return 'Thanks for booking with ZUVO.'
  const deposit = `Your ${formatKes(depositCents)} deposit`
  if (fundsReleasedAt) return `${deposit} was returned to ${refundedNames(refundedTo)}.`
  const sooner = isEarly ? ' It comes sooner once the owner has taken the return photos.' : ''
  return `${deposit} will be returned ${
    releaseTime ? `at ${releaseTime}` : 'after the report window'
  } if no issue is reported.${sooner}`
}

/** "20:00", or "20:00 on Thu, 14 Jan" of another day. */
function releaseText(at: string, now: number): string {
  const day = formatDate(at)
  return day === formatDate(now) ? formatTime(at) : `${formatTime(at)} on ${day}`
}

/** Why it counts as a no-show, and until when the time is the renter's all the same. */
export function noShowText(booking: Booking, isOwner: boolean, now: number): string {
  const why = whyNoShow(booking)
  const { listing, endDatetime } = booking
  if (Date.parse(endDatetime) <= now) return why
  // What has to be handed over can’t be had without its owner any more.
  const isHandedOver = listing !== null && requiresConditionRecord(groupOf(listing.category))
  const whose = isOwner || isHandedOver ? 'nobody else can have it' : 'it stays yours'
  return `${why} The time is paid for, so ${whose} until ${endText(now, endDatetime)}.`
}

/** Until when somebody could have come, which is longer where people don't come on the minute. */
function whyNoShow({ listing, isDayPass }: Booking): string {
  if (isStayCategory(listing?.category)) {
    return `Nobody checked in by ${clockOf(STAY_NO_SHOW_HOUR * 60)} on the day after check-in.`
  }
  return isDayPass || (listing && isEnquiryCategory(listing.category))
    ? 'Nobody checked in before the end.'
    : `Nobody checked in within ${inMinutes(NO_SHOW_AFTER_MS)} of the start time.`
}

/**
 * What coming back late has cost; null when it has cost nothing. An owner reads it as a part of the
 * payout, unless it stands `alone`.
 */
export function overtimeText(booking: Booking, isOwner: boolean, alone = false): string | null {
  const { timer, overtimeCharge = 0, overtimeFromDeposit = 0, overtimeOwed = 0 } = booking
  if (overtimeCharge <= 0) return null
  const minutes = timer?.overtimeMinutes ?? 0
  const owed = overtimeOwed > 0 && formatKes(overtimeOwed)

  if (isOwner) {
    const earnedCents = overtimeEarned(booking)
    if (alone || earnedCents <= 0) {
      return owed ? `Overtime ${minutes} min: ${owed} when the renter pays.` : null
    }
    const more = owed ? ` — ${owed} more when the renter pays` : ''
    return `Includes ${formatKes(earnedCents)} overtime (${minutes} min)${more}.`
  }
  const fromDeposit =
    overtimeFromDeposit > 0 ? ` — ${formatKes(overtimeFromDeposit)} from your deposit` : ''
  const toPay = owed ? `, ${owed} still to pay` : ''
  return `Overtime ${minutes} min: ${formatKes(overtimeCharge)}${fromDeposit}${toPay}.`
}

/** How overtime was closed without paying it in the app; null when it wasn't. */
export function settledText({ overtimeSettledHow, overtimeSettledCents = 0 }: Booking) {
  if (!overtimeSettledHow) return null
  const how = [SETTLED_HOW[overtimeSettledHow], 'settled outside ZUVO'].filter(Boolean).join(' — ')
  return `Overtime ${formatKes(overtimeSettledCents)}: ${how}.`
}
