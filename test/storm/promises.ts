import { formatKes } from '@/rules'
import type { StoredBooking } from '@sandbox/bookings/records'
import type { World } from '@sandbox/world'

import { overpaid, unexplained } from './books'
import { SPONSOR } from './payers'
import { look } from './phone'
import { PAID, type Road } from './roads/road'
import type { Scene } from './scene'
import { isDone, screenAt } from './walker'

type Claim = {
  says: RegExp
  isTrue: (booking: StoredBooking, world: World) => boolean
  /** True from the start, whatever the phone has heard; others once the dust has settled. */
  always?: true
}

/** Sponsors have no account. */
const asked = (world: World, { id }: StoredBooking) =>
  [...world.attempts.values()].filter(({ forId, payerId }) => forId === id && payerId)

/** What a screen may say of the booking that it shows, and when that is so. */
const CLAIMS: readonly Claim[] = [
  {
    says: /^✅ Booking confirmed!$|^CONFIRMED$|^Show this at the gate$/,
    isTrue: ({ status }) => PAID.includes(status),
  },
  { says: /^PENDING PAYMENT$/, isTrue: ({ status }) => status === 'pending_payment' },
  { says: /^CANCELLED$/, isTrue: ({ status }) => status.startsWith('cancelled') },
  { says: /^Slot released$/, isTrue: ({ status }) => !PAID.includes(status) },
  {
    says: /You have not been charged\.$/,
    always: true,
    isTrue: (booking, world) =>
      asked(world, booking).every(({ status }) => status === 'failed') &&
      !world.walletMoves.some(
        ({ type, notes }) => type === 'booking_payment' && notes === booking.bookingRef,
      ),
  },
  {
    says: /You haven’t been charged\.$/,
    isTrue: (booking, world) =>
      asked(world, booking).at(-1)?.status !== 'succeeded' &&
      !booking.inside.payments.some(({ by }) => by === 'wallet'),
  },
  {
    says: /^KES [\d,]+ from your ZUVO wallet ✓$/,
    isTrue: ({ inside }) => inside.payments.some(({ by }) => by === 'wallet'),
  },
  { says: /^● SESSION EXTENDED$/, isTrue: ({ timer }) => timer?.status === 'extended' },
]

/** Somebody has yet to answer, which screens wait for. */
const isSomebodyAsked = ({ prompts, cardPages, requests }: World) =>
  [...prompts, ...cardPages.values()].some(({ status }) => status === 'open') ||
  [...requests.values()].some(({ status }) => status === 'waiting')

/** What the screen says of its booking, and isn't so. */
export function falseClaim({ world, address }: Scene, { isSettled }: { isSettled: boolean }) {
  const { texts } = look()
  const booking = world.bookings.get(/^\/(?:booking|pay)\/([\w-]+)/.exec(address())?.[1] ?? '')
  if (!booking) return null
  for (const { says, isTrue, always } of CLAIMS) {
    const said = (isSettled || always) && texts.find((text) => says.test(text))
    if (said && !isTrue(booking, world)) {
      return `the screen says “${said}”, but the booking is ${booking.status}`
    }
  }
  return null
}

/** What companies have paid and got back, each in all: a price can be for several bookings. */
const companiesMoved = ({ companies }: World, since: number) =>
  [...companies.values()]
    .flatMap(({ transactions }) => {
      const cents = transactions
        .filter(({ at }) => Date.parse(at) > since)
        .map(({ amountCents }) => amountCents)
      const sumOf = (some: number[]) => some.reduce((sum, one) => sum + one, 0)
      return [-sumOf(cents.filter((one) => one < 0)), sumOf(cents.filter((one) => one > 0))]
    })
    .filter((cents) => cents > 0)

type Known = {
  /** `unexplained` as it was at the start. */
  before: number
  /** All that stood on the screen on the way. */
  shown: ReadonlySet<string>
}

/** The first promise that doesn't hold, once the dust has settled. */
export function brokenPromise(road: Road, scene: Scene, { before, shown }: Known): string | null {
  const { world, person, address, startedAt } = scene
  const had = road.had(world, person)
  if (had > 1) return `has ${road.name} ${had} times`
  const lost = unexplained(world) - before
  if (lost !== 0) return `KES ${lost / 100} can’t be explained`
  for (const booking of world.bookings.values()) {
    const cents = overpaid(booking)
    if (cents > 0) return `KES ${cents / 100} too much were paid for ${booking.bookingRef}`
  }

  const refunds = world.walletMoves.filter(
    ({ type, at }) => type === 'cancellation_refund' && at > startedAt,
  )
  // What sponsors give meanwhile comes off what somebody has agreed to.
  const isHelped = [...world.bookings.values()].some(({ sponsorPaidCents }) => sponsorPaidCents)
  const prompts = world.prompts.filter(
    ({ phone, at }) => phone !== SPONSOR && at > startedAt && !isHelped,
  )
  const moved = [...prompts, ...world.cardPages.values(), ...refunds].map(
    ({ amountCents }) => amountCents,
  )
  for (const cents of [...moved, ...companiesMoved(world, startedAt)]) {
    const amount = formatKes(cents)
    if (![...shown].some((text) => text.includes(amount))) {
      return `${amount} were asked for or given back, which no screen has said`
    }
  }

  const { texts, buttons, isLoading } = look()
  if (isLoading && !isSomebodyAsked(world)) {
    return `${screenAt(address())} is still loading: ${texts.join(' | ')}`
  }
  const lie = falseClaim(scene, { isSettled: true })
  if (lie) return lie
  const isOver = isDone(road, scene)
  if (isOver && had === 0) return `the screen says that it is done, but it isn’t`
  const offersRetry = buttons.some(({ name }) => name === 'Try again')
  if (isOver && !offersRetry && texts.some((text) => text.includes('No connection'))) {
    return 'the screen says “No connection” beside what is done'
  }
  return null
}
