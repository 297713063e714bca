import { validateTiers } from '@/rules'

import { textIn, type Body } from '../http'
import { needCheckedId } from '../identity/checks'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { StoredActivity, StoredTier } from './records'
import { datesOf, seatsOn } from './seats'

/** The most tickets of a type that any date has sold. */
const soldOf = (world: World, activity: StoredActivity, tierId: string) =>
  Math.max(0, ...datesOf(world, activity.id).map((date) => seatsOn(world, date).soldOf(tierId)))

const tierIn = (body: Body): StoredTier => ({
  id: body.id === undefined ? newId() : textIn(body, 'id'),
  name: textIn(body, 'name').trim(),
  priceCents: Number(body.price_cents),
  capacity: Number(body.capacity),
  perks: body.perks === undefined ? null : textIn(body, 'perks'),
  active: body.active === true,
  salesEndAt: body.sales_end_at === undefined ? null : Date.parse(textIn(body, 'sales_end_at')),
})

/** Reads ticket types, of which only those on sale have to be in order. */
export function tiersIn(list: unknown, capacity: number): StoredTier[] {
  if (!Array.isArray(list)) return refuse(400, 'VALIDATION_FAILED', { field: 'tiers' })
  const tiers = (list as Body[]).map(tierIn)
  const problem = validateTiers(
    tiers.filter(({ active }) => active),
    capacity,
  )
  return problem ? refuse(400, problem) : tiers
}

/** Puts new ticket types in place of an event's. One that sold tickets is never lost: it stops. */
export function changeTiers(
  world: World,
  activity: StoredActivity,
  host: Person,
  { tiers: list }: Body,
) {
  if (activity.kind !== 'event' || !activity.ticketing) refuse(409, 'VALIDATION_FAILED')
  if (activity.status === 'ended') refuse(409, 'ADVENTURE_ENDED')
  const kept = new Set(activity.tiers.map(({ id }) => id))
  const sold = (tier: StoredTier) => (kept.has(tier.id) ? soldOf(world, activity, tier.id) : 0)

  const wanted = tiersIn(list, activity.capacity)
  if (wanted.some(({ priceCents }) => priceCents > 0)) needCheckedId(host)
  const hasUnknown = (list as Body[]).some(({ id }) => id !== undefined && !kept.has(String(id)))
  if (hasUnknown) refuse(404, 'NOT_FOUND')
  if (wanted.some((tier) => tier.active && tier.capacity < sold(tier))) {
    refuse(409, 'CAPACITY_BELOW_TAKEN')
  }
  const left = activity.tiers
    .filter((tier) => sold(tier) > 0 && !wanted.some(({ id }) => id === tier.id))
    .map((tier) => ({ ...tier, active: false }))
  const all = [...wanted, ...left]
  const places = all.reduce((sum, tier) => sum + (tier.active ? tier.capacity : sold(tier)), 0)
  if (places > activity.capacity) refuse(400, 'TIERS_OVER_CAPACITY')
  activity.tiers = all
}
