import type { BookedWindow } from '@/core/api/records/listing'
import { freeSpots, isServiceCategory, isSharedCategory } from '@/rules'

import { refuse } from '../refusal'
import type { World } from '../world'
import type { StoredListing } from './records'

/** Time at a place that nobody else can have any more. */
export type Taken = {
  /** That of the booking, block or event behind it. */
  id: string
  start: number
  /** Exclusive. */
  end: number
  /** Left out, all places are gone. */
  spots?: number
  /** The host keeps it free, or has let it on another site. */
  isBlocked?: boolean
  /** Why it is blocked, for those who run the place. */
  reason?: string
}

/** Says what an area has taken of a place. Each area that takes time names its own in `area.ts`. */
export type Takes = (world: World, listing: StoredListing) => Taken[]

type Wanted = { start: Date; end: Date; spots: number }

/** Chairs and staff of a service count as places do. */
export const capacityOf = ({ category, capacity }: StoredListing) =>
  isSharedCategory(category) || isServiceCategory(category) ? (capacity ?? 1) : 1

/** All that is taken of a place, whoever has it, but for what is told by its id. */
export const takenOf = (world: World, listing: StoredListing, except: readonly string[] = []) =>
  world.takes.flatMap((takes) => takes(world, listing)).filter(({ id }) => !except.includes(id))

/** The same, as everybody may know it. */
export const bookedWindows = (world: World, listing: StoredListing): BookedWindow[] =>
  takenOf(world, listing).map(({ start, end, spots }) => ({
    start: new Date(start).toISOString(),
    end: new Date(end).toISOString(),
    ...(spots === undefined ? { full: true } : { spots }),
  }))

/** How many places are free all through a time. */
export function freeOf(
  listing: StoredListing,
  taken: readonly Taken[],
  { start, end }: Pick<Wanted, 'start' | 'end'>,
): number {
  const capacity = capacityOf(listing)
  const windows = taken.map(({ spots = capacity, ...time }) => ({ ...time, spots }))
  return freeSpots(capacity, windows, start, end)
}

/** Why a time can't be had. Null when it can. */
export function whyTaken(
  world: World,
  listing: StoredListing,
  wanted: Wanted,
  except?: readonly string[],
): 'SLOT_BLOCKED' | 'SLOT_TAKEN' | null {
  const taken = takenOf(world, listing, except)
  if (freeOf(listing, taken, wanted) >= wanted.spots) return null
  const booked = taken.filter(({ isBlocked }) => !isBlocked)
  return freeOf(listing, booked, wanted) >= wanted.spots ? 'SLOT_BLOCKED' : 'SLOT_TAKEN'
}

/** Whether the host keeps all of a time free of people, however many fit in. */
export function isClosedFor(
  world: World,
  listing: StoredListing,
  { start, end }: Pick<Wanted, 'start' | 'end'>,
): boolean {
  const blocks = takenOf(world, listing).filter(({ isBlocked }) => isBlocked)
  const closedUntil = blocks
    .sort((one, other) => one.start - other.start)
    .reduce((until, block) => (block.start <= until ? Math.max(until, block.end) : until), +start)
  return closedUntil >= +end
}

/** No time is ever sold twice: whatever takes some of a place asks here first. */
export function refuseTaken(...wanted: Parameters<typeof whyTaken>) {
  const why = whyTaken(...wanted)
  if (why) refuse(409, why)
}

/** Until when a booking could go on: the start of whatever needs its place next, if anything does. */
export function freeUntil(
  world: World,
  listing: StoredListing,
  { id, end, spots }: { id: string; end: number; spots: number },
): number | null {
  const others = takenOf(world, listing, [id])
  const starts = others.map(({ start }) => Math.max(start, end)).sort((a, b) => a - b)
  const next = starts.find((start) => {
    const moment = { start: new Date(start), end: new Date(start + 1) }
    return freeOf(listing, others, moment) < spots
  })
  return next ?? null
}
