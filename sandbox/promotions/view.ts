import type { Promotion, PromotionOptions } from '@/core/api/records/promotion'
import {
  activityGroupOf,
  BOOST_BPS_OPTIONS,
  bpsLabel,
  CPC_DEFAULT_BID_KES,
  DEFAULT_CPC_LIMITS,
  DEFAULT_PROMOTION_PRICES,
  distanceMetres,
  FEATURED_MAX_WEEKS,
  featuredEventQuote,
  groupOf,
  kes,
  nairobiDay,
  pricedPerEvent,
  type PromotionGroup,
} from '@/rules'

import type { StoredActivity } from '../activities/records'
import { activitiesOf } from '../activities/store'
import { nextDateOf } from '../activities/view'
import { isoOrNull } from '../http'
import { NEIGHBOURHOOD_NAMES, NEIGHBOURHOODS } from '../listings/city/neighbourhoods'
import type { StoredListing } from '../listings/records'
import { openAttempt } from '../payments/attempts'
import { paidIn } from '../payments/records'
import { balanceOf } from '../payments/wallet'
import type { Person, World } from '../world'
import { activityProblem, placeProblem } from './eligible'
import { isRunning, promotionsOf, spentOn, type StoredPromotion } from './store'

/** What can be promoted. */
export type Target = { listing: StoredListing } | { activity: StoredActivity }

const recordOf = (target: Target) => ('listing' in target ? target.listing : target.activity)

export const targetOf = (
  world: World,
  { targetId, isActivity }: Pick<StoredPromotion, 'targetId' | 'isActivity'>,
): Target | undefined => {
  const activity = isActivity ? activitiesOf(world).activities.get(targetId) : undefined
  if (activity) return { activity }
  const listing = world.listings.get(targetId)
  return listing && { listing }
}

const GROUP_LABEL: Record<PromotionGroup, string> = {
  sports: 'Sports',
  car: 'Cars',
  parking: 'Parking',
  workspace: 'Workspaces',
  venue: 'Venues',
  stays: 'Stays',
  services: 'Services',
  adventures: 'Adventures',
  classes: 'Classes',
  events: 'Events',
}

/** Null for aircraft, of which none are promoted. */
function groupOfTarget(target: Target): PromotionGroup | null {
  if ('activity' in target) return activityGroupOf(target.activity.kind)
  const group = groupOf(target.listing.category)
  return group === 'aircraft' ? null : group
}

/** The part of the city that it is in, or nearest to. */
function areaOfTarget(target: Target): string | null {
  const { latitude: lat, longitude: lng } = recordOf(target)
  if (lat === null || lng === null) return null
  const away = (name: (typeof NEIGHBOURHOOD_NAMES)[number]) =>
    distanceMetres({ lat, lng }, NEIGHBOURHOODS[name])
  return [...NEIGHBOURHOOD_NAMES].sort((a, b) => away(a) - away(b))[0] ?? null
}

export const problemOf = (world: World, target: Target) =>
  'listing' in target
    ? placeProblem(world, target.listing)
    : activityProblem(world, target.activity)

const isAskedFor = (world: World, { id }: StoredPromotion) =>
  openAttempt(world, id, 'promotion') !== undefined

/** Of the spots of its group and area, those that nobody has, nor anybody else is about to pay for. */
function spotsLeft(world: World, target: Target, slots: number): number {
  const [group, area, { id }] = [groupOfTarget(target), areaOfTarget(target), recordOf(target)]
  const taken = promotionsOf(world).filter((promotion) => {
    if (promotion.kind !== 'featured') return false
    const isWanted = promotion.targetId !== id && isAskedFor(world, promotion)
    if (!isRunning(world, promotion) && !isWanted) return false
    const other = targetOf(world, promotion)
    return other && groupOfTarget(other) === group && areaOfTarget(other) === area
  })
  return Math.max(0, slots - taken.length)
}

/** What the top spot costs there, and whether there is one. */
export function featuredOf(world: World, target: Target): PromotionOptions['featured'] {
  const group = groupOfTarget(target)
  if (!group) return null
  const { weekKes, slots } = DEFAULT_PROMOTION_PRICES[group]
  const perEvent = pricedPerEvent(group)
  const next = 'activity' in target ? nextDateOf(world, target.activity) : undefined
  const run = perEvent && next ? featuredEventQuote(weekKes, next.startAt, world.now()) : null
  return {
    active: true,
    perEvent,
    weekCents: kes(weekKes),
    maxWeeks: FEATURED_MAX_WEEKS,
    slots,
    slotsLeft: spotsLeft(world, target, slots),
    startsAt: isoOrNull(run?.startsAt),
    endsAt: isoOrNull(run?.endsAt),
  }
}

function statusOf(world: World, promotion: StoredPromotion): Promotion['status'] {
  const { status } = promotion
  if (status === 'unpaid') return isAskedFor(world, promotion) ? 'pending_payment' : 'cancelled'
  if (status === 'stopped') return 'cancelled'
  return isRunning(world, promotion) ? status : 'ended'
}

/** What people bought whom its card had led there, and kept. */
function boughtThrough(world: World, { id, targetId, isActivity }: StoredPromotion) {
  if (isActivity) {
    return [...activitiesOf(world).tickets.values()]
      .filter(
        ({ activityId, status, brought }) =>
          activityId === targetId && status === 'confirmed' && brought?.promotionId === id,
      )
      .map(({ payments, brought }) => ({ cents: paidIn(payments), brought }))
  }
  return [...world.bookings.values()]
    .filter(
      ({ status, inside }) => inside.brought?.promotionId === id && !status.startsWith('cancelled'),
    )
    .map(({ baseAmount, inside }) => ({ cents: baseAmount, brought: inside.brought }))
}

export function promotionView(world: World, promotion: StoredPromotion): Promotion {
  const { id, kind, targetId, isActivity, endsAt, views, taps } = promotion
  const target = targetOf(world, promotion)
  const bought = boughtThrough(world, promotion)
  return {
    id,
    kind,
    status: statusOf(world, promotion),
    listingId: isActivity ? null : targetId,
    adventureId: isActivity ? targetId : null,
    listingTitle: target ? recordOf(target).title : '',
    weeks: kind === 'featured' ? promotion.weeks : null,
    endsAt: isoOrNull(endsAt),
    views,
    taps: taps.length,
    bookings: bought.length,
    bookedCents: bought.reduce((sum, { cents }) => sum + cents, 0),
    priceCents: kind === 'featured' ? paidIn(promotion.payments) : 0,
    bidCents: kind === 'cpc' ? promotion.bidCents : null,
    dailyBudgetCents: kind === 'cpc' ? promotion.dailyCents : null,
    spentTodayCents: spentOn(nairobiDay(world.now()), promotion),
    chargedTaps: taps.filter(({ costCents }) => costCents > 0).length,
    spentCents: taps.reduce((sum, { costCents }) => sum + costCents, 0),
    boostLabel: kind === 'boost' ? bpsLabel(promotion.boostBps) : '',
    boostFeesCents: bought.reduce((sum, { brought }) => sum + (brought?.feeCents ?? 0), 0),
  }
}

export function promotionOptions(world: World, owner: Person, target: Target): PromotionOptions {
  const group = groupOfTarget(target)
  return {
    ...('activity' in target && { kind: target.activity.kind }),
    groupLabel: group && GROUP_LABEL[group],
    area: areaOfTarget(target),
    problem: problemOf(world, target),
    walletCents: balanceOf(owner),
    featured: featuredOf(world, target),
    boostOptions: BOOST_BPS_OPTIONS.map((bps) => ({ bps, label: bpsLabel(bps) })),
    cpc: { ...DEFAULT_CPC_LIMITS, defaultBidKes: CPC_DEFAULT_BID_KES },
    running: promotionsOf(world)
      .filter(({ targetId }) => targetId === recordOf(target).id)
      .map((promotion) => promotionView(world, promotion))
      .filter(({ status }) => status !== 'ended' && status !== 'cancelled'),
  }
}
