import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS } from '@/rules'

import { billOf } from '../bookings/bill'
import { addBooking } from '../bookings/hold'
import { priceBooking } from '../bookings/kinds/hours'
import { KINDS } from '../bookings/kinds/kinds'
import { addSeed } from '../bookings/seedBooking'
import { idOf } from '../ids'
import { kept } from '../kept'
import { noteSpending } from '../payments/ledger'
import { personId, type Role } from '../people/seed'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { payWithFamily } from './pay'

const COURT = 'Chui Padel'

const courtIn = (world: World) => {
  const court = [...world.listings.values()].find(({ title }) => title === COURT)
  if (!court) throw new Error(`${COURT} is gone`)
  return court
}

const at = (world: World, days: number, hour: number) =>
  eatDateAt(eatDateOf(world.now() + days * DAY_MS), hour * 60)

/** Zawadi has played every week, and Ruth now and then. */
const PLAYED: readonly (readonly [Role, daysAgo: number])[] = [
  ...[58, 51, 44, 37, 30, 23, 16, 9, 2].map((daysAgo) => ['teen', daysAgo] as const),
  ...[40, 12].map((daysAgo) => ['attendant', daysAgo] as const),
]

/** What Wanjiku’s card has paid for the two. */
export function seedFamilySpending(world: World) {
  const listing = courtIn(world)
  for (const [role, daysAgo] of PLAYED) {
    const renter = world.people.get(personId(role))
    if (!renter) throw new Error('a seeded booking needs its renter')
    const start = at(world, -daysAgo, 16)
    const time = { listing, start: new Date(start), end: new Date(start + HOUR_MS), spots: 1 }
    const id = idOf(`padel:${role}:${daysAgo}`)
    const createdAt = start - DAY_MS
    const deal = priceBooking(world, renter, time)
    const fundsReleasedAt = new Date(start + 3 * HOUR_MS).toISOString()
    addSeed(world, { id, renter, deal, createdAt, status: 'completed', more: { fundsReleasedAt } })

    const booking = world.bookings.get(id)
    const payment = booking?.inside.payments[0]
    if (!booking || !payment) continue
    Object.assign(payment, {
      by: 'family',
      payerId: personId('parent'),
      reference: 'Wanjiku Njeri',
    })
    noteSpending(world, {
      buyerId: renter.id,
      bought: { category: listing.category },
      payment,
      item: {
        type: 'booking',
        id,
        title: listing.title,
        startsAt: start,
        status: () => booking.status,
      },
    })
  }
}

const requestIn = kept(() => ({ isThere: false }))

/** From the start, Zawadi asks for more than she may spend at once. */
export function seedFamilyRequest(sandbox: Sandbox) {
  const { world } = sandbox
  const request = requestIn(world)
  const zawadi = world.people.get(personId('teen'))
  if (request.isThere || !zawadi) return
  request.isThere = true
  const start = at(world, 3, 15)
  const deal = KINDS.hours.deal(world, zawadi, {
    listing_id: courtIn(world).id,
    start: new Date(start).toISOString(),
    end: new Date(start + 3 * HOUR_MS).toISOString(),
  })
  const messages = world.sent.length
  payWithFamily(sandbox, billOf(sandbox, addBooking(sandbox, zawadi, deal)), zawadi)
  // Long read.
  world.sent.length = messages
}
