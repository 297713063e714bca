import { managersAt } from '../listings/staff'
import { sendPush, tellApps } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { StoredEnquiry } from './records'

/** Has both sides' open apps read the enquiry again, and sends one of them or both a notification. */
export function tell(
  sandbox: Sandbox,
  enquiry: StoredEnquiry,
  whom: 'renter' | 'owner' | 'both' | null,
  title = '',
) {
  const { world } = sandbox
  const route = `/enquiry/${enquiry.id}`
  const sides = {
    renter: [enquiry.renterId],
    owner: [enquiry.ownerId, ...managersAt(world, enquiry)],
  }
  const told = whom === 'both' ? Object.values(sides).flat() : whom ? sides[whom] : []
  for (const personId of new Set([...sides.renter, ...sides.owner])) {
    const person = world.people.get(personId)
    const body = world.listings.get(enquiry.listingId)?.title
    if (person && told.includes(personId)) sendPush(sandbox, person, { title, body, route })
    else tellApps(sandbox, personId, route)
  }
}
