import type { ListingCheckIn } from '@/core/api/records/booking'
import { eatDateOf, LISTING_QR_MAX_DISTANCE_M } from '@/rules'

import { placeBehind } from '../listings/doorCode'
import { may } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { letIn, obstacle, refuseFarAway, visitOf, type Fix } from './checkIn'
import type { BookingKind, StoredBooking } from './records'

type Try = { booking: StoredBooking; problem: string | null }

const OF_NOW = ['ALREADY_CHECKED_IN', 'ALREADY_CHECKED_IN_TODAY', 'PACK_USED_UP']

/** What is wrong with a booking at another time isn't what the person has come for. */
const isWorthTelling = (world: World, { booking, problem }: Try) =>
  OF_NOW.includes(problem ?? '') ||
  // A member's place is shut.
  (problem === 'CHECKIN_NOT_OPEN' && Date.parse(booking.startDatetime) <= world.now())

/** Whoever scans the code at the door lets themselves in. */
export function checkInAtDoor(
  sandbox: Sandbox,
  person: Person,
  text: string,
  fix?: Fix,
): ListingCheckIn {
  const { world } = sandbox
  const listing = placeBehind(world, text)
  const { latitude: lat, longitude: lng } = listing
  refuseFarAway({ lat, lng }, fix ?? refuse(400, 'LOCATION_REQUIRED'), LISTING_QR_MAX_DISTANCE_M)

  const theirs = [...world.bookings.values()]
    .filter(({ listingId, serviceAtHome }) => listingId === listing.id && !serviceAtHome)
    .filter((booking) => may(world, person, 'enter', booking))
    .sort((one, other) => turnOf(one) - turnOf(other))
  const tries = theirs.map((booking) => ({
    booking,
    problem: obstacleFor(world, booking, person) ?? isInAlready(world, booking, theirs),
  }))
  const open = tries.find(({ problem }) => problem === null)
  if (!open) {
    const told = tries.find((one) => isWorthTelling(world, one))
    return refuse(409, told?.problem ?? 'NO_BOOKING_NOW')
  }
  letIn(sandbox, open.booking, person.id)
  return resultFor(world, open.booking, person)
}

/** They open the door for a whole day. A visit of a pack is gone once it is used, so packs go last. */
const BY_THE_DAY: readonly BookingKind[] = ['dayPass', 'membership', 'pack']
const isByTheDay = ({ inside }: StoredBooking) => BY_THE_DAY.includes(inside.kind)

/** Of a time that was booked, nothing is left later: it comes before all of these. */
const turnOf = ({ inside }: StoredBooking) => BY_THE_DAY.indexOf(inside.kind)

/** Whoever scans again, or comes back later that day, uses up nothing more. */
function isInAlready(world: World, booking: StoredBooking, theirs: readonly StoredBooking[]) {
  if (!isByTheDay(booking)) return null
  const now = world.now()
  const cameToday = ({ visits, timer }: StoredBooking) => {
    const at = visits?.[0]?.checkedInAt ?? timer?.actualStart
    return at ? eatDateOf(new Date(at)) === eatDateOf(now) : false
  }
  if (theirs.some((one) => isByTheDay(one) && cameToday(one))) return 'ALREADY_CHECKED_IN_TODAY'
  const isThere = theirs.some(
    (one) => !isByTheDay(one) && one.status === 'active' && now < Date.parse(one.endDatetime),
  )
  return booking.packVisits && isThere ? 'ALREADY_CHECKED_IN' : null
}

/** A team's players come one after the other, while their time runs. */
function obstacleFor(world: World, booking: StoredBooking, { id }: Person): string | null {
  const { teamId, status, endDatetime, inside } = booking
  const isRunning = status === 'active' && world.now() < Date.parse(endDatetime)
  if (!teamId || !isRunning) return obstacle(world, booking)
  return inside.arrivals[id] ? 'ALREADY_CHECKED_IN' : null
}

function resultFor(world: World, booking: StoredBooking, { id }: Person): ListingCheckIn {
  const { renterId, teamId, inside } = booking
  return {
    booking_id: booking.id,
    access: renterId === id ? 'renter' : 'team_member',
    team: teamWith(world, teamId ?? '')?.name ?? null,
    listing: booking.listing?.title ?? '',
    booked_by: world.people.get(renterId)?.record.full_name ?? null,
    checked_in_count: Object.keys(inside.arrivals).length,
    visit: visitOf(booking),
  }
}
