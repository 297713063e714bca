import {
  BOOST_BPS_OPTIONS,
  boostFeeCents,
  cpcCanServe,
  DAY_MS,
  groupOf,
  nairobiDay,
  PROMOTION_ATTRIBUTION_DAYS,
  PROMOTION_MIN_PHOTOS,
} from '@/rules'

import { idOf } from '../ids'
import { kept } from '../kept'
import { diceFor } from '../listings/dice'
import type { Payment } from '../payments/records'
import { balanceOf } from '../payments/wallet'
import type { World } from '../world'

export type StoredPromotion = {
  id: string
  ownerId: string
  /** Of the place or activity that it shows. */
  targetId: string
  isActivity: boolean
  status: 'unpaid' | 'active' | 'paused' | 'stopped'
  startedAt: number
  endsAt: number | null
  views: number
  taps: { personId: string; at: number; costCents: number }[]
} & (
  | { kind: 'featured'; weeks: number | null; priceCents: number; payments: Payment[] }
  | { kind: 'boost'; boostBps: number }
  | { kind: 'cpc'; bidCents: number; dailyCents: number }
)

/** What a sponsored card has brought in: kept with the booking or ticket. */
export type Brought = { promotionId: string; feeCents: number }

type Boosted = Pick<StoredPromotion, 'ownerId' | 'targetId' | 'isActivity'> & { boostBps: number }

/** Boost that was switched on before the start. */
export const boostedBefore = (world: World, boosted: Boosted): StoredPromotion => ({
  ...boosted,
  id: idOf(`promotion:${boosted.targetId}`),
  status: 'active',
  startedAt: world.now() - 10 * DAY_MS,
  endsAt: null,
  views: 0,
  taps: [],
  kind: 'boost',
})

const PROMOTED_SHARE = 0.12

/** All promotions, of which some places have one by the start. */
export const promotionsOf = kept((world): StoredPromotion[] =>
  [...world.listings.values()].flatMap(({ id, category, images, ownerId }) => {
    const dice = diceFor(`promoted ${id}`)
    const isPromotable = groupOf(category) !== 'aircraft' && images.length >= PROMOTION_MIN_PHOTOS
    if (!isPromotable || !dice.chance(PROMOTED_SHARE)) return []
    const boostBps = dice.pick(BOOST_BPS_OPTIONS)
    return boostedBefore(world, { targetId: id, ownerId, isActivity: false, boostBps })
  }),
)

/** It was started, and neither stopped nor over. */
export const isRunning = ({ now }: World, { status, endsAt }: StoredPromotion) =>
  (status === 'active' || status === 'paused') && (endsAt === null || endsAt > now())

export const spentOn = (day: number, { taps }: StoredPromotion) =>
  taps.reduce((sum, { at, costCents }) => sum + (nairobiDay(at) === day ? costCents : 0), 0)

/** Its card can be shown now. */
export function isShown(world: World, promotion: StoredPromotion): boolean {
  const { status, startedAt, ownerId } = promotion
  if (status !== 'active' || !isRunning(world, promotion) || startedAt > world.now()) return false
  if (promotion.kind !== 'cpc') return true
  const today = nairobiDay(world.now())
  const owner = world.people.get(ownerId)
  return cpcCanServe(
    {
      spentDay: today,
      spentDayCents: spentOn(today, promotion),
      bidCents: promotion.bidCents,
      dailyBudgetCents: promotion.dailyCents,
    },
    owner ? balanceOf(owner) : 0,
    today,
  )
}

/**
 * The promotion that has led somebody to what they have just bought, if they had tapped its card in
 * the last days, and what Boost takes of the money for it.
 */
export function broughtBy(
  world: World,
  personId: string,
  { targetId, cents, mostCents }: { targetId: string; cents: number; mostCents: number },
): Brought | undefined {
  const since = world.now() - PROMOTION_ATTRIBUTION_DAYS * DAY_MS
  const [latest] = promotionsOf(world)
    .filter((promotion) => promotion.targetId === targetId)
    .flatMap((promotion) =>
      promotion.taps
        .filter((tap) => tap.personId === personId && tap.at >= since)
        .map(({ at }) => ({ at, promotion })),
    )
    .sort((a, b) => b.at - a.at)
  if (!latest) return undefined
  const { promotion } = latest
  return {
    promotionId: promotion.id,
    feeCents: promotion.kind === 'boost' ? boostFeeCents(cents, promotion.boostBps, mostCents) : 0,
  }
}
