import { maskPhone, normalizePhone } from '@/rules'
import type { StoredBooking } from '@sandbox/bookings/records'
import { entryOf, hasPaid } from '@sandbox/leagues/entries'
import { allLeagues } from '@sandbox/leagues/leagues'
import { payoutsOf } from '@sandbox/payments/payouts'
import { promotionsOf } from '@sandbox/promotions/store'
import { teamId } from '@sandbox/teams/seed'
import type { World } from '@sandbox/world'

import { PAID } from './roads/road'
import type { Scene } from './scene'

type Claim = {
  says: RegExp
  /** `found` is what was said, by the groups of `says`. */
  isTrue: (booking: StoredBooking, world: World, found: readonly string[]) => boolean
  /** True from the start, whatever the phone has heard; others once the dust has settled. */
  always?: true
}

/** Sponsors have no account. */
const asked = (world: World, { id }: StoredBooking) =>
  [...world.attempts.values()].filter(({ forId, payerId }) => forId === id && payerId)

const centsIn = (text: string) =>
  [...text.matchAll(/KES ([\d,]+)/g)].reduce(
    (sum, [, amount = '']) => sum + Number(amount.replaceAll(',', '')) * 100,
    0,
  )

const givenBack = ({ inside }: StoredBooking) =>
  inside.payments.reduce((sum, { refundedCents = 0 }) => sum + refundedCents, 0)

/** What a screen, a question or a message may say of the booking that is open, and when that is so. */
const OF_BOOKINGS: readonly Claim[] = [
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
  {
    says: /^Booking cancelled\.(.*)$/,
    always: true,
    // That is still said when they book the same again.
    isTrue: (booking, world, [, promised = '']) =>
      [...world.bookings.values()].some(
        (one) =>
          one.status.startsWith('cancelled') &&
          one.listingId === booking.listingId &&
          one.startDatetime === booking.startDatetime &&
          (!promised || centsIn(promised) === givenBack(one)),
      ),
  },
  {
    says: /^Enter your M-Pesa PIN in the prompt sent to (.+)\.$/,
    always: true,
    isTrue: (booking, world, [, to = '']) =>
      asked(world, booking).some(
        ({ phone }) => maskPhone(phone) === to || phone === normalizePhone(to),
      ),
  },
  {
    says: /^Enter your M-Pesa PIN to pay (KES [\d,]+)\. .+ pays the other (KES [\d,]+) /,
    always: true,
    isTrue: (booking, world, [, own = '', others = '']) =>
      asked(world, booking).some(({ amountCents }) => amountCents === centsIn(own)) &&
      centsIn(own) + centsIn(others) === booking.totalCharged,
  },
]

type General = { says: RegExp; isTrue: (world: World, found: readonly string[]) => boolean }

/** What is said wherever people are by then, and is true at once. */
const ANYWHERE: readonly General[] = [
  { says: /^Sent for approval$/, isTrue: ({ requests }) => requests.size > 0 },
  {
    says: /^Sent to M-Pesa$/,
    isTrue: (world) => payoutsOf(world).some(({ status }) => status === 'completed'),
  },
  {
    says: /The money is back in your ZUVO wallet\.$/,
    isTrue: (world) => payoutsOf(world).some(({ status }) => status === 'failed'),
  },
  {
    says: /^Featured is live 🚀$/,
    isTrue: (world) =>
      promotionsOf(world).some(({ kind, status }) => kind === 'featured' && status === 'active'),
  },
  {
    says: /^Entry fee paid ✓/,
    isTrue: (world) =>
      allLeagues(world).some((league) => {
        const entry = entryOf(league, teamId('rovers'))
        return entry !== undefined && hasPaid(league, entry)
      }),
  },
  {
    says: /M-Pesa PIN to pay (KES [\d,]+)\.$/,
    isTrue: ({ prompts }, [, amount = '']) =>
      prompts.some(({ amountCents }) => amountCents === centsIn(amount)),
  },
]

/** What the screen, a question or a message on it says, and isn’t so. */
export function falseClaim(
  texts: readonly string[],
  { world, address }: Pick<Scene, 'world' | 'address'>,
  { isSettled }: { isSettled: boolean },
): string | null {
  for (const text of texts) {
    for (const { says, isTrue } of ANYWHERE) {
      const found = says.exec(text)
      if (found && !isTrue(world, found)) return `the screen says “${text}”, which isn’t so`
    }
  }
  const booking = world.bookings.get(/^\/(?:booking|pay)\/([\w-]+)/.exec(address())?.[1] ?? '')
  if (!booking) return null
  for (const text of texts) {
    for (const { says, isTrue, always } of OF_BOOKINGS) {
      const found = isSettled || always ? says.exec(text) : null
      if (!found || isTrue(booking, world, found)) continue
      return `the screen says “${text}”, but the booking is ${booking.status}`
    }
  }
  return null
}

const PROMISES_MONEY =
  /^(You get KES|The renter gets|Whoever paid gets|KES [\d,]+ goes back) [^(.]*/

/** Whether a booking that was cancelled has brought what the question before it promised. */
export function brokenRefund({ world, shown, walk }: Pick<Scene, 'world' | 'shown' | 'walk'>) {
  const booking = world.bookings.get(walk.begin.replace('/booking/', ''))
  if (!booking?.status.startsWith('cancelled')) return null
  const promised = [...shown].flatMap((text) => PROMISES_MONEY.exec(text)?.slice(0, 1) ?? [])
  return promised.every((text) => centsIn(text) === givenBack(booking))
    ? null
    : `KES ${givenBack(booking) / 100} came back, after “${promised.join('”, “')}”`
}
