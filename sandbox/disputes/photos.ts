import type { EvidencePhoto } from '@/core/api/records/dispute'
import { EVIDENCE_MAX_PER_BOOKING } from '@/rules'

import type { StoredBooking } from '../bookings/records'
import { newId } from '../ids'
import { kept } from '../kept'
import { may } from '../listings/rights'
import { refuse } from '../refusal'
import { uploadedPicture } from '../uploads/uploads'
import type { Person, World } from '../world'

/** By the id of their booking, the oldest first. */
const byBooking = kept(() => new Map<string, EvidencePhoto[]>())

export const photosOf = (world: World, { id }: StoredBooking): EvidencePhoto[] =>
  byBooking(world).get(id) ?? []

/** Which side somebody is on. */
export function roleIn(
  world: World,
  person: Person,
  booking: StoredBooking,
): EvidencePhoto['role'] {
  if (booking.renterId === person.id) return 'renter'
  return may(world, person, 'run', booking) ? 'owner' : 'ops'
}

type NewPhotos = { publicIds: unknown; most: number } & Pick<EvidencePhoto, 'stage' | 'caption'>

/** Adds to a booking what somebody has uploaded for it, and gives those photos. */
export function addPhotos(
  world: World,
  booking: StoredBooking,
  person: Person,
  { publicIds, most, stage, caption }: NewPhotos,
): EvidencePhoto[] {
  const ids = Array.isArray(publicIds) ? publicIds : []
  const earlier = photosOf(world, booking)
  if (ids.length > most || earlier.length + ids.length > EVIDENCE_MAX_PER_BOOKING) {
    refuse(400, 'PHOTO_LIMIT_REACHED')
  }
  const resource = `bookings/${booking.id}/photos/${person.id}`
  const added: EvidencePhoto[] = ids.map((id) => ({
    id: newId(),
    url: uploadedPicture(world, resource, id, 'PHOTO_NOT_FOR_BOOKING'),
    stage,
    by: person.record.full_name ?? '',
    role: roleIn(world, person, booking),
    at: new Date(world.now()).toISOString(),
    caption,
  }))
  byBooking(world).set(booking.id, [...earlier, ...added])
  return added
}
