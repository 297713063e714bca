import type { ListingBlock, ListingSchedule } from '@/core/api/records/listing'
import { BLOCK_MAX_SPAN_DAYS, DAY_MS, type Interval, isDayPassCategory, overlap } from '@/rules'

import type { StoredBooking } from '../bookings/records'
import { keepsTime } from '../bookings/slots'
import { newId } from '../ids'
import { kept } from '../kept'
import type { StoredListing } from '../listings/records'
import { takenOf, type Takes } from '../listings/taken'
import { refuse } from '../refusal'
import type { World } from '../world'

const WEEK_MS = 7 * DAY_MS

type Block = Interval & Pick<ListingBlock, 'id' | 'reason' | 'seriesId'> & { listingId: string }

const blocksOf = kept((): Block[] => [])

/** The time that hosts keep free of renters. */
export const takenByBlocks: Takes = (world, listing) =>
  blocksOf(world)
    .filter(({ listingId }) => listingId === listing.id)
    .map(({ id, start, end, reason }) => ({
      id,
      start,
      end,
      isBlocked: true,
      reason: reason ?? undefined,
    }))

const timeOf = ({ startDatetime, endDatetime }: StoredBooking): Interval => ({
  start: Date.parse(startDatetime),
  end: Date.parse(endDatetime),
})

/** Members of a gym or pool come when they like: theirs are no times. */
const isMember = ({ isMembership, listing }: StoredBooking) =>
  isMembership && isDayPassCategory(listing?.category)

/** Who has a time at a place, or had one that is just over. */
const scheduledAt = (world: World, { id }: StoredListing) =>
  [...world.bookings.values()].filter(
    (booking) =>
      booking.listingId === id &&
      (keepsTime(world, booking) || booking.status === 'completed') &&
      !isMember(booking),
  )

const blockedAt = (world: World, listing: StoredListing) =>
  takenOf(world, listing).filter(({ isBlocked }) => isBlocked)

/** What a host's schedule shows between two moments. */
export const scheduleOf = (
  world: World,
  listing: StoredListing,
  asked: Interval,
): ListingSchedule => ({
  bookings: scheduledAt(world, listing)
    .filter((booking) => overlap(timeOf(booking), asked))
    .map((booking) => ({
      id: booking.id,
      start: booking.startDatetime,
      end: booking.endDatetime,
      status: booking.status,
      keepsTime: keepsTime(world, booking),
      ownerPayout: booking.ownerPayout,
      ref: booking.bookingRef,
      who: world.people.get(booking.renterId)?.record.full_name ?? 'ZUVO renter',
    })),
  blocks: blockedAt(world, listing)
    .filter((taken) => overlap(taken, asked))
    .map(({ id, start, end, reason = null }) => {
      const own = blocksOf(world).find((block) => block.id === id)
      return {
        id,
        reason,
        seriesId: own?.seriesId ?? null,
        fromCalendar: !own,
        start: new Date(start).toISOString(),
        end: new Date(end).toISOString(),
      }
    }),
})

/** Keeps a time free, also in so many weeks after it: all of it, or nothing. */
export function block(
  world: World,
  listing: StoredListing,
  { start, end }: Interval,
  { reason, repeatWeeks }: { reason: string | null; repeatWeeks: number },
): number {
  if (end <= start || end - start > BLOCK_MAX_SPAN_DAYS * DAY_MS) refuse(400, 'INVALID_BLOCK')
  if (end <= world.now()) refuse(409, 'BLOCK_IN_PAST')

  const seriesId = repeatWeeks > 0 ? newId() : null
  const blocks = Array.from({ length: repeatWeeks + 1 }, (_, week) => ({
    id: newId(),
    listingId: listing.id,
    reason,
    seriesId,
    start: start + week * WEEK_MS,
    end: end + week * WEEK_MS,
  }))
  const isWanted = (time: Interval) => blocks.some((one) => overlap(one, time))
  const booked = scheduledAt(world, listing)
    .filter((booking) => keepsTime(world, booking))
    .map(timeOf)
  if (booked.some(isWanted)) refuse(409, 'BLOCK_CONFLICTS_BOOKING')
  if (blockedAt(world, listing).some(isWanted)) refuse(409, 'ALREADY_BLOCKED')
  blocksOf(world).push(...blocks)
  return blocks.length
}

/** Lets renters book the time again, or that of all weeks it was blocked with. */
export function unblock(world: World, listing: StoredListing, id: string, wholeSeries: boolean) {
  const blocks = blocksOf(world)
  const unwanted = blocks.find((one) => one.id === id && one.listingId === listing.id)
  const stays = (one: Block) =>
    one !== unwanted && !(wholeSeries && one.seriesId && one.seriesId === unwanted?.seriesId)
  blocks.splice(0, blocks.length, ...blocks.filter(stays))
}
