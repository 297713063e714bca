import { createMiddleware } from 'hono/factory'

import type { HostedSession, OwnPack, OwnPass } from '@/core/api/records/activity'
import type {
  Booking,
  BookingListItem,
  CancellationPreview,
  ServiceVisit,
} from '@/core/api/records/booking'
import type { CoPay } from '@/core/api/records/company'
import type { EnquiryListItem, EnquiryPrice } from '@/core/api/records/enquiry'
import type { ListingBlock, ScheduledBooking } from '@/core/api/records/listing'
import type { PostThread } from '@/core/api/records/post'
import type { ShareAsked } from '@/core/api/records/split'
import type { AdventureTicket, TicketCancellationPreview } from '@/core/api/records/ticket'
import type { ExpectedMoney } from '@/core/api/records/wallet'

import type { World } from './world'

type Newer = {
  /** Tells the record from others: every server sends that. */
  known: string
  fields: readonly string[]
  /** The only address whose answers lack them on some servers. */
  at?: RegExp
}

const newer = <Item extends object>(
  known: keyof Item & string,
  fields: readonly (keyof Item & string)[],
  at?: RegExp,
): Newer => ({ known, fields, at })

/** What the app can do without, and some servers don't send yet. docs/server.md tells why they should. */
export const NEWER: readonly Newer[] = [
  newer<Booking>('bookingRef', [
    'owner',
    'renter',
    'paymentStarted',
    'opponentsPart',
    'coPay',
    'refundedTo',
    'familyPayer',
  ]),
  newer<BookingListItem>('bookingRef', ['isNoShow']),
  newer<CancellationPreview>('renterRefundCents', ['refundTo', 'playersGetBackCents']),
  newer<NonNullable<ServiceVisit['balance']>>('dueCents', ['company']),
  newer<AdventureTicket>('ticketRef', ['packClass', 'refundedTo', 'inChat']),
  newer<TicketCancellationPreview>('refundCents', ['refundTo', 'packClass']),
  newer<OwnPass>('current', ['paidAt']),
  newer<OwnPack>('classesTotal', ['paidAt']),
  newer<CoPay>('companyPaysCents', ['attemptId']),
  newer<EnquiryPrice>('surchargeCents', [
    'cancellationPolicy',
    'cancellationSummary',
    'freeCancellationUntil',
  ]),
  newer<EnquiryListItem>('status', ['booking'], /\/enquiries$/),
  newer<ShareAsked>('attempt_id', ['attempt_id'], /\/split\/pay$/),
  newer<HostedSession>('waitlistPeople', ['awaitsReview']),
  newer<ListingBlock>('seriesId', ['fromCalendar']),
  newer<ScheduledBooking>('who', ['keepsTime']),
  newer<PostThread>('replies', ['answered']),
  newer<{ error: string; company_status: string }>('error', ['company_status']),
  newer<ExpectedMoney>('releases_at', ['title', 'waits_for']),
]

function leaveOut(newerFields: readonly Newer[], value: unknown) {
  if (typeof value !== 'object' || value === null) return
  const record = value as Record<string, unknown>
  for (const { known, fields } of newerFields) {
    if (known in record) for (const field of fields) delete record[field]
  }
  for (const part of Object.values(record)) leaveOut(newerFields, part)
}

/** Answers as a server does that knows nothing newer, while the controls say so. */
export const withoutNewer = ({ controls }: World) =>
  createMiddleware(async (c, next) => {
    await next()
    if (!controls.olderServer || !c.res.headers.get('content-type')?.includes('json')) return
    const answer: unknown = await c.res.json()
    leaveOut(
      NEWER.filter(({ at }) => !at || at.test(c.req.path)),
      answer,
    )
    c.res = c.json(answer as object, c.res.status as 200)
  })
