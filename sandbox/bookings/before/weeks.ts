import { eatDateOf, type DateText } from '@/rules'

import { kept } from '../../kept'
import type { StoredListing } from '../../listings/records'
import { PEOPLE, personId } from '../../people/seed'
import type { World } from '../../world'
import type { StoredBooking } from '../records'
import { addGuests } from './guests'
import { addTeams, TEAMS_AT } from './teams'
import { firstIdAt } from './visits'

/** What has been booked and looked at before the sandbox began. */
export type PastWeeks = {
  bookings: Map<string, StoredBooking>
  /** How many people looked at a place, by the day: "{listing} 2026-12-24". */
  views: Map<string, number>
  today: DateText
  /** Of the first booking, so that no two hosts' bookings share a number. */
  firstNumber: number
}

const NUMBERS_EACH = 2000

const pastByHost = kept(() => new Map<string, PastWeeks>())

/**
 * Twelve weeks of a host's places, for all that is counted from bookings. They are over and paid
 * out, and nothing becomes of them any more, so they stay apart from the world's own. Only who can
 * sign in has them: nobody sees the others' figures.
 */
export function pastWeeksOf(world: World, hostId: string): PastWeeks {
  const known = pastByHost(world).get(hostId)
  if (known) return known
  const nth = PEOPLE.findIndex(({ role }) => personId(role) === hostId)
  const past: PastWeeks = {
    bookings: new Map(),
    views: new Map(),
    today: eatDateOf(world.now()),
    firstNumber: 40_001 + nth * NUMBERS_EACH,
  }
  pastByHost(world).set(hostId, past)
  if (nth < 0) return past
  for (const listing of world.listings.values()) {
    if (listing.ownerId !== hostId) continue
    const teams = TEAMS_AT.get(listing.id)
    if (teams) addTeams(world, past, listing, teams)
    else addGuests(world, past, listing)
  }
  return past
}

export const hostedBefore = (world: World, hostId: string): StoredBooking[] => [
  ...pastWeeksOf(world, hostId).bookings.values(),
]

/** One of those bookings. */
export function bookedBefore(world: World, id: string): StoredBooking | undefined {
  const isAt = (listing: StoredListing) => firstIdAt(listing).slice(0, -4) === id.slice(0, -4)
  const listing = [...world.listings.values()].find(isAt)
  return listing && pastWeeksOf(world, listing.ownerId).bookings.get(id)
}
