import type { ListingCheckIn } from '@/core/api/records/booking'
import { LISTING_QR_MAX_DISTANCE_M } from '@/rules'

import { placeBehind } from '../listings/doorCode'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { letIn, obstacle, refuseFarAway, visitOf, type Fix } from './checkIn'
import type { StoredBooking } from './records'
import { cameToday, isByTheDay, waysIn } from './waysIn'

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

  const theirs = waysIn(world, person, listing.id)
  // Whoever scans again, or comes back later that day, uses up nothing more.
  const again = cameToday(world, theirs) ? 'ALREADY_CHECKED_IN_TODAY' : null
  const tries = theirs.map((booking) => ({
    booking,
    problem: obstacleFor(world, booking, person) ?? (isByTheDay(booking) ? again : null),
  }))
  const open = tries.find(({ problem }) => problem === null)
  if (!open) {
    const told = tries.find((one) => isWorthTelling(world, one))
    return refuse(409, told?.problem ?? 'NO_BOOKING_NOW')
  }
  letIn(sandbox, open.booking, person.id)
  return resultFor(world, open.booking, person)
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
