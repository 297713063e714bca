/*
 * A sandbox with the accounts of people who have used ZUVO for years, in a city full of places:
 *
 *     node scripts/run.mjs scripts/measure/fullSandbox.ts
 */
import { seededBookingId } from '../../sandbox/bookings/seed'
import { threadId } from '../../sandbox/chat/records'
import { allThreads } from '../../sandbox/chat/threads'
import { countedId, idOf } from '../../sandbox/ids'
import { diceFor } from '../../sandbox/listings/dice'
import { REGULARS, regularId, type Regular } from '../../sandbox/people/hosts'
import { personId } from '../../sandbox/people/seed'
import { createSandbox } from '../../sandbox/sandbox'
import { serveSandbox } from '../../sandbox/served'
import { addPost } from '../../sandbox/wall/posts'
import { newPost } from '../../sandbox/wall/seed'
import type { World } from '../../sandbox/world'
import { DAY_MS, groupOf, HOUR_MS, MINUTE_MS } from '../../src/rules'
import { FULL } from './full'

/**
 * The bookings and posts below hand these out in turn by index modulo the length, so each regular
 * gets about the same share.
 */
const REGULAR_IDS = (Object.keys(REGULARS) as Regular[]).map(regularId)
const KM_AROUND = 3
const KM_PER_DEGREE = 111.2

const times = <Item>(count: number, make: (index: number) => Item) =>
  Array.from({ length: count }, (_, index) => make(index))

/** Pitches, courts, pools and gyms, each some way from one that the city has anyway. */
function addPlaces({ listings }: World) {
  const dice = diceFor('a full city')
  // Taken as an array before the loop adds anything, so copies are made of the city's own places
  // and not of other copies. The loop starts at this count, which brings the active sports places
  // to FULL.places in all, the number the map's measurement waits for.
  const known = [...listings.values()].filter(
    ({ status, category }) => status === 'active' && groupOf(category) === 'sports',
  )
  // Each call rolls anew, so latitude and longitude move independently. A roll of 0.75 gives 0.5 ×
  // 3 / 111.2, about 0.0135 degrees or 1.5 km. One factor does for both directions only because
  // the city is near the equator.
  const away = () => ((2 * dice.next() - 1) * KM_AROUND) / KM_PER_DEGREE
  for (let index = known.length; index < FULL.places; index++) {
    const like = dice.pick(known)
    const id = countedId(idOf('place:full'), index)
    // The deep clone keeps nested values from being shared with the model. What follows the spread
    // replaces the model's own id, title and position.
    listings.set(id, {
      ...structuredClone(like),
      id,
      title: `${like.title} ${index}`,
      latitude: like.latitude + away(),
      longitude: like.longitude + away(),
    })
  }
}

/** What Mpaka Rovers have written to each other, half an hour apart. */
function addMessages(world: World) {
  const rovers = allThreads(world).find(
    ({ id }) => id === threadId('team_general', idOf('team:rovers')),
  )
  const [first] = rovers?.messages ?? []
  if (!rovers || !first) throw new Error('Mpaka Rovers have nothing to say')
  const senders = [personId('captain'), personId('striker'), personId('keeper')]
  const missing = FULL.messages - rovers.messages.length
  // Older messages go in front, so the thread stays in order of time. Index 0 lies furthest back,
  // and the last one, where missing - index is 1, comes 30 minutes before the message that used to
  // be first.
  rovers.messages.unshift(
    ...times(missing, (index) => ({
      id: countedId(idOf('message:full'), index),
      at: first.at - (missing - index) * 30 * MINUTE_MS,
      senderId: senders[index % senders.length] ?? null,
      content: `Who brings the ball on match day ${index + 1}? I have the bibs, and two cones.`,
      replyToId: null,
      isFlagged: false,
    })),
  )
  // The counts grow by as many messages as were put in front, so what was unread stays unread: 3
  // seen becomes 4993 if 4990 were added. Setting a key that a Map already has doesn't make the
  // loop visit it again.
  for (const [id, count] of rovers.seen) rovers.seen.set(id, count + missing)
}

/** Times at places that others have booked before, or will come to. */
function addBookings(world: World) {
  // One finished and one coming booking serve as models for all the others, so both must be there
  // before any is added.
  const [over, coming] = (['completed', 'confirmed'] as const).map((status) =>
    world.bookings.get(seededBookingId(status)),
  )
  if (!over || !coming) throw new Error('Asha has booked nothing')
  const now = world.now()
  // The start alone decides which model is copied. Of the 5000 guests, those up to index 1666
  // start before now and become finished bookings; the rest are still to come.
  const add = (id: string, renterId: string, start: number) => {
    const like = start < now ? over : coming
    // Hours after the start: it begins at 0, ends at 1, and is paid out at 4, three hours after
    // the end.
    const [startDatetime, endDatetime, paidOutAt] = [0, 1, 4].map((hours) =>
      new Date(start + hours * HOUR_MS).toISOString(),
    ) as [string, string, string]
    // A deep clone is needed because `inside` is written to below; with a shallow copy, all
    // finished bookings would share one.
    const booking = { ...structuredClone(like), id, renterId, startDatetime, endDatetime }
    // The size is read before this booking is stored, and each new id makes it grow by one, so no
    // two of the added bookings get the same reference.
    booking.bookingRef = `ZV-2026-${String(500_000 + world.bookings.size)}`
    booking.createdAt = new Date(start - 3 * DAY_MS).toISOString()
    if (like === over) {
      booking.timer = { actualStart: startDatetime, status: 'ended', overtimeMinutes: 0 }
      booking.fundsReleaseAt = booking.fundsReleasedAt = paidOutAt
      booking.inside.endedAt = Date.parse(endDatetime)
    }
    world.bookings.set(id, booking)
  }
  // Asha plays twice a week, and has for years.
  times(FULL.past, (index) =>
    add(
      countedId(idOf('past:full'), index),
      personId('renter'),
      now - (index + 1) * 3.5 * DAY_MS - 2 * HOUR_MS,
    ),
  )
  // Brian has guests from a month ago to two months ahead.
  times(FULL.guests, (index) =>
    add(
      countedId(idOf('guest:full'), index),
      REGULAR_IDS[index % REGULAR_IDS.length] ?? '',
      now + ((index + 0.5) / FULL.guests) * 90 * DAY_MS - 30 * DAY_MS,
    ),
  )
}

/** What people have written on the wall, an hour apart. */
function addPosts(world: World) {
  // Index 0 is the newest post, an hour old, and tells of game 2000; the last is 2000 hours old
  // and tells of game 1. So the numbers rise with time.
  times(FULL.posts, (index) =>
    addPost(
      world,
      newPost({
        id: countedId(idOf('post:full'), index),
        at: world.now() - (index + 1) * HOUR_MS,
        authorId: REGULAR_IDS[index % REGULAR_IDS.length] ?? '',
        content: `Played my game number ${FULL.posts - index} this season.`,
      }),
    ),
  )
}

const sandbox = createSandbox()
// These change the world in place, and run before it is served, so that even the first request
// meets a full sandbox.
for (const fill of [addPlaces, addMessages, addBookings, addPosts]) fill(sandbox.world)
void serveSandbox(sandbox).then((url) => console.log(`The full sandbox is at ${url}`))
