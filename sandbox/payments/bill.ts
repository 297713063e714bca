import type { SharedPrice } from '@/core/api/records/booking'
import type { AdventureKind, ListingCategory } from '@/rules'

import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { askForMoney } from './attempts'
import { paidIn, type Payment, type WalletMoveType } from './records'
import { giveBack } from './refund'
import { balanceOf, moveMoney } from './wallet'

/** What is bought, as companies and families look at it. */
export type Bought = { category: ListingCategory } | { activity: AdventureKind }

/** What somebody has to know who pays for another. */
type ForOthers = {
  /** How lists of what was spent know it, and how it stands now. */
  type: 'booking' | 'ticket' | 'pass'
  status: () => string
  bought: Bought
  /** What they are told who are asked to pay: the place or activity, and its time. */
  title: string
  startsAt: number
  /** It is good for days from then on, at whatever hour. */
  isForDays?: boolean
  /** Paid later, it is of no use any more. Left out, that is its start. */
  neededBy?: number
  /** Where the buyer finds it in the app. */
  route: string
  listingId?: string
  /** What ZUVO takes of it, of which a company gets a part back. */
  feeCents?: number
  /**
   * Lets the owner pay for a company's rate, at so many basis points, on what the company pays now.
   * Gives what that comes to.
   */
  giveDiscount?: (bps: number, paidCents: number) => number
  /** The refusal where a company's approval would be needed, for which this can't wait. */
  noApproval?: string
  /** They were asked and have until then. Null: they said no. */
  wait: (until: number | null) => void
  /**
   * Keeps how a company and the buyer share the price, until it is paid or another way is chosen.
   * Null: the company can't pay its part any more.
   */
  share?: (coPay: SharedPrice | null) => void
}

/**
 * Something that is to be paid for: a booking, a ticket, a pass, a share, a balance. The record
 * stays with its area, which writes a bill whenever money is asked for or given back.
 */
export type Bill = {
  /** That of the record. */
  id: string
  /** Tells several bills of one record apart. */
  purpose: string
  /** Who bought it. What is paid too much goes to them. */
  buyerId: string
  /** What a payer reads: "Booking ZV-2027-0000012". */
  text: string
  /** How statements name it: "ZV-2027-0000012". */
  ref: string
  /** Left out, no company or family pays for it. */
  forOthers?: ForOthers
  /** A team's, whose captain pays. */
  isTeams?: boolean
  /** What the payer is still to pay after this, in a second part. Companies do so by themselves. */
  laterCents?: () => number
  /** How the wallet names what is paid from it, where it isn't for a booking. */
  walletMove?: WalletMoveType
  /** All that has arrived for it. */
  payments: Payment[]
  /** What still has to. */
  dueCents: () => number
  /** Says why it can't be paid now: paid already, given up, waiting for somebody's answer. */
  refuseUnpayable: () => void
  /** Keeps that somebody has begun to pay for it, in whatever way. */
  noteBegun?: () => void
  /** Still held and unpaid, so that money has a use. */
  isOpen: () => boolean
  /** Has open apps read it again. */
  tell: () => void
  /** All that was due is there. */
  settle: () => void
  /** Keeps a payment that came when nothing was open any more, and so went back to its payer. */
  noteReturned?: (payment: Payment) => void
}

export const laterCents = (bill: Bill) => bill.laterCents?.() ?? 0

export const termsForOthers = ({ forOthers }: Bill): ForOthers =>
  forOthers ?? refuse(409, 'NOT_ALLOWED')

/** What was bought, as the ledger keeps it. */
export function itemOf(bill: Bill) {
  const { type, title, startsAt, status } = termsForOthers(bill)
  return { type, id: bill.id, title, startsAt, status }
}

/**
 * Books a payment. False when nothing is to be paid any more. What is more than was due, as when
 * the wallet paid a part after the prompt was sent, goes back to whoever paid.
 */
export function receive(sandbox: Sandbox, bill: Bill, payment: Payment): boolean {
  if (!bill.isOpen()) return false
  const amountCents = Math.min(payment.amountCents, bill.dueCents())
  const tooMuchCents = payment.amountCents - amountCents
  payment.amountCents = amountCents
  bill.payments.push(payment)
  if (tooMuchCents > 0) {
    const { by, payerId } = payment
    const payer = by === 'family' ? payment : { by, payerId: payerId ?? bill.buyerId }
    giveBack(sandbox, payer, { cents: tooMuchCents, notes: `Paid too much for ${bill.ref}` })
  }
  if (bill.dueCents() === 0) bill.settle()
  else bill.tell()
  return true
}

/** Teens don't pay: their family does. */
function beginOwnPayment({ record }: Person, bill: Bill) {
  if (record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
  bill.refuseUnpayable()
  bill.noteBegun?.()
}

/** Sends a prompt for what is due. */
export function payByMpesa(sandbox: Sandbox, bill: Bill, payer: Person, phone: string) {
  beginOwnPayment(payer, bill)
  return ask(sandbox, bill, payer, { by: 'mpesa', phone })
}

export function payByCard(sandbox: Sandbox, bill: Bill, payer: Person) {
  beginOwnPayment(payer, bill)
  if (bill.isTeams || laterCents(bill) > 0) refuse(400, 'CARD_NOT_FOR_THIS_BOOKING')
  return ask(sandbox, bill, payer, { by: 'card', phone: '' })
}

const ask = (
  sandbox: Sandbox,
  bill: Bill,
  payer: Person,
  how: { by: 'mpesa' | 'card'; phone: string },
) =>
  askForMoney(sandbox, {
    ...how,
    payerId: payer.id,
    forId: bill.id,
    purpose: bill.purpose,
    amountCents: bill.dueCents(),
    text: bill.text,
    spend: (payment) => {
      const isOfUse = receive(sandbox, bill, payment)
      if (!isOfUse) bill.noteReturned?.(payment)
      return isOfUse
    },
    onFail: bill.tell,
  })

/** Takes what the wallet has, up to what is due. Gives how much that was. */
export function payFromWallet(sandbox: Sandbox, bill: Bill, payer: Person): number {
  beginOwnPayment(payer, bill)
  if (paidIn(bill.payments, 'wallet') > 0) refuse(409, 'WALLET_ALREADY_USED')
  const amountCents = Math.min(balanceOf(payer), bill.dueCents())
  if (amountCents <= 0) refuse(409, 'WALLET_EMPTY')
  moveMoney(sandbox, payer.id, {
    type: bill.walletMove ?? 'booking_payment',
    amountCents: -amountCents,
    notes: bill.ref,
  })
  receive(sandbox, bill, {
    at: sandbox.world.now(),
    by: 'wallet',
    payerId: payer.id,
    amountCents,
    reference: 'ZUVO wallet',
  })
  return amountCents
}
