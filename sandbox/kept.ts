import type { World } from './world'

/**
 * What an area remembers, apart from everybody else's: made when it is first asked for, and anew
 * after "Start over".
 *
 *     const disputesOf = kept(() => new Map<string, Dispute>())
 *     disputesOf(world).get(id)
 */
export function kept<State>(make: (world: World) => State) {
  const read = (world: World): State => {
    if (!world.kept.has(make)) world.kept.set(make, make(world))
    return world.kept.get(make) as State
  }
  /** Undefined while nobody has asked: what is due can wait until then. */
  read.ifMade = (world: World) => world.kept.get(make) as State | undefined
  /** Begins with something else than what is made. */
  read.begin = (world: World, state: State) => void world.kept.set(make, state)
  return read
}
