import {
  creditSummary,
  DAY_MS,
  monthStart,
  formatKes,
  kes,
  normalizePromoCode,
  normalizeReferralCode,
  promoProblem,
  REFERRAL_CLAIM_DAYS,
  REFERRAL_MIN_BOOKING_CENTS,
  REFERRAL_MONTHLY_CAP,
  REFERRAL_REWARD_DEFAULT_KES,
  REFERRAL_WELCOME_DEFAULT_KES,
  referralClaimProblem,
  WEB_ORIGIN,
} from '@/rules'

import { isPaidFor } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { sendNotice } from '../notifications/push'
import { leftIn } from '../payments/records'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'

type Promo = {
  code: string
  amountCents: number
  validDays: number
  newCustomersOnly?: boolean
  /** When it ended. */
  redeemBy?: number
  /** For how many people it was, all of whom have had it. */
  wasFor?: number
}

const PROMO_CODES: readonly Promo[] = [
  { code: 'KARIBU500', amountCents: kes(500), validDays: 90, newCustomersOnly: true },
  { code: 'SAFARI300', amountCents: kes(300), validDays: 30 },
  {
    code: 'MASHUJAA200',
    amountCents: kes(200),
    validDays: 30,
    redeemBy: Date.parse('2026-10-21T00:00:00+03:00'),
  },
  { code: 'KWANZA1000', amountCents: kes(1000), validDays: 30, wasFor: 100 },
]

const signedUpAt = ({ record }: Person) => Date.parse(record.member_since ?? '') || 0

/** Whoever has their whole price back has their credit back too. */
const isPaidBack = ({ inside: { payments } }: StoredBooking) =>
  payments.length > 0 && leftIn(payments) === 0

const paidBookingsOf = (world: World, { id }: Person) =>
  [...world.bookings.values()].filter((booking) => booking.renterId === id && isPaidFor(booking))

/** What is left of somebody's booking credit after what their bookings took, but for some of them. */
export function creditLeftOf(world: World, person: Person, except: readonly string[] = []) {
  if (person.credit.length === 0) return creditSummary([], [], world.now())
  const uses = [...world.bookings.values()]
    .filter(({ id, renterId }) => renterId === person.id && !except.includes(id))
    .filter((booking) => !isPaidBack(booking))
    .map(({ createdAt, inside }) => ({ at: new Date(createdAt), cents: inside.creditCents }))
  return creditSummary(person.credit, uses, world.now())
}

/** Invites and booking credit, as their owner sees them. */
export function referralSummary(world: World, person: Person) {
  const rewards = person.credit.filter(({ from }) => from === 'reward')
  const credit = creditLeftOf(world, person)
  return {
    code: person.referralCode,
    link: `${WEB_ORIGIN}/invite/${person.referralCode}`,
    enabled: true,
    welcomeCents: kes(REFERRAL_WELCOME_DEFAULT_KES),
    rewardCents: kes(REFERRAL_REWARD_DEFAULT_KES),
    invited: [...world.people.values()].filter(({ invitedBy }) => invitedBy === person.id).length,
    rewarded: rewards.length,
    earnedCents: rewards.reduce((sum, { amountCents }) => sum + amountCents, 0),
    creditCents: credit.availableCents,
    creditExpiresAt: credit.nextExpiry === null ? null : new Date(credit.nextExpiry).toISOString(),
    creditExpiringCents: credit.expiringCents,
    canEnterCode:
      person.invitedBy === null &&
      paidBookingsOf(world, person).length === 0 &&
      world.now() - signedUpAt(person) <= REFERRAL_CLAIM_DAYS * DAY_MS,
  }
}

/** Whose code it is, however it was typed. */
export function inviterWith(world: World, typed: string) {
  const code = normalizeReferralCode(typed)
  return [...world.people.values()].find(
    ({ referralCode, closedAt }) => referralCode === code && !closedAt,
  )
}

/** Gives the name of the friend whose code it is. */
export function claimReferral(world: World, person: Person, typed: string): string {
  const friend = inviterWith(world, typed)
  const problem = referralClaimProblem({
    enabled: true,
    codeFound: friend !== undefined,
    ownCode: friend === person,
    alreadyReferred: person.invitedBy !== null,
    paidBookings: paidBookingsOf(world, person).length,
    now: world.now(),
    signedUpAt: signedUpAt(person),
  })
  if (problem || !friend) return refuse(400, problem ?? 'REFERRAL_CODE_INVALID')
  person.invitedBy = friend.id
  person.credit.push({
    from: 'friend',
    code: friend.referralCode,
    amountCents: kes(REFERRAL_WELCOME_DEFAULT_KES),
    createdAt: world.now(),
  })
  return friend.record.full_name ?? 'A friend'
}

/** Somebody has paid for a booking: whoever invited them has their reward for the first that counts. */
export function rewardInviter(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  const friend = world.people.get(booking.renterId)
  const inviter = world.people.get(friend?.invitedBy ?? '')
  const priceCents = booking.totalCharged - booking.depositAmount
  if (!friend || !inviter || priceCents < REFERRAL_MIN_BOOKING_CENTS) return
  const rewards = inviter.credit.filter(({ from }) => from === 'reward')
  const from = monthStart(world.now())
  const thisMonth = rewards.filter(({ createdAt }) => createdAt >= from)
  // A reward is kept under the code of the friend who brought it.
  const { referralCode: code } = friend
  if (rewards.some((reward) => reward.code === code)) return
  if (thisMonth.length >= REFERRAL_MONTHLY_CAP) return
  const amountCents = kes(REFERRAL_REWARD_DEFAULT_KES)
  inviter.credit.push({ from: 'reward', code, amountCents, createdAt: world.now() })
  sendNotice(sandbox, inviter.id, {
    title: `${formatKes(amountCents)} booking credit for you 🎁`,
    body: `${friend.record.full_name ?? 'Your friend'} has paid for a first booking.`,
    route: '/invite',
  })
}

export function redeemPromo(world: World, person: Person, typed: string) {
  const promo = PROMO_CODES.find(({ code }) => code === normalizePromoCode(typed))
  const problem = promoProblem({
    found: promo !== undefined,
    active: true,
    now: world.now(),
    alreadyRedeemed: person.credit.some(({ code }) => code === promo?.code),
    redeemBy: promo?.redeemBy,
    maxRedemptions: promo?.wasFor,
    redemptions: promo?.wasFor ?? 0,
    newCustomersOnly: promo?.newCustomersOnly ?? false,
    paidBookings: paidBookingsOf(world, person).length,
  })
  if (problem || !promo) return refuse(400, problem ?? 'PROMO_CODE_INVALID')
  const grant = {
    from: 'promo' as const,
    code: promo.code,
    amountCents: promo.amountCents,
    createdAt: world.now(),
    expiresAt: world.now() + promo.validDays * DAY_MS,
  }
  person.credit.push(grant)
  return { amountCents: grant.amountCents, expiresAt: new Date(grant.expiresAt).toISOString() }
}
