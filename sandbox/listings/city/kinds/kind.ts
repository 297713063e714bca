import type { Listing } from '@/core/api/records/listing'
import type { OpeningHours, PriceRule } from '@/rules'

import type { Dice } from '../../dice'
import type { Neighbourhood } from '../neighbourhoods'

export type Range = readonly [low: number, high: number]

/** What the places of one category have in common, for the many that nobody wrote by hand. */
export type Kind = {
  /** How many of them the city has. */
  count: number
  /** With {area}, {street}, {word} and {person} to fill in. */
  titles: readonly string[]
  /** Everywhere when absent. */
  areas?: readonly Neighbourhood[]
  /** Null never closes. */
  hours: readonly (OpeningHours | null)[]
  /** In whole shillings, before the area's price level. */
  kes: { hour?: Range; day?: Range; month?: Range; dayPass?: Range }
  /** Of ten visits. */
  sellsPacks?: true
  /** How many can book at the same time. */
  capacity?: readonly number[]
  /** The first sentence of the description, and what else may be said. */
  about: readonly string[]
  facts: readonly string[]
  /** Some of the places change their prices by the hour; these are the ways. */
  priceRules?: readonly (readonly PriceRule[])[]
  /** What only this category has. */
  more?: (dice: Dice) => Partial<Listing>
}

const MINUTES_PER_HOUR = 60
type Hours = readonly [opens: number, closes: number] | null

/** Hours of the clock: week([6, 22], [7, 20], null) is shut on Sundays. */
export function week(weekdays: Hours, saturday = weekdays, sunday = saturday): OpeningHours {
  const inMinutes = (hours: Hours) =>
    hours && ([hours[0] * MINUTES_PER_HOUR, hours[1] * MINUTES_PER_HOUR] as const)
  const day = inMinutes(weekdays)
  return { 0: day, 1: day, 2: day, 3: day, 4: day, 5: inMinutes(saturday), 6: inMinutes(sunday) }
}

const at = (hour: number) => hour * MINUTES_PER_HOUR

export const EVENING_PEAK: PriceRule = {
  kind: 'weekly',
  days: [0, 1, 2, 3, 4],
  from: at(18),
  to: at(22),
  adjustBps: 2500,
  label: 'Evening peak',
}
export const WEEKEND_PEAK: PriceRule = {
  kind: 'weekly',
  days: [5, 6],
  from: at(8),
  to: at(20),
  adjustBps: 1500,
  label: 'Weekend',
}
export const QUIET_MORNINGS: PriceRule = {
  kind: 'weekly',
  days: [0, 1, 2, 3, 4],
  from: at(8),
  to: at(15),
  adjustBps: -2000,
}
