import type { Enquiry, EnquiryListItem, EnquiryStatus } from '@/core/api/records/enquiry'
import { formatDate } from '@/core/format/dates'
import { countOf, inHours } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { capitalised } from '@/core/format/names'
import { colors } from '@/core/ui/theme'
import { statusFor, type StatusLook } from '@/core/wordsFor'
import { waitsForOwner, type EnquirySide } from '@/entities/enquiry/queries'
import {
  type CateringPlan,
  CHARTER_TRIP_LABEL,
  ENQUIRY_RESPONSE_SLA_MS,
  HOUR_MS,
  formatKes,
} from '@/rules'

const statusLook = statusFor<EnquiryStatus>({
  pending: { label: 'WAITING FOR QUOTE', color: colors.amber },
  quoted: { label: 'QUOTE RECEIVED', color: colors.info },
  accepted: { label: 'ACCEPTED — AWAITING PAYMENT', color: colors.info },
  booked: { label: 'BOOKED', color: colors.good },
  declined: { label: 'DECLINED', color: colors.muted },
  expired: { label: 'EXPIRED', color: colors.muted },
  withdrawn: { label: 'WITHDRAWN', color: colors.muted },
})

/** What came of it was booked, and has been cancelled since. */
export const isCancelled = ({ status, booking }: Pick<Enquiry, 'status' | 'booking'>) =>
  status === 'booked' && Boolean(booking?.status.startsWith('cancelled'))

export const enquiryStatus = (enquiry: Pick<Enquiry, 'status' | 'booking'>): StatusLook =>
  isCancelled(enquiry) ? { label: 'CANCELLED', color: colors.muted } : statusLook(enquiry.status)

const CLOSED_REASON: Partial<Record<string, string>> = {
  declined: 'The owner declined this request.',
  withdrawn: 'The enquiry was withdrawn.',
  no_reply: `The owner didn’t reply within ${inHours(ENQUIRY_RESPONSE_SLA_MS)}.`,
  owner_left: 'The owner has left ZUVO.',
  quote_expired: 'The quote expired before it was accepted.',
  payment_failed: 'The booking wasn’t paid, so the time was released.',
  booking_cancelled: 'The booking was cancelled before payment.',
}

export const closedText = (reason = '') => CLOSED_REASON[reason] ?? 'This enquiry has closed.'

const CATERING: Record<CateringPlan, string> = {
  in_house: 'Venue’s caterer',
  external: 'External caterer',
  none: 'None',
}
export const cateringText = (plan: CateringPlan): string => CATERING[plan] ?? plan

type Told = Pick<Enquiry, 'routeFrom' | 'routeTo' | 'eventType'>

/** Whoever asks for a flight says where it starts. */
export const isCharter = ({ routeFrom }: Pick<Told, 'routeFrom'>) => Boolean(routeFrom)

/** Whoever answers the renter. */
export const otherSide = (enquiry: Pick<Told, 'routeFrom'>) =>
  isCharter(enquiry) ? 'operator' : 'venue'

/** Both sides can still come to terms. */
export const isOpen = ({ status }: Pick<Enquiry, 'status'>) =>
  status === 'pending' || status === 'quoted'

/** Names the way into the chat of both sides. */
export function chatTitle(enquiry: Pick<Enquiry, 'status' | 'isOwner' | 'routeFrom'>): string {
  if (!isOpen(enquiry)) return 'Open the conversation'
  return enquiry.isOwner ? 'Message the renter' : `Ask the ${otherSide(enquiry)} a question`
}

export const tripText = ({ eventType }: Told): string =>
  (CHARTER_TRIP_LABEL as Partial<Record<string, string>>)[eventType] ?? eventType

/** A flight that ends where it began goes nowhere else. */
export const routeText = ({ routeFrom = '', routeTo }: Told, alone = routeFrom) =>
  routeTo && routeTo !== routeFrom ? `${routeFrom} → ${routeTo}` : alone

// A row of the list

const summaryOf = (enquiry: EnquiryListItem) => {
  const { eventType, startDatetime, guestCount } = enquiry
  const date = formatDate(startDatetime)
  return isCharter(enquiry)
    ? `✈️ ${tripText(enquiry)} · ${routeText(enquiry)} · ${date} · ${countOf(guestCount, 'passenger')}`
    : `${capitalised(eventType)} · ${date} · ${guestCount} guests`
}

function captionOf(enquiry: EnquiryListItem, side: EnquirySide): string {
  const { status, changesRequested } = enquiry
  const { label } = enquiryStatus(enquiry)
  const wantsChanges = status === 'quoted' && Boolean(changesRequested)
  if (side === 'renter') {
    return wantsChanges ? 'WAITING FOR UPDATED QUOTE' : label
  }
  if (wantsChanges) return 'CHANGES REQUESTED — REVISE QUOTE'
  return status === 'pending' ? `REPLY WITHIN ${ENQUIRY_RESPONSE_SLA_MS / HOUR_MS} H` : label
}

export function rowOf(enquiry: EnquiryListItem, side: EnquirySide) {
  const { listing, renterName, quote } = enquiry
  return {
    title: listing.title,
    caption: captionOf(enquiry, side),
    color: enquiryStatus(enquiry).color,
    needsReply: side === 'owner' && waitsForOwner(enquiry),
    summary: joined(summaryOf(enquiry), side === 'owner' && renterName),
    quote:
      quote &&
      joined(
        `Quote ${formatKes(quote.amountCents)}`,
        quote.version > 1 && `v${quote.version}`,
        quote.startDatetime && `new time ${formatDate(quote.startDatetime)}`,
      ),
  }
}
