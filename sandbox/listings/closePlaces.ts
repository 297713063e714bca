import { CATEGORY_LABEL } from '@/rules'

import { apartOf } from '../bookings/before/apart'
import { reword } from '../notifications/inbox'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'

const wordsIn = (text?: string | null) => text?.toLowerCase().match(/\p{L}{3,}/gu) ?? []

/**
 * The places of somebody who leaves close. Others keep what they booked there, where only a title
 * may stay that doesn't name them: "Musyoka Photography, Westlands" becomes "Photography".
 */
export function closePlaces({ world }: Sandbox, { id, record }: Person) {
  const names = new Set(wordsIn(record.full_name))
  for (const listing of world.listings.values()) {
    if (listing.ownerId !== id) continue
    listing.status = 'draft'
    if (!wordsIn(listing.title).some((word) => names.has(word))) continue
    const title = CATEGORY_LABEL[listing.category]
    reword(world, listing.title, title)
    listing.title = title
    for (const booking of [...world.bookings.values(), ...apartOf(world).values()]) {
      if (booking.listingId === listing.id && booking.listing) booking.listing.title = title
    }
  }
}
