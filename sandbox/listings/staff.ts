import { idOf } from '../ids'
import { kept } from '../kept'
import { personId, personWith } from '../people/seed'
import type { Person, World } from '../world'
import { listingId } from './place'

/** Somebody who runs places for their owner. */
export type Manager = {
  id: string
  ownerId: string
  /** How they were invited. */
  contact: { email?: string; phone?: string }
  /** Null until they accept. */
  personId: string | null
  /** Empty for all of the owner's places, also those to come. */
  listingIds: string[]
}

/** Somebody who admits people at one place, known by the number that they sign in with. */
export type Attendant = {
  id: string
  listingId: string
  /** "+2547…" */
  phone: string
  name: string | null
}

export const managersOf = kept((): Manager[] => {
  const { phone } = personWith('venueManager')
  return [
    {
      id: idOf('manager:venues'),
      ownerId: personId('venueHost'),
      contact: { phone },
      personId: personId('venueManager'),
      listingIds: [],
    },
  ]
})
export const attendantsOf = kept((): Attendant[] => {
  const { phone } = personWith('gatekeeper')
  return [
    {
      id: idOf('attendant:parking'),
      listingId: listingId('muthithi-parking'),
      phone,
      name: 'Moses',
    },
  ]
})

/** Those who run a place for its owner. */
export const managersAt = (
  world: World,
  { listingId, ownerId }: { listingId: string; ownerId: string },
): string[] =>
  managersOf(world).flatMap((manager) =>
    manager.personId !== null &&
    manager.ownerId === ownerId &&
    (manager.listingIds.length === 0 || manager.listingIds.includes(listingId))
      ? manager.personId
      : [],
  )

/** The places where somebody admits people. An unconfirmed number may be anybody's. */
export const gatesOf = (world: World, { phone, record }: Person): string[] =>
  record.phone_verified
    ? attendantsOf(world).flatMap((one) => (one.phone === phone ? one.listingId : []))
    : []
