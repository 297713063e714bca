import { eatDateOf } from '@/rules'

import { may } from '../listings/rights'
import type { Person, World } from '../world'
import type { BookingKind, StoredBooking } from './records'

/** They open the door for a whole day. A visit of a pack is gone once it is used, so packs go last. */
const BY_THE_DAY: readonly BookingKind[] = ['dayPass', 'membership', 'pack']
export const isByTheDay = ({ inside }: StoredBooking) => BY_THE_DAY.includes(inside.kind)

/** Of a time that was booked, nothing is left later: it comes before all of these. */
const turnOf = ({ inside }: StoredBooking) => BY_THE_DAY.indexOf(inside.kind)

/** All by which somebody may be let in at a place, in the order in which it is used. */
export const waysIn = (world: World, person: Person, listingId: string): StoredBooking[] =>
  [...world.bookings.values()]
    .filter((booking) => booking.listingId === listingId && !booking.serviceAtHome)
    .filter((booking) => may(world, person, 'enter', booking))
    .sort((one, other) => turnOf(one) - turnOf(other))

/** Whether one of these has opened the door for all of today. */
export const cameToday = (world: World, theirs: readonly StoredBooking[]): boolean =>
  theirs.filter(isByTheDay).some(({ visits, timer }) => {
    const at = visits?.[0]?.checkedInAt ?? timer?.actualStart
    return at ? eatDateOf(new Date(at)) === eatDateOf(world.now()) : false
  })

/**
 * Why a pack gives no visit now; null when it does. Whoever is in, or was let in for the day, would pay
 * twice for it.
 */
export function whyNoVisit(world: World, { renterId, listingId }: StoredBooking): string | null {
  const holder = world.people.get(renterId)
  const theirs = holder ? waysIn(world, holder, listingId) : []
  if (cameToday(world, theirs)) return 'ALREADY_CHECKED_IN_TODAY'
  const isThere = theirs.some(
    (one) =>
      !isByTheDay(one) && one.status === 'active' && world.now() < Date.parse(one.endDatetime),
  )
  return isThere ? 'ALREADY_CHECKED_IN' : null
}
