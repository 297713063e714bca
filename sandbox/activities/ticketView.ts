import type { AdventureTicket } from '@/core/api/records/ticket'

import { iso, isoOrNull } from '../http'
import { paidIn } from '../payments/records'
import { refundedShares } from '../payments/refund'
import type { World } from '../world'
import { canReview, reviewOf } from './changes'
import { isOnPack, takesClass } from './passes'
import type { StoredTicket } from './records'
import { activityWith, dateWith, goesWith } from './seats'
import { refundTerms } from './terms'

function packClassOf(world: World, ticket: StoredTicket): AdventureTicket['packClass'] {
  if (!isOnPack(world, ticket)) return undefined
  return takesClass(world, ticket) ? 'used' : 'given_back'
}

/** A ticket as its holder sees it. */
export function ticketOf(world: World, ticket: StoredTicket): AdventureTicket {
  const activity = activityWith(world, ticket.activityId)
  const date = dateWith(world, ticket.dateId)
  const { id, kind, type, title, latitude, longitude, meetingPoint, attendance, bring } = activity
  const review = reviewOf(activity, ticket)
  const isGoing = ticket.status === 'confirmed'
  return {
    id: ticket.id,
    status: ticket.status,
    qr: isGoing && date.status === 'scheduled' ? ticket.code : null,
    ticketRef: ticket.ref,
    spots: ticket.spots,
    tierName: activity.tiers.find((tier) => tier.id === ticket.tierId)?.name ?? null,
    withPass: ticket.passId !== null,
    packClass: packClassOf(world, ticket),
    checkedInAt: isoOrNull(ticket.checkedInAt),
    holdExpiresAt: isoOrNull(ticket.holdExpiresAt),
    waitsForApproval: ticket.waitsForAnswer,
    paidAt: isoOrNull(ticket.paidAt),
    baseCents: ticket.totalCents,
    platformFeeCents: 0,
    totalCents: ticket.totalCents,
    walletCents: paidIn(ticket.payments, 'wallet'),
    refundCents: ticket.refundCents,
    refundedTo: refundedShares(world, ticket.payments, ticket.personId),
    canReview: canReview(world, activity, ticket),
    review: review ? { rating: review.rating, comment: review.comment } : null,
    cancellationSummary: refundTerms(activity),
    emergencyName: ticket.emergencyName,
    emergencyPhone: ticket.emergencyPhone,
    inChat: goesWith(ticket, date),
    upcoming: date.status === 'scheduled' && date.endAt > world.now(),
    adventure: {
      id,
      kind,
      type,
      title,
      latitude,
      longitude,
      meetingPoint,
      attendance,
      bring,
      onlineUrl: isGoing ? activity.onlineUrl : null,
    },
    session: {
      sessionId: date.id,
      sessionStatus: date.status,
      startAt: iso(date.startAt),
      endAt: iso(date.endAt),
      cancelReason: date.cancelReason,
    },
  }
}
