import { isReachedBy } from '../people/contacts'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { Family, Relative } from './records'

/* Who pays for whom. */

export type Place = { family: Family; relative: Relative }

const placesIn = (world: World): Place[] =>
  [...world.families.values()].flatMap((family) =>
    family.relatives.map((relative) => ({ family, relative })),
  )

/** The family that pays for somebody. */
export const placeOf = (world: World, personId: string): Place | undefined =>
  placesIn(world).find(({ relative }) => relative.personId === personId)

/** Those who would like to pay for somebody, at a number that is confirmed to be theirs. */
export const invitationsTo = (world: World, person: Person): Place[] =>
  person.record.teen
    ? []
    : placesIn(world).filter(
        ({ relative: { status, phone } }) => status === 'invited' && isReachedBy({ phone }, person),
      )

export const payerOf = (world: World, { payerId }: Family): Person =>
  world.people.get(payerId) ?? refuse(404, 'FAMILY_NONE')

export const payerName = (world: World, family: Family) =>
  payerOf(world, family).record.full_name ?? 'Your family'

/** Those whom somebody pays for: nobody at first. */
export function familyOf({ families }: World, { id, record }: Person): Family {
  if (record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
  const family = families.get(id) ?? { payerId: id, card: null, relatives: [] }
  families.set(id, family)
  return family
}

export const paysForOthers = ({ families }: World, { id }: Person) =>
  (families.get(id)?.relatives.length ?? 0) > 0
