import type { DisputeDecision, DisputeType, EvidenceStage } from '@/rules'

import type { Booking } from './booking'
import type { ConditionRecord } from './condition'

/** A photo that somebody added to a booking, with its time. */
export type EvidencePhoto = {
  id: string
  url: string
  /** "dispute" for one that came with a report or a message. */
  stage: EvidenceStage | 'dispute'
  /** The name of whoever added it. */
  by: string
  role: 'renter' | 'owner' | 'ops'
  at: string
  caption?: string
}

export type DisputeStatus = 'submitted' | 'under_review' | 'escalated_to_insurer' | 'resolved'

export type DisputeMessage = {
  id: string
  /** "system" for a line that nobody wrote. */
  role: 'renter' | 'owner' | 'ops' | 'system'
  authorId: string | null
  body: string
  photos?: EvidencePhoto[]
  createdAt: string
}

export type DisputeEvidence = Record<'reported' | EvidenceStage, EvidencePhoto[]> & {
  condition: { checkout: ConditionRecord | null; return: ConditionRecord | null }
}

/** A complaint about a booking, whose money is frozen until ZUVO decides. Amounts in cents. */
export type Dispute = {
  id: string
  status: DisputeStatus
  type: DisputeType
  /** "DSP-2027-0000012" */
  disputeRef: string
  priority: 'critical' | 'high' | 'medium' | 'low'
  slaDeadline: string
  slaBreached: boolean
  claimedAmount: number
  decision: DisputeDecision | null
  decisionNotes: string | null
  renterRefund: number
  ownerPayment: number
  /** Of what the owner was paid, the parts that the deposit and ZUVO bore. */
  depositUsed: number
  poolCost: number
  booking: Pick<
    Booking,
    | 'id'
    | 'renterId'
    | 'ownerId'
    | 'bookingRef'
    | 'totalCharged'
    | 'depositAmount'
    | 'ownerPayout'
    | 'refundedTo'
  > & { listing: { title: string } | null }
  evidence: DisputeEvidence | null
  messages: DisputeMessage[]
}
