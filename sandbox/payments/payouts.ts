/*
 * Takes money out of wallets and follows it until M-Pesa has it or it comes back. A payout starts
 * in `withdraw` or in the weekly run; both go through `payOut`, which debits the wallet at once.
 * From there it is `pending`, then `processing`, then `completed`, or it waits as `held`, or it
 * fails and is refunded. Nothing here runs by itself: `followPayouts` has to be called as the
 * clock moves. The payouts and the next payday are kept for each world.
 */
import type { Payout, Payouts } from '@/core/api/records/wallet'
import {
  advancePayout,
  DAY_MS,
  eatDateOf,
  formatKes,
  isWalletLast,
  MIN_RENTER_WITHDRAWAL,
  MINUTE_MS,
  PAYOUT_REVIEW_ABOVE_CENTS,
  WITHDRAWALS_PER_DAY,
} from '@/rules'

import { countIn, iso, type Body } from '../http'
import { newId } from '../ids'
import { kept } from '../kept'
import { sendNotice } from '../notifications/push'
import { blockersOf, type Obstacle } from '../people/deletion'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { mpesaCode } from './attempts'
import { PROMPT_PATIENCE_MS } from './payers'
import { balanceOf, moveMoney } from './wallet'

/* Money on its way from wallets to M-Pesa. */

const QUEUED_MS = 1000

/**
 * The status, failure reason and receipt are changed in place as the payout moves on; the sums
 * stay as they were made.
 */
type StoredPayout = Pick<Payout, 'id' | 'status' | 'failureReason' | 'mpesaReceipt'> & {
  personId: string
  type: 'weekly' | 'requested'
  /** What has left the wallet, the fee in it. */
  amountCents: number
  feeCents: number
  /**
   * The age of the payout and the day it counts for are both taken from this.
   */
  at: number
}

/** In the order in which they were made. */
export const payoutsOf = kept(() => new Array<StoredPayout>())

/**
 * Names the two ends and not the stages between, so `held`, `pending` and `processing` all count.
 */
export const isOnItsWay = ({ status }: StoredPayout) =>
  status !== 'completed' && status !== 'failed'

const netOf = ({ amountCents, feeCents }: StoredPayout) => amountCents - feeCents

/**
 * Rounds towards zero on both sides: 12,356 gives 12,300, and -12,356 gives -12,300.
 */
const inShillings = (cents: number) => cents - (cents % 100)

const asRecord = (payout: StoredPayout): Payout => {
  const { id, type, status, at, feeCents, failureReason, mpesaReceipt } = payout
  return {
    id,
    type,
    status,
    failureReason,
    mpesaReceipt,
    createdAt: iso(at),
    feeAmount: feeCents,
    netAmount: netOf(payout),
  }
}

/** Takes money out of the wallet and has it sent, or looked at first. */
function payOut(
  sandbox: Sandbox,
  person: Person,
  given: Pick<StoredPayout, 'type' | 'amountCents' | 'feeCents'>,
): StoredPayout {
  const { world } = sandbox
  // The limit is compared with the whole amount, the fee in it, and exactly KES 100,000 still goes
  // without a check.
  const payout: StoredPayout = {
    ...given,
    id: newId(),
    personId: person.id,
    at: world.now(),
    status: given.amountCents > PAYOUT_REVIEW_ABOVE_CENTS ? 'held' : 'pending',
    failureReason: null,
    mpesaReceipt: null,
  }
  payoutsOf(world).push(payout)
  const notes = payout.type === 'weekly' ? 'Weekly payout' : 'To your M-Pesa'
  // The two moves together are `amountCents`. For 200,000 cents with a fee of 3,000 they are
  // -197,000 and -3,000.
  moveMoney(sandbox, person.id, { type: 'withdrawal', amountCents: -netOf(payout), notes })
  moveMoney(sandbox, person.id, { type: 'advance_fee', amountCents: -payout.feeCents, notes })
  if (payout.status === 'held') tellOfCheck(sandbox, payout)
  return payout
}

const tellOfCheck = (sandbox: Sandbox, payout: StoredPayout) =>
  sendNotice(sandbox, payout.personId, {
    title: `${formatKes(netOf(payout))} to M-Pesa is being checked`,
    body: 'It will be sent once our team has approved it.',
    route: '/wallet',
  })

/**
 * What the person asks for themselves. `closing` empties the wallet before they leave, which only those
 * are spared the fee for who have nothing else to settle.
 */
export function withdraw(sandbox: Sandbox, person: Person, body: Body): Payout {
  const { world } = sandbox
  const amountCents = countIn(body, 'amount_cents', [1, Number.MAX_SAFE_INTEGER])
  const isClosing = body.closing === true
  if (world.controls.payoutsPaused) refuse(503, 'PAYOUTS_PAUSED')
  const balanceCents = balanceOf(person)
  // 60,001 rounds to 60,000, which is something else, so it's refused rather than rounded quietly.
  if (amountCents !== inShillings(amountCents)) refuse(400, 'WHOLE_SHILLINGS_ONLY')
  // Only an explicit `false` stops the payout; a record that doesn't say passes.
  if (person.record.phone_verified === false) refuse(409, 'PHONE_NOT_CONFIRMED')
  // With 12,356 cents in the wallet, 12,300 is the one amount that closing accepts. The 56 left
  // over can't be sent.
  if (isClosing && amountCents !== inShillings(balanceCents)) {
    refuse(409, 'CLOSING_WITHDRAWS_EVERYTHING')
  }
  if (isClosing && !isWalletLast(blockersOf(sandbox, person).map(({ code }) => code))) {
    refuse(409, 'ACCOUNT_HAS_OPEN_ITEMS')
  }
  // Doesn't hold for closing, or whoever leaves with KES 123 could never take it out.
  if (!isClosing && amountCents < MIN_RENTER_WITHDRAWAL) refuse(400, 'BELOW_MINIMUM_WITHDRAWAL')
  if (amountCents > balanceCents) refuse(409, 'INSUFFICIENT_BALANCE')
  // Weekly payouts and failed ones use up none of the day's number. Days are compared as dates, so
  // this isn't a window of 24 hours.
  const today = payoutsOf(world).filter(
    ({ personId, type, status, at }) =>
      personId === person.id &&
      type === 'requested' &&
      status !== 'failed' &&
      eatDateOf(at) === eatDateOf(world.now()),
  )
  if (today.length >= WITHDRAWALS_PER_DAY) refuse(409, 'WITHDRAWAL_LIMIT')

  // Only owners who stay pay a fee, such as KES 30 on KES 2,000.
  const isFree = isClosing || !person.record.is_owner
  const feeCents = isFree ? 0 : advancePayout(amountCents).feeCents
  return asRecord(payOut(sandbox, person, { type: 'requested', amountCents, feeCents }))
}

/** Less than a shilling can't be sent, and counts as nothing. */
export function moneyObstacles(world: World, person: Person): Obstacle[] {
  // With 56 cents, or 56 below zero, this is 0, and neither of the wallet's obstacles applies.
  const cents = inShillings(balanceOf(person))
  return [
    ...(payoutsOf(world).some((payout) => payout.personId === person.id && isOnItsWay(payout))
      ? (['PAYOUT_IN_PROGRESS'] as const)
      : []),
    ...(cents > 0 ? (['WALLET_NOT_EMPTY'] as const) : []),
    ...(cents < 0 ? [belowZero(cents)] : []),
  ]
}

/**
 * Takes a sum below 0 and turns its sign, since the text already says "below zero".
 */
const belowZero = (cents: number) => ({
  code: 'WALLET_BELOW_ZERO',
  text: `Your ZUVO wallet is ${formatKes(-cents)} below zero. Write to us to settle it.`,
})

// What becomes of them

/** Why M-Pesa or ZUVO couldn't send it. */
export const PAYOUT_FAILURES = [
  'NOT_MPESA_NUMBER',
  'MPESA_LIMIT',
  'ZUVO_FLOAT_LOW',
  'ZUVO_CONFIG',
] as const
export type PayoutFailure = (typeof PAYOUT_FAILURES)[number]

const tellWallet = ({ hub }: Sandbox, { personId }: StoredPayout) =>
  hub.tell(personId, 'live', 'live:wallet')

/**
 * Moves no money, because the wallet was debited when the payout was made. The payout must still
 * be on its way, which callers check.
 */
export function sendOff(sandbox: Sandbox, payout: StoredPayout) {
  const { world } = sandbox
  const receipt = mpesaCode()
  const amount = formatKes(netOf(payout))
  // Comes before the app is told, so that whoever reads again at once finds it completed, with its
  // receipt.
  Object.assign(payout, { status: 'completed', mpesaReceipt: receipt })
  tellWallet(sandbox, payout)
  world.sent.push({
    id: newId(),
    at: world.now(),
    kind: 'sms',
    to: world.people.get(payout.personId)?.phone ?? '',
    text: `${receipt} Confirmed. You have received ${amount} from ZUVO.`,
  })
  sendNotice(sandbox, payout.personId, {
    title: `${amount} sent to M-Pesa`,
    body: `M-Pesa receipt ${receipt}`,
    route: '/wallet',
  })
}

/** All of it comes back, the fee too. */
export function fail(sandbox: Sandbox, payout: StoredPayout, reason: PayoutFailure) {
  const { personId, amountCents } = payout
  // Credits the wallet without looking at the status, so it may be called only once for a payout,
  // and not after it was sent.
  Object.assign(payout, { status: 'failed', failureReason: `${reason}: not sent` })
  moveMoney(sandbox, personId, {
    type: 'payout_reversal',
    amountCents,
    notes: 'The payout failed',
  })
  sendNotice(sandbox, personId, {
    title: `${formatKes(netOf(payout))} couldn’t be sent to M-Pesa`,
    body: 'The money is back in your ZUVO wallet.',
    route: '/wallet',
  })
}

/**
 * The money stays out of the wallet meanwhile. `sendWaiting` passes over held payouts, so only
 * `sendOff` or `fail` ends the wait.
 */
export function holdBack(sandbox: Sandbox, payout: StoredPayout) {
  payout.status = 'held'
  tellWallet(sandbox, payout)
  tellOfCheck(sandbox, payout)
}

/** Sends what nobody has decided on, so that trying the app needs no second hand. */
function sendWaiting(sandbox: Sandbox) {
  const { world } = sandbox
  for (const payout of payoutsOf.ifMade(world) ?? []) {
    const age = world.now() - payout.at
    // The steps aren't exclusive: after a long jump of the clock, one run takes a payout from
    // `pending` through `processing` to sent. Age counts from when it was made, not from the last
    // step.
    if (payout.status === 'pending' && age >= QUEUED_MS) {
      payout.status = 'processing'
      tellWallet(sandbox, payout)
    }
    if (payout.status !== 'processing' || world.controls.promptsWait) continue
    if (age >= PROMPT_PATIENCE_MS) sendOff(sandbox, payout)
  }
}

// Each week

const WEEK_MS = 7 * DAY_MS
const A_MONDAY = Date.parse('2027-01-04T09:00:00+03:00')

/**
 * Gives a Monday strictly after `now`: exactly on a payday it's the one a week later. Rounding
 * down also works before `A_MONDAY`: eight days earlier gives -8/7 + 1, rounded to -1, and so the
 * Monday one week before it.
 */
const nextMonday = (now: number) => A_MONDAY + Math.floor((now - A_MONDAY) / WEEK_MS + 1) * WEEK_MS

const payday = kept((world) => ({ at: nextMonday(world.now()) }))

const isPaidWeekly = ({ record }: Person) => record.is_owner && record.phone_verified !== false

/** Owners have what they have earned without asking, and free of charge. */
function payWeekly(sandbox: Sandbox) {
  const { world } = sandbox
  const due = payday(world)
  if (world.now() < due.at) return
  // Nobody is paid for a Monday that was long ago when the clock was set.
  const isNow = world.now() < due.at + WEEK_MS
  // Moved on even when nobody is paid, so one Monday can't be paid twice or remain due. Looking a
  // minute ahead skips a Monday that is less than that away.
  due.at = nextMonday(world.now() + MINUTE_MS)
  for (const person of isNow ? world.people.values() : []) {
    // Whoever is below the minimum keeps the money for a later week. From 123,456 cents, 123,400
    // are paid.
    const amountCents = inShillings(balanceOf(person))
    if (person.closedAt || !isPaidWeekly(person) || amountCents < MIN_RENTER_WITHDRAWAL) continue
    payOut(sandbox, person, { type: 'weekly', amountCents, feeCents: 0 })
  }
}

export function followPayouts(sandbox: Sandbox) {
  // While paused, payday isn't moved on either, so a Monday missed that way is still paid if the
  // pause ends within the week.
  if (sandbox.world.controls.payoutsPaused) return
  payWeekly(sandbox)
  sendWaiting(sandbox)
}

/** Newest first. */
export const payoutsFor = (world: World, person: Person): Payouts => ({
  next_weekly_payout_at: isPaidWeekly(person) ? iso(payday(world).at) : null,
  min_withdrawal_cents: MIN_RENTER_WITHDRAWAL,
  payouts: payoutsOf(world)
    .filter(({ personId }) => personId === person.id)
    .map(asRecord)
    .reverse(),
})
