import { attendantsOf, gatesOf, managersOf } from '../listings/staff'
import { sendNotice, tellApps } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { dismiss, isFor } from './teamRoutes'

/** Who leaves runs no places any more, nor does anybody run theirs. Who counted on them hears of it. */
export function leavePlaces(sandbox: Sandbox, person: Person) {
  const { world } = sandbox
  for (const manager of [...managersOf(world)]) {
    const { ownerId, personId } = manager
    if (ownerId === person.id) {
      dismiss(world, manager)
      if (personId) tellApps(sandbox, personId, '/team')
    } else if (isFor(manager, person)) {
      dismiss(world, manager)
      const who = personId === null ? 'Somebody you asked to be a manager' : 'One of your managers'
      const body = 'You can add somebody else.'
      sendNotice(sandbox, ownerId, { title: `${who} has left ZUVO`, body, route: '/owner/team' })
    }
  }

  const attendants = attendantsOf(world)
  for (const listingId of gatesOf(world, person)) {
    const listing = world.listings.get(listingId)
    const title = 'A gate attendant has left ZUVO'
    const route = `/owner/attendants/${listingId}`
    if (listing) sendNotice(sandbox, listing.ownerId, { title, body: listing.title, route })
  }
  const isTheirs = ({ listingId, phone }: (typeof attendants)[number]) =>
    (phone === person.phone && person.record.phone_verified) ||
    world.listings.get(listingId)?.ownerId === person.id
  attendants.splice(0, attendants.length, ...attendants.filter((one) => !isTheirs(one)))
}
