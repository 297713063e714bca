import type { Adventure, AdventureSession } from './activity'
import type { RefundShare } from './payment'

export type TicketStatus =
  /** Held until `holdExpiresAt`, waiting for the money. */
  | 'pending_payment'
  /** A place came free for somebody who waited, until `holdExpiresAt`. */
  | 'offered'
  | 'confirmed'
  | 'waitlisted'
  | 'cancelled'
  | 'expired'

/** The places of one person and their group on one date: GET /adventures/tickets/{id}. */
export type AdventureTicket = {
  id: string
  status: TicketStatus
  /** What the host's scanner reads, drawn as a QR code. */
  qr: string | null
  ticketRef: string
  spots: number
  tierName: string | null
  /** Joined with a monthly pass or a pack. */
  withPass: boolean
  /** What has become of the class, where that was a pack. Unknown to some servers. */
  packClass?: 'used' | 'given_back'
  checkedInAt: string | null
  holdExpiresAt: string | null
  /** The family's payer was asked, and hasn't answered. */
  waitsForApproval?: boolean
  paidAt: string | null
  /** For all its places. */
  baseCents: number
  platformFeeCents: number
  totalCents: number
  /** What the wallet has paid of it. */
  walletCents: number | null
  refundCents: number | null
  /** Who has got that back. Unknown to some servers. */
  refundedTo?: RefundShare[]
  canReview: boolean
  review: { rating: number; comment: string | null } | null
  cancellationSummary: string
  emergencyName: string
  emergencyPhone: string
  /** Belongs to the date's group chat. Unknown to some servers. */
  inChat?: boolean
  /** The date is still ahead. */
  upcoming: boolean
  adventure: Pick<
    Adventure,
    | 'id'
    | 'kind'
    | 'type'
    | 'title'
    | 'latitude'
    | 'longitude'
    | 'meetingPoint'
    | 'attendance'
    | 'onlineUrl'
    | 'bring'
  >
  session: {
    sessionId: string
    sessionStatus: AdventureSession['status']
    startAt: string
    endAt: string
    cancelReason: string | null
  }
}

/** What cancelling a ticket now would give back: GET /adventures/tickets/{id}/cancellation. */
export type TicketCancellationPreview = {
  paid: boolean
  refundCents: number
  /** Who gets it. Unknown to some servers. */
  refundTo?: RefundShare[]
  feesKeptCents: number
  /** What would become of the class, where a pack paid for the place. Unknown to some servers. */
  packClass?: AdventureTicket['packClass']
  summary: string
}
