import { addDays, eatDateAt, eatSlot, HOUR_MS } from '@/rules'

import { diceFor } from '../../listings/dice'
import { listingId } from '../../listings/place'
import type { StoredListing } from '../../listings/records'
import { STANDING_BOOKINGS } from '../../listings/seed'
import type { World } from '../../world'
import { DAYS, someRegular, visitsAt } from './visits'
import type { PastWeeks } from './weeks'

/** How many teams have their hours at a place every week. */
export const TEAMS_AT = new Map(
  Object.entries({
    'mpaka-five': 9,
    'school-lane-seven': 6,
    'rhapta-turf': 7,
    'kindaruma-five': 5,
    'kirichwa-tennis': 6,
    'wood-avenue-basketball': 4,
    'lenana-badminton': 3,
  }).map(([key, teams]) => [listingId(key), teams]),
)

/** When teams like to play: from so many hours after midnight, two hours long. */
const AFTER_WORK = [16, 17, 18, 20, 21]
const AT_WEEKENDS = [8, 10, 12, 15, 17]

/** Brian's pitches and courts: full of those who come every week. */
export function addTeams(world: World, past: PastWeeks, listing: StoredListing, teams: number) {
  const dice = diceFor(`past weeks at ${listing.id}`)
  const add = visitsAt(world, past, listing)
  const someone = () => someRegular(dice)
  const capacity = listing.capacity ?? 1
  const places = () => dice.between(Math.ceil(capacity / 2), capacity)

  const everyWeek = Array.from({ length: teams }, (_, nth) => {
    const dow = (nth * 3 + dice.between(0, 1)) % 7
    const from = dice.pick(dow > 4 ? AT_WEEKENDS : AFTER_WORK)
    return { dow, from, to: from + 2, renterId: someone(), spots: places() }
  })
  const everyDay = STANDING_BOOKINGS.filter(
    (one) => one.listingId === listing.id && one.day === 0,
  ).map((one) => ({ ...one, from: one.from / 60, to: one.to / 60 }))

  for (let day = -DAYS; day <= 0; day++) {
    const date = addDays(past.today, day)
    const midnight = eatDateAt(date, 0)
    const { dow } = eatSlot(midnight)
    const hour = dice.between(7, 15)
    const visits = [
      ...everyDay,
      ...everyWeek.filter((team) => team.dow === dow),
      ...(dice.chance(0.3) ? [{ from: hour, to: hour + 1, renterId: someone(), spots: 1 }] : []),
    ]
    let booked = 0
    for (const { from, to, ...visit } of visits) {
      const time = { ...visit, start: midnight + from * HOUR_MS, end: midnight + to * HOUR_MS }
      if (dice.chance(0.92) && add(time)) booked += 1
    }
    if (day < 0) past.views.set(`${listing.id} ${date}`, booked * 3 + dice.between(2, 9))
  }
}
