import {
  creditSummary,
  DAY_MS,
  kes,
  normalizePromoCode,
  normalizeReferralCode,
  promoProblem,
  REFERRAL_CLAIM_DAYS,
  REFERRAL_REWARD_DEFAULT_KES,
  REFERRAL_WELCOME_DEFAULT_KES,
  referralClaimProblem,
  WEB_ORIGIN,
} from '@/rules'

import { refuse } from '../refusal'
import type { Person, World } from '../world'

const PROMO_CODES = [
  { code: 'KARIBU500', amountCents: kes(500), validDays: 90, newCustomersOnly: true },
  { code: 'SAFARI300', amountCents: kes(300), validDays: 30, newCustomersOnly: false },
]

const signedUpAt = ({ record }: Person) => Date.parse(record.member_since ?? '') || 0

/** What is left of somebody's booking credit after what their bookings took, but for some of them. */
export function creditLeftOf(world: World, person: Person, except: readonly string[] = []) {
  if (person.credit.length === 0) return creditSummary([], [], world.now())
  const uses = [...world.bookings.values()]
    .filter(({ id, renterId }) => renterId === person.id && !except.includes(id))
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
      !person.record.completed_bookings &&
      world.now() - signedUpAt(person) <= REFERRAL_CLAIM_DAYS * DAY_MS,
  }
}

/** Gives the name of the friend whose code it is. */
export function claimReferral(world: World, person: Person, typed: string): string {
  const code = normalizeReferralCode(typed)
  const friend = [...world.people.values()].find(({ referralCode }) => referralCode === code)
  const problem = referralClaimProblem({
    enabled: true,
    codeFound: friend !== undefined,
    ownCode: friend === person,
    alreadyReferred: person.invitedBy !== null,
    paidBookings: person.record.completed_bookings ?? 0,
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

export const isPromoCode = (typed: string) =>
  PROMO_CODES.some(({ code }) => code === normalizePromoCode(typed))

export function redeemPromo(world: World, person: Person, typed: string) {
  const promo = PROMO_CODES.find(({ code }) => code === normalizePromoCode(typed))
  const problem = promoProblem({
    found: promo !== undefined,
    active: true,
    now: world.now(),
    alreadyRedeemed: person.credit.some(({ code }) => code === promo?.code),
    redemptions: 0,
    newCustomersOnly: promo?.newCustomersOnly ?? false,
    paidBookings: person.record.completed_bookings ?? 0,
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
