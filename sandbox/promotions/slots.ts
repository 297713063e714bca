import type { AdventureSummary } from '@/core/api/records/activity'
import type { SponsoredListing } from '@/core/api/records/listing'
import { BOOST_BPS_OPTIONS, nairobiDay, SPONSORED_MAX } from '@/rules'

import { findActivities } from '../activities/find'
import { activitiesOf } from '../activities/store'
import { kept } from '../kept'
import { diceFor } from '../listings/dice'
import { placesNear, type Search } from '../listings/find'
import { moveMoney } from '../payments/wallet'
import { personId } from '../people/seed'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { activityProblem } from './eligible'
import { boostedBefore, isShown, promotionsOf, type StoredPromotion } from './store'
import { targetOf } from './view'

/** A Boost of 1% is shown as often as a bid of KES 4. */
const CENTS_PER_BPS = 4

/** What decides who comes first. */
function worthOf(promotion: StoredPromotion): number {
  if (promotion.kind === 'featured') return Infinity
  return promotion.kind === 'cpc' ? promotion.bidCents : promotion.boostBps * CENTS_PER_BPS
}

/** Of what was found, the promoted ones: Featured first, then whoever gives more. */
function sponsoredOf<Found extends { id: string }>(world: World, found: readonly Found[]) {
  const shown = promotionsOf(world)
    .filter((promotion) => isShown(world, promotion))
    .sort((a, b) => (worthOf(a) < worthOf(b) ? 1 : worthOf(a) > worthOf(b) ? -1 : 0))
  const best = new Map<string, StoredPromotion>()
  for (const promotion of shown) {
    if (!best.has(promotion.targetId)) best.set(promotion.targetId, promotion)
  }
  const order = [...best.keys()]
  return found
    .flatMap((item) => {
      const promotion = best.get(item.id)
      return promotion ? [{ item, promotion }] : []
    })
    .sort((a, b) => {
      const [one, other] = [worthOf(a.promotion), worthOf(b.promotion)]
      // Among equals the nearer one stays in front.
      return one === other ? 0 : order.indexOf(a.item.id) - order.indexOf(b.item.id)
    })
    .slice(0, SPONSORED_MAX)
}

export const sponsoredPlaces = (
  world: World,
  search: Search,
  viewer?: Person,
): SponsoredListing[] =>
  sponsoredOf(world, placesNear(world, search, viewer)).map(({ item, promotion }) => ({
    ...item,
    promotion_id: promotion.id,
  }))

const BOOSTED_SHARE = 0.3

/** Some hosts use Boost from the start. Made when somebody first looks, since activities are. */
const boostActivities = kept((world) => {
  const boosted = [...activitiesOf(world).activities.values()].filter(
    (activity) =>
      activity.hostId !== personId('activityHost') &&
      activityProblem(world, activity) === null &&
      diceFor(`promoted ${activity.id}`).chance(BOOSTED_SHARE),
  )
  for (const { id, hostId: ownerId } of boosted) {
    const [boostBps] = BOOST_BPS_OPTIONS
    promotionsOf(world).push(
      boostedBefore(world, { targetId: id, ownerId, isActivity: true, boostBps }),
    )
  }
  return boosted.length
})

export function sponsoredActivities(
  world: World,
  query: Record<string, string>,
): AdventureSummary[] {
  boostActivities(world)
  return sponsoredOf(world, findActivities(world, query)).map(({ item, promotion }) => ({
    ...item,
    promotionId: promotion.id,
  }))
}

/** Counts a tap. By the tap, each new person of a day costs the owner what they bid. */
export function tapped(sandbox: Sandbox, person: Person, promotion: StoredPromotion) {
  const { world } = sandbox
  const today = nairobiDay(world.now())
  const wasHere = promotion.taps.some(
    ({ personId, at }) => personId === person.id && nairobiDay(at) === today,
  )
  const isPaid = promotion.kind === 'cpc' && !wasHere && isShown(world, promotion)
  const costCents = isPaid ? promotion.bidCents : 0
  promotion.taps.push({ personId: person.id, at: world.now(), costCents })
  const target = targetOf(world, promotion)
  const title = target && ('listing' in target ? target.listing : target.activity).title
  moveMoney(sandbox, promotion.ownerId, {
    type: 'promotion',
    amountCents: -costCents,
    notes: `A tap on ${title}`,
  })
}
