import type { Dispute, DisputeMessage, EvidencePhoto } from '@/core/api/records/dispute'
import {
  DISPUTE_SLA_HOURS,
  disputePriority,
  disputeRef,
  eatDateOf,
  HOUR_MS,
  type DisputeType,
} from '@/rules'

import type { StoredBooking } from '../bookings/records'
import { seededBookingId } from '../bookings/seed'
import { conditionOf } from '../condition/records'
import { idOf, newId } from '../ids'
import { kept } from '../kept'
import { refundedShares } from '../payments/refund'
import { refuse } from '../refusal'
import type { World } from '../world'
import { photosOf } from './photos'

/** A dispute as the server keeps it. The rest of its record is read from its booking. */
export type StoredDispute = Omit<
  Dispute,
  'booking' | 'evidence' | 'priority' | 'slaBreached' | 'slaDeadline'
> & { bookingId: string; createdAt: number; reported: EvidencePhoto[] }

type Report = {
  id?: string
  type: DisputeType
  claimedAmount: number
  createdAt: number
  messages: DisputeMessage[]
  reported?: EvidencePhoto[]
}

/** By their ids, the oldest first. */
export const disputesOf = kept((world) => {
  const disputes = new Map<string, StoredDispute>()
  const booking = world.bookings.get(seededBookingId('disputed'))
  if (booking) seedDispute(disputes, booking)
  return disputes
})

function seedDispute(disputes: Map<string, StoredDispute>, booking: StoredBooking) {
  const createdAt = (booking.inside.endedAt ?? 0) + HOUR_MS / 2
  const line = (role: 'renter' | 'owner', minutesLater: number, body: string) => ({
    id: idOf(`dispute-message:${minutesLater}`),
    role,
    authorId: role === 'renter' ? booking.renterId : booking.ownerId,
    body,
    createdAt: new Date(createdAt + minutesLater * 60_000).toISOString(),
  })
  open(disputes, booking, {
    id: idOf('dispute:floodlights'),
    type: 'not_as_described',
    claimedAmount: Math.round(booking.baseAmount / 2),
    createdAt,
    messages: [
      line('renter', 0, 'Two of the four floodlights were out, so half of the pitch was dark.'),
      line('owner', 40, 'They went out that same evening. An electrician came the next morning.'),
    ],
  })
}

function open(disputes: Map<string, StoredDispute>, { id: bookingId }: StoredBooking, of: Report) {
  const year = Number(eatDateOf(of.createdAt).slice(0, 4))
  const dispute: StoredDispute = {
    id: newId(),
    bookingId,
    status: 'submitted',
    disputeRef: disputeRef(year, disputes.size + 1),
    decision: null,
    decisionNotes: null,
    renterRefund: 0,
    ownerPayment: 0,
    depositUsed: 0,
    poolCost: 0,
    reported: [],
    ...of,
  }
  disputes.set(dispute.id, dispute)
  return dispute
}

export const addDispute = (world: World, booking: StoredBooking, report: Report) =>
  open(disputesOf(world), booking, report)

/** Until then, ZUVO has decided. */
export const decidedBy = ({ createdAt }: StoredDispute) => createdAt + DISPUTE_SLA_HOURS * HOUR_MS

export const disputeAbout = (world: World, { id }: StoredBooking) =>
  [...disputesOf(world).values()].find(({ bookingId }) => bookingId === id)

export const bookingOf = (world: World, { bookingId }: StoredDispute): StoredBooking =>
  world.bookings.get(bookingId) ?? refuse(404, 'BOOKING_NOT_FOUND')

export function forApp(world: World, dispute: StoredDispute): Dispute {
  const { createdAt: _at, bookingId: _, reported, ...record } = dispute
  const booking = bookingOf(world, dispute)
  const { id, renterId, ownerId, bookingRef, totalCharged, depositAmount, ownerPayout } = booking
  const deadline = decidedBy(dispute)
  const ofStage = (stage: EvidencePhoto['stage']) =>
    photosOf(world, booking).filter((photo) => photo.stage === stage)
  return {
    ...record,
    priority: disputePriority(dispute.type, dispute.claimedAmount),
    slaDeadline: new Date(deadline).toISOString(),
    slaBreached: dispute.status !== 'resolved' && world.now() > deadline,
    booking: {
      id,
      renterId,
      ownerId,
      bookingRef,
      totalCharged,
      depositAmount,
      ownerPayout,
      listing: booking.listing && { title: booking.listing.title },
      refundedTo: refundedShares(world, booking.inside.payments, renterId),
    },
    evidence: {
      reported,
      handover: ofStage('handover'),
      during: ofStage('during'),
      return: ofStage('return'),
      condition: conditionOf(world, booking),
    },
  }
}
