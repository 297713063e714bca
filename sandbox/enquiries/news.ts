import { managersAt } from '../listings/staff'
import { sendPush, tellApps } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { StoredEnquiry } from './records'

/** Has both sides' open apps read the enquiry again, and sends one of them a notification. */
export function tell(
  sandbox: Sandbox,
  enquiry: StoredEnquiry,
  whom: 'renter' | 'owner' | null,
  title = '',
) {
  const { world } = sandbox
  const route = `/enquiry/${enquiry.id}`
  const sides = {
    renter: [enquiry.renterId],
    owner: [enquiry.ownerId, ...managersAt(world, enquiry)],
  }
  for (const personId of new Set([...sides.renter, ...sides.owner])) {
    tellApps(sandbox, personId, route)
  }
  for (const personId of whom ? sides[whom] : []) {
    const person = world.people.get(personId)
    const body = world.listings.get(enquiry.listingId)?.title
    if (person) sendPush(sandbox, person, { title, body, route })
  }
}
