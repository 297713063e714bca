import type { Booking } from '@/core/api/records/booking'

import { refuse } from '../refusal'
import { playsIn } from '../teams/teams'
import type { Person, World } from '../world'
import { listingOf } from './find'
import type { StoredListing } from './records'
import { gatesOf, managersAt } from './staff'

/** A place, or a booking there. */
type Subject = Pick<Booking, 'listingId' | 'ownerId'> &
  Partial<Pick<Booking, 'renterId' | 'teamId' | 'status'>> & { inside?: { isSettled?: boolean } }

/** What somebody can be to it. */
const PARTS = {
  owner: (_: World, { id }: Person, { ownerId }: Subject) => ownerId === id,
  manager: (world: World, { id }: Person, subject: Subject) =>
    managersAt(world, subject).includes(id),
  attendant: (world: World, person: Person, { listingId }: Subject) =>
    gatesOf(world, person).includes(listingId),
  renter: (_: World, { id }: Person, { renterId }: Subject) => renterId === id,
  teammate: (world: World, person: Person, { teamId }: Subject) =>
    Boolean(teamId) && playsIn(world, person, teamId ?? ''),
  /** ZUVO's own people, where they have something to decide, or have decided. */
  staff: (_: World, { record }: Person, { status, inside }: Subject) =>
    record.is_admin === true && (status === 'disputed' || inside?.isSettled === true),
}

/** Who may do what. */
const RIGHTS = {
  /** Earnings, offers, promotions, and who else works there. */
  own: ['owner'],
  /** Hours, prices, photos, blocks and quotes, and the host's part in a booking. */
  run: ['owner', 'manager'],
  /** Scan codes at the gate, and see who is expected. */
  admit: ['owner', 'manager', 'attendant'],
  /** Open a booking. */
  read: ['renter', 'owner', 'manager', 'staff'],
  /** End a booking, call it off, review it: what both sides do. */
  act: ['renter', 'owner', 'manager'],
  /** Pay for a booking, extend it, show its code. */
  use: ['renter'],
  /** Scan the code at the door. */
  enter: ['renter', 'teammate'],
} as const satisfies Record<string, readonly (keyof typeof PARTS)[]>
export type Right = keyof typeof RIGHTS

export const may = (world: World, person: Person, right: Right, subject: Subject): boolean =>
  RIGHTS[right].some((part) => PARTS[part](world, person, subject))

/** What those are told who lack a right. */
export const REFUSAL: Record<Right, string> = {
  own: 'OWNER_ONLY',
  run: 'OWNER_ONLY',
  admit: 'NOT_YOUR_LISTING',
  read: 'FORBIDDEN',
  act: 'FORBIDDEN',
  use: 'FORBIDDEN',
  enter: 'FORBIDDEN',
}

export const mayAt = (
  world: World,
  person: Person,
  right: Right,
  { id: listingId, ownerId }: Pick<StoredListing, 'id' | 'ownerId'>,
): boolean => may(world, person, right, { listingId, ownerId })

/** The place, for somebody who has this right there. */
export function listingFor(world: World, person: Person, id: string, right: Right): StoredListing {
  const listing = listingOf(world, id)
  return mayAt(world, person, right, listing) ? listing : refuse(403, REFUSAL[right])
}
