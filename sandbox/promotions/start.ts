import { BOOST_BPS_OPTIONS, cpcProblem, featuredQuote, kes, FEATURED_MAX_WEEKS } from '@/rules'

import { countIn, type Body } from '../http'
import { newId } from '../ids'
import { payByMpesa, payFromWallet, type Bill } from '../payments/bill'
import { paidIn } from '../payments/records'
import { balanceOf } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { isRunning, promotionsOf, type StoredPromotion } from './store'
import { featuredOf, problemOf, type Target } from './view'

type Featured = Extract<StoredPromotion, { kind: 'featured' }>

const runs = (world: World, targetId: string, kind: StoredPromotion['kind']) =>
  promotionsOf(world).some(
    (promotion) =>
      promotion.targetId === targetId && promotion.kind === kind && isRunning(world, promotion),
  )

const begun = (world: World, owner: Person, target: Target) => ({
  id: newId(),
  ownerId: owner.id,
  targetId: 'listing' in target ? target.listing.id : target.activity.id,
  isActivity: 'activity' in target,
  status: 'active' as const,
  startedAt: world.now(),
  endsAt: null,
  views: 0,
  taps: [],
})

/** What is to be paid for a top spot. It begins to run once all of it is there. */
function billFor({ world, hub }: Sandbox, promotion: Featured, target: Target): Bill {
  const { id, ownerId, targetId, weeks } = promotion
  const { title } = 'listing' in target ? target.listing : target.activity
  const tell = () => hub.tell(ownerId, 'live', 'live:wallet')
  return {
    id,
    purpose: 'promotion',
    buyerId: ownerId,
    text: `Featured: ${title}`,
    ref: `Featured: ${title}`,
    walletMove: 'promotion',
    payments: promotion.payments,
    dueCents: () => promotion.priceCents - paidIn(promotion.payments),
    refuseUnpayable: () => {
      if (promotion.status !== 'unpaid') refuse(409, 'ALREADY_PROMOTED')
    },
    // The money may come late, when another one runs, the last spot is gone, or the event over.
    isOpen: () => {
      const now = featuredOf(world, target)
      const isFree = now !== null && now.slotsLeft > 0 && (weeks !== null || now.endsAt !== null)
      return promotion.status === 'unpaid' && isFree && !runs(world, targetId, 'featured')
    },
    tell,
    settle: () => {
      const now = world.now()
      const event = featuredOf(world, target)
      promotion.status = 'active'
      promotion.startedAt = event?.startsAt ? Date.parse(event.startsAt) : now
      promotion.endsAt =
        weeks === null ? Date.parse(event?.endsAt ?? '') : featuredQuote(0, weeks, now).endsAt
      tell()
    },
  }
}

/** Buys a top spot. Asked for once more, the one that isn't paid yet is asked for again. */
function startFeatured(sandbox: Sandbox, owner: Person, target: Target, body: Body) {
  const { world } = sandbox
  const featured = featuredOf(world, target)
  if (!featured?.active || (featured.perEvent && !featured.endsAt)) {
    return refuse(409, 'FEATURED_UNAVAILABLE')
  }
  if (featured.slotsLeft <= 0) refuse(409, 'FEATURED_SOLD_OUT')
  const count = countIn(body, 'weeks', [1, FEATURED_MAX_WEEKS])
  const weeks = featured.perEvent ? null : count
  const priceCents = featured.weekCents * (weeks ?? 1)
  const fresh = begun(world, owner, target)

  const unpaid = promotionsOf(world).find(
    (promotion): promotion is Featured =>
      promotion.kind === 'featured' &&
      promotion.targetId === fresh.targetId &&
      promotion.status === 'unpaid' &&
      promotion.weeks === weeks,
  )
  const promotion: Featured = unpaid ?? {
    ...fresh,
    kind: 'featured',
    status: 'unpaid',
    weeks,
    priceCents,
    payments: [],
  }
  const bill = billFor(sandbox, promotion, target)

  if (body.pay_with === 'wallet') {
    if (balanceOf(owner) < priceCents) refuse(409, 'INSUFFICIENT_BALANCE')
    if (!unpaid) promotionsOf(world).push(promotion)
    payFromWallet(sandbox, bill, owner)
    return {}
  }
  if (!unpaid) promotionsOf(world).push(promotion)
  return { payment: { attempt_id: payByMpesa(sandbox, bill, owner, owner.phone).id } }
}

/** The bid and the daily limit of a body, in cents. */
export function bidIn({ bid_kes, daily_kes }: Body) {
  const problem = cpcProblem(Number(bid_kes), Number(daily_kes))
  return problem
    ? refuse(400, problem)
    : { bidCents: kes(Number(bid_kes)), dailyCents: kes(Number(daily_kes)) }
}

export function startPromotion(sandbox: Sandbox, owner: Person, target: Target, body: Body) {
  const { world } = sandbox
  const problem = problemOf(world, target)
  if (problem) refuse(409, problem)
  const fresh = begun(world, owner, target)
  const refuseSecond = (kind: StoredPromotion['kind']) => {
    if (runs(world, fresh.targetId, kind)) refuse(409, 'ALREADY_PROMOTED')
  }

  switch (body.kind) {
    case 'featured':
      refuseSecond('featured')
      return startFeatured(sandbox, owner, target, body)
    case 'cpc':
      refuseSecond('cpc')
      promotionsOf(world).push({ ...fresh, kind: 'cpc', ...bidIn(body) })
      return {}
    case 'boost': {
      refuseSecond('boost')
      const boostBps = BOOST_BPS_OPTIONS.find((bps) => bps === body.boost_bps)
      if (!boostBps) return refuse(400, 'BOOST_INVALID')
      promotionsOf(world).push({ ...fresh, kind: 'boost', boostBps })
      return {}
    }
    default:
      return refuse(400, 'VALIDATION_FAILED', { field: 'kind' })
  }
}
