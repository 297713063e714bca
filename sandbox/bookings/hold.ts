import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import type { Deal } from './kinds/kind'
import { COURSES } from './kinds/kinds'
import { refuseUnready } from './mayBook'
import { newBooking } from './newBooking'
import { tellBothSides } from './news'
import { ownOpenHolds, replacedHolds } from './ownHolds'
import type { StoredBooking } from './records'
import { releaseUnpaid } from './release'

/**
 * Keeps what the deal is about until it is paid. `asked` is how the app asked for it: the same once
 * more is the same booking, unless its price has changed before anybody began to pay.
 */
export function holdBooking(
  sandbox: Sandbox,
  renter: Person,
  deal: Deal,
  asked?: string,
): StoredBooking {
  const { world } = sandbox
  const { kind } = deal.inside
  refuseUnready(world, renter, deal)
  const same = ownOpenHolds(world, renter, deal.listing).find(
    ({ inside, paymentStarted, totalCharged }) =>
      inside.kind === kind &&
      inside.asked === asked &&
      (paymentStarted || totalCharged === deal.record.totalCharged),
  )
  if (same) {
    // It may have been given longer, for sponsors.
    const heldUntil = Math.max(
      world.now() + COURSES[kind].holdMs,
      Date.parse(same.holdExpiresAt ?? ''),
    )
    same.holdExpiresAt = new Date(heldUntil).toISOString()
    return same
  }
  releaseReplaced(sandbox, renter, { ...deal, challengeId: deal.inside.challengeId })
  if (world.controls.someoneIsFaster) letSomeoneElseBook(sandbox, renter, deal)
  return addBooking(sandbox, renter, deal, asked)
}

function letSomeoneElseBook(sandbox: Sandbox, renter: Person, deal: Deal): never {
  const { world } = sandbox
  world.controls.someoneIsFaster = false
  const faster = [...world.people.values()].find(
    ({ id }) => id !== renter.id && id !== deal.listing.ownerId,
  )
  const spots = deal.listing.capacity ?? 1
  if (faster) {
    addBooking(sandbox, faster, { ...deal, record: { ...deal.record, spots } }).status = 'confirmed'
  }
  return refuse(409, 'SLOT_TAKEN')
}

export function addBooking(
  sandbox: Sandbox,
  renter: Person,
  deal: Deal,
  asked?: string,
): StoredBooking {
  const booking = newBooking(sandbox.world, renter, deal, { asked })
  sandbox.world.bookings.set(booking.id, booking)
  tellBothSides(sandbox, booking)
  return booking
}

/** Lets go of what another booking of the same person takes the place of. */
export function releaseReplaced(
  sandbox: Sandbox,
  renter: Person,
  time: Parameters<typeof replacedHolds>[2],
) {
  for (const booking of replacedHolds(sandbox.world, renter, time)) {
    releaseUnpaid(sandbox, booking, 'payment_failed')
  }
}
