import {
  DISPUTE_TEXT_MIN,
  DISPUTE_TYPES,
  EVIDENCE_MAX_PER_BATCH,
  isAircraftCategory,
} from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import { reportableUntil } from '../bookings/release'
import { choiceIn, countIn, textIn, type Body } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { addDispute, disputeAbout } from './disputes'
import { addPhotos, roleIn } from './photos'

/** Freezes a booking's money over what one side reports. */
export function report(sandbox: Sandbox, booking: StoredBooking, person: Person, body: Body) {
  const { world } = sandbox
  const role = roleIn(world, person, booking)
  const type = choiceIn(body, 'type', DISPUTE_TYPES)
  const description = textIn(body, 'description').trim()
  if (description.length < DISPUTE_TEXT_MIN)
    refuse(400, 'VALIDATION_FAILED', { field: 'description' })
  const claimedAmount = countIn(body, 'claimed_cents', [0, Number.MAX_SAFE_INTEGER])

  if (disputeAbout(world, booking)) refuse(409, 'ALREADY_DISPUTED')
  const { status, fundsReleasedAt, listing } = booking
  const until = Date.parse(reportableUntil(world, booking, person) ?? '')
  const isOpen = status === 'completed' && !fundsReleasedAt && world.now() < until
  if (!isOpen) refuse(409, 'DISPUTE_WINDOW_CLOSED')
  if (type === 'owner_no_show' && role !== 'renter') {
    refuse(403, 'ONLY_RENTER_REPORTS_OWNER_NO_SHOW')
  }
  if (type === 'damage' && listing && isAircraftCategory(listing.category)) {
    refuse(409, 'AIRCRAFT_DAMAGE_NOT_COVERED')
  }

  const reported = addPhotos(world, booking, person, {
    publicIds: body.photo_public_ids,
    most: EVIDENCE_MAX_PER_BATCH,
    stage: 'dispute',
  })
  const createdAt = world.now()
  const dispute = addDispute(world, booking, {
    type,
    claimedAmount,
    createdAt,
    reported,
    messages: [
      {
        id: newId(),
        role,
        authorId: person.id,
        body: description,
        createdAt: new Date(createdAt).toISOString(),
      },
    ],
  })
  booking.status = 'disputed'
  tellBothSides(sandbox, booking)
  notify(sandbox, role === 'renter' ? booking.ownerId : booking.renterId, booking, {
    title: 'An issue was reported',
    route: `/dispute/${dispute.id}`,
  })
  return dispute
}
