import type { Sandbox } from '../sandbox'
import type { Person } from '../world'

/** Ends somebody’s account. What they have booked stays, and their open apps sign out at once. */
export function closeAccount({ world, hub }: Sandbox, person: Person) {
  person.closedAt = world.now()
  hub.shutOut(person.id)
}
