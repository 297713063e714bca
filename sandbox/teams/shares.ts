import type { OwedShare, SplitMember } from '@/core/api/records/split'
import { formatKes, roundHalfUpToKes, SPLIT_COLLECTION_AFTER_END_MS } from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import { isCalledOff, isPaidFor } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { newId } from '../ids'
import { kept } from '../kept'
import { tellApps } from '../notifications/push'
import { askForMoney } from '../payments/attempts'
import type { Payment } from '../payments/records'
import { giveBack } from '../payments/refund'
import { sendToPhone } from '../payments/sentBack'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { familyPayment, takeOver } from './payingBack'

/** What somebody owes for a game to whoever has paid for it. */
export type Share = SplitMember & {
  bookingId: string
  /** A teammate’s part, that of the other team, or what a player from outside gives to join in. */
  of: 'squad' | 'opponents' | 'guest'
  /** Null without an account; then `phone` is asked. */
  personId: string | null
  phone?: string
  /** Who is paid back. */
  payeeId: string
  /** A guest’s payment, which they have back if the game is called off. */
  payment?: Payment & { isReturned?: boolean }
  /** What a refund of the pitch has taken off it. */
  lessCents?: number
  /** Where else it shows that it is paid. */
  onPaid?: () => void
}

const allShares = kept(() => new Array<Share>())

export const sharesOf = (world: World, { id }: StoredBooking) =>
  allShares(world).filter(({ bookingId }) => bookingId === id)

export const isDue = ({ status }: Share) => status === 'pending' || status === 'failed'

/** Until some time after the game. */
export function collects(world: World, booking: StoredBooking): boolean {
  const until = Date.parse(booking.endDatetime) + SPLIT_COLLECTION_AFTER_END_MS
  return isPaidFor(booking) && world.now() < until
}

type Asked = Pick<Share, 'of' | 'name' | 'amount' | 'personId' | 'phone' | 'payeeId' | 'onPaid'> & {
  /** Their place in the team, where they have one. */
  id?: string
}

/** Asks somebody for their part. What they don’t pay at once stands among what they owe. */
export function askForShare(sandbox: Sandbox, booking: StoredBooking, asked: Asked): Share {
  const share: Share = { id: newId(), ...asked, bookingId: booking.id, status: 'pending' }
  allShares(sandbox.world).push(share)
  sendShare(sandbox, booking, share)
  return share
}

/** Where people find what they owe. */
const OWED_AT = '/teams'

/** What somebody is asked to pay for. */
const TEXT: Record<Share['of'], string> = {
  squad: 'Your share of the game',
  opponents: 'Your team’s part of the pitch',
  guest: 'Your place in the game',
}

/** Asks for a share that somebody else wants. Who has no account gets the prompt where they were invited. */
export function sendShare(sandbox: Sandbox, booking: StoredBooking, share: Share) {
  const person = sandbox.world.people.get(share.personId ?? '')
  const phone = person?.phone ?? share.phone
  if (phone) sendPrompt(sandbox, booking, share, phone)
  if (!person) return
  notify(sandbox, person.id, booking, {
    title: `${TEXT[share.of]}: ${formatKes(share.amount)}`,
    route: OWED_AT,
  })
}

function sendPrompt(sandbox: Sandbox, booking: StoredBooking, share: Share, phone: string) {
  share.status = 'pending'
  return askForMoney(sandbox, {
    by: 'mpesa',
    phone,
    payerId: sandbox.world.people.get(share.personId ?? '')?.id ?? null,
    forId: booking.id,
    purpose: `split:${share.id}`,
    amountCents: share.amount,
    text: `${TEXT[share.of]}, ${booking.bookingRef}`,
    spend: (payment) => collect(sandbox, booking, share, payment),
    onFail: () => {
      if (share.status === 'pending') share.status = 'failed'
      tellBothSides(sandbox, booking)
    },
  })
}

/** A share has arrived: it is the payee’s, and counts as paid by whoever gave it from then on. */
function collect(sandbox: Sandbox, booking: StoredBooking, share: Share, paid: Payment) {
  if (!isDue(share) || !collects(sandbox.world, booking)) return false
  share.status = 'paid'
  const payment = { ...paid, amountCents: share.amount }
  // The prompt may be from before a refund, since which less is owed.
  const restCents = paid.amountCents - share.amount
  if (restCents > 0) {
    giveBack(sandbox, paid, { cents: restCents, notes: `Less was owed, ${booking.bookingRef}` })
  }
  if (share.of === 'guest') share.payment = payment
  else takeOver(booking, { ...payment, ofTeam: share.of === 'opponents' ? share.name : null })
  const notes = `${share.name}, ${booking.bookingRef}`
  const { amountCents: cents } = payment
  const familys = share.of === 'guest' ? undefined : familyPayment(booking)
  if (familys) giveBack(sandbox, familys, { cents, notes })
  else {
    const type = 'split_reimbursement'
    moveMoney(sandbox, share.payeeId, { type, amountCents: cents, notes })
  }
  tellBothSides(sandbox, booking)
  if (share.personId) tellApps(sandbox, share.personId, OWED_AT)
  if (share.of !== 'guest') tellOfLast(sandbox, booking, share.payeeId)
  share.onPaid?.()
  return true
}

/**
 * A part of the rental went back to whoever had paid it by then. Those who still owe theirs have their
 * part of that, too: they owe less. A guest has paid for a game, and had it.
 */
export function lowerShares(sandbox: Sandbox, booking: StoredBooking) {
  const { totalCharged, depositAmount, inside } = booking
  for (const share of sharesOf(sandbox.world, booking)) {
    if (share.of === 'guest' || !isDue(share)) continue
    const less = share.amount * (inside.rentalBackCents ?? 0)
    share.lessCents = roundHalfUpToKes(less, totalCharged - depositAmount)
    share.amount -= share.lessCents
    if (share.amount === 0) share.status = 'waived'
    if (share.personId) tellApps(sandbox, share.personId, OWED_AT)
  }
}

/** Whoever has paid for all of them needn't look again and again who is missing. */
function tellOfLast(sandbox: Sandbox, booking: StoredBooking, payeeId: string) {
  const shares = sharesOf(sandbox.world, booking).filter(({ of }) => of !== 'guest')
  if (shares.some(isDue)) return
  const paid = shares.filter(({ status }) => status === 'paid')
  const cents = paid.reduce((sum, { amount }) => sum + amount, 0)
  notify(sandbox, payeeId, booking, {
    title: `All shares are paid: ${formatKes(cents)}`,
  })
}

/**
 * Guests have paid for a game, not for a part of its pitch: if that is called off, they have all of
 * it back from whoever got it.
 */
export function returnGuestMoney(sandbox: Sandbox) {
  for (const share of allShares.ifMade(sandbox.world) ?? []) {
    const booking = sandbox.world.bookings.get(share.bookingId)
    if (!booking || !isCalledOff(booking)) continue
    const isRefunded = booking.status === 'refunded'
    const why = isRefunded ? 'The pitch was refunded' : 'The game was called off'
    returnPayment(sandbox, booking, share, why)
  }
}

/** Who has how much of a game’s guests, and gives it back to them if the game is called off. */
export function guestMoneyOf(world: World, booking: StoredBooking): ReadonlyMap<string, number> {
  const held = new Map<string, number>()
  for (const { payeeId, payment } of sharesOf(world, booking)) {
    if (!payment || payment.isReturned) continue
    held.set(payeeId, (held.get(payeeId) ?? 0) + payment.amountCents)
  }
  return held
}

/** What whoever has it is told when it goes back. */
export const guestMoneyText = (cents: number) =>
  `What players paid you, ${formatKes(cents)}, goes back to them.`

function returnPayment(
  sandbox: Sandbox,
  { bookingRef }: StoredBooking,
  { payment, payeeId, name }: Share,
  why: string,
) {
  if (!payment || payment.isReturned) return
  payment.isReturned = true
  const { amountCents, payerId, phone = '' } = payment
  moveMoney(sandbox, payeeId, {
    type: 'split_reimbursement',
    amountCents: -amountCents,
    notes: `Given back to ${name}, ${bookingRef}`,
  })
  const notes = `${why}, ${bookingRef}`
  if (payerId) moveMoney(sandbox, payerId, { type: 'cancellation_refund', amountCents, notes })
  else sendToPhone(sandbox.world, phone, { cents: amountCents, notes })
}

const WHY_RELEASED = 'You no longer play in the game'

/** A guest who won’t play after all owes nothing, and has back what they have paid. */
export function releaseGuest(sandbox: Sandbox, booking: StoredBooking, personId: string) {
  for (const share of sharesOf(sandbox.world, booking)) {
    if (share.of !== 'guest' || share.personId !== personId) continue
    share.status = 'waived'
    if (share.payment) {
      const title = `${formatKes(share.amount)} is back in your ZUVO wallet`
      notify(sandbox, personId, booking, { title, body: WHY_RELEASED, route: '/wallet' })
    }
    returnPayment(sandbox, booking, share, WHY_RELEASED)
  }
}

export function payShare(sandbox: Sandbox, booking: StoredBooking, payer: Person, phone: string) {
  const owed = sharesOf(sandbox.world, booking).filter(({ personId }) => personId === payer.id)
  if (owed.length === 0) refuse(404, 'SPLIT_NOT_FOUND')
  const share = owed.find(isDue)
  if (!share || !collects(sandbox.world, booking)) return refuse(409, 'SPLIT_CLOSED')
  return sendPrompt(sandbox, booking, share, phone)
}

export const sharesOwedBy = (world: World, { id }: Person): OwedShare[] =>
  allShares(world).flatMap((share) => {
    const booking = world.bookings.get(share.bookingId)
    if (share.personId !== id || !booking || !isDue(share) || !collects(world, booking)) return []
    return [
      {
        bookingId: booking.id,
        memberId: share.id,
        amount: share.amount,
        organiser: world.people.get(share.payeeId)?.record.full_name ?? '',
        listing: booking.listing?.title ?? '',
        startDatetime: booking.startDatetime,
      },
    ]
  })
