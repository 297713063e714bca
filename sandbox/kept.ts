import type { World } from './world'

/**
 * What an area remembers, apart from everybody else's: made when it is first asked for, and anew
 * after "Start over".
 *
 *     const disputesOf = kept(() => new Map<string, Dispute>())
 *     disputesOf(world).get(id)
 */
export const kept =
  <State>(make: (world: World) => State) =>
  (world: World): State => {
    if (!world.kept.has(make)) world.kept.set(make, make(world))
    return world.kept.get(make) as State
  }
