import type { Obstacle } from '../people/deletion'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { placeOf } from './families'
import { leaveFamily, removeRelative } from './relatives'

const relativesOf = ({ families }: World, { id }: Person) => families.get(id)?.relatives ?? []

export const familyObstacles = (world: World, person: Person): Obstacle[] =>
  relativesOf(world, person).some(({ kind }) => kind === 'teen')
    ? [
        {
          code: 'TEEN_PAYER',
          text: 'You pay for a teen’s account. Remove it under Family first, so that another adult can open one for them.',
        },
      ]
    : []

export function endFamily(sandbox: Sandbox, person: Person) {
  const { world } = sandbox
  for (const { id } of relativesOf(world, person)) removeRelative(sandbox, person, id)
  world.families.delete(person.id)
  if (!person.record.teen && placeOf(world, person.id)) leaveFamily(sandbox, person)
}
