import type { Context } from 'hono'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { relationTo } from './relations'

/*
 * Who finds whom on the wall, in search and among people. What they have to do with each other
 * otherwise goes on: bookings, activities and teams, with their conversations, name everybody.
 */

/** One of the two has blocked the other. Neither is told which. */
export const areApart = (world: World, one: string, other: string) =>
  relationTo(world, one, other) === 'block' || relationTo(world, other, one) === 'block'

/** Whether somebody shows up among people for another person. Nobody under 18 does. */
export const seesPerson = (world: World, viewer: Person, other: Person) =>
  !other.closedAt && !other.record.teen && !areApart(world, viewer.id, other.id)

/** Those whom a person may come upon, themselves among them. */
export const peopleSeenBy = (world: World, viewer: Person) =>
  [...world.people.values()].filter((other) => seesPerson(world, viewer, other))

/** Whoever calls. The wall, conversations and other people's profiles are for adults. */
export const adultCaller =
  (caller: Sandbox['caller']) =>
  (c: Context): Person => {
    const person = caller(c)
    if (person.record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
    return person
  }
