import { addDays, busiestMoment, DAY_MS, eatDateOf, isDayPassCategory } from '@/rules'

import { admittedADay, admittedOn } from '../bookings/kinds/passes'
import type { StoredListing } from '../listings/records'
import { capacityOf, takenOf } from '../listings/taken'
import { refuse } from '../refusal'
import type { World } from '../world'

/** Nothing is sold further ahead. */
const AHEAD_DAYS = 400

/** Whoever has booked a place or bought a pass keeps it, however few the host wants from now on. */
export function refuseFewerThanSold(world: World, before: StoredListing, after: StoredListing) {
  refuseFewerPlaces(world, before, capacityOf(after))
  if (isDayPassCategory(after.category)) refuseFewerPasses(world, before, admittedADay(after))
}

function refuseFewerPlaces(world: World, before: StoredListing, places: number) {
  if (places >= capacityOf(before)) return
  const now = world.now()
  const booked = takenOf(world, before)
    .filter(({ isBlocked }) => !isBlocked)
    .map(({ start, end, spots = capacityOf(before) }) => ({
      start: new Date(start),
      end: new Date(end),
      spots,
    }))
  const busiest = busiestMoment(booked, new Date(now), new Date(now + AHEAD_DAYS * DAY_MS))
  if (busiest.at !== null && busiest.spots > places) {
    const at = new Date(busiest.at).toISOString()
    refuse(409, 'CAPACITY_BELOW_BOOKED', { booked: busiest.spots, at })
  }
}

function refuseFewerPasses(world: World, before: StoredListing, limit: number) {
  if (limit >= admittedADay(before)) return
  const today = eatDateOf(world.now())
  const [fullest] = Array.from({ length: AHEAD_DAYS }, (_, day) => addDays(today, day))
    .map((date) => ({ date, sold: admittedOn(world, before, date) }))
    .sort((a, b) => b.sold - a.sold)
  if (fullest && fullest.sold > limit) {
    const at = new Date(`${fullest.date}T00:00:00+03:00`).toISOString()
    refuse(409, 'DAY_PASSES_BELOW_SOLD', { booked: fullest.sold, at })
  }
}
