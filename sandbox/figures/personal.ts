import type { PersonalInsights, TimeOfDay } from '@/core/api/records/figures'
import { eatDateOf, eatSlot, monthStart } from '@/rules'

import type { Person, World } from '../world'
import { bookingsOfHost, earnedFromActivities, earnedSince } from './earnings'
import { outingsOf, spendingOf, type Outing, type Spending } from './outings'

/** How many categories and places are told. */
const TOP = 5
const SATURDAY = 5

const monthOf = (at: number) => eatDateOf(at).slice(0, 7)

/** The first moments of this month and those before it, the oldest first. */
function monthStarts(now: number, count: number): number[] {
  const starts = [monthStart(now)]
  while (starts.length < count) starts.unshift(monthStart((starts[0] ?? 0) - 1))
  return starts
}

/** What somebody has spent and earned in so many months, this one included, and how they go out. */
export function insightsFor(world: World, person: Person, months: number): PersonalInsights {
  const starts = monthStarts(world.now(), months)
  const from = starts[0] ?? 0
  const outings = outingsOf(world, person).filter(({ at }) => at >= from)
  const spending = spendingOf(world, person).filter(({ at }) => at >= from)

  const hosted = bookingsOfHost(world, person.id)
  const earnedFrom = (at: number) =>
    earnedSince(hosted, at) + earnedFromActivities(world, person.id, at)
  const series = starts.map((start, nth) => {
    const next = starts[nth + 1]
    const month = monthOf(start)
    return {
      month,
      spentCents: centsOf(spending.filter(({ at }) => monthOf(at) === month)),
      earnedCents: earnedFrom(start) - (next === undefined ? 0 : earnedFrom(next)),
      count: outings.filter(({ at }) => monthOf(at) === month).length,
    }
  })

  const totals = {
    count: outings.length,
    spentCents: centsOf(spending),
    earnedCents: earnedFrom(from),
  }
  const byDay = Array.from({ length: 7 }, (_, day) => countOn(outings, (dow) => dow === day))
  const isWeekend = (dow: number) => dow >= SATURDAY
  const weekend = countOn(outings, isWeekend)
  const weekendSpentCents = centsOf(spending.filter(({ forAt }) => isWeekend(eatSlot(forAt).dow)))
  return {
    thisMonth: thisMonthOf(series, Date.parse(person.record.member_since ?? '')),
    series,
    totals: { ...totals, avgPerMonth: Math.round((totals.count / months) * 10) / 10 },
    earns: Boolean(person.record.is_owner) || totals.earnedCents > 0,
    byDay,
    weekdays: {
      weekday: outings.length - weekend,
      weekend,
      weekdaySpentCents: totals.spentCents - weekendSpentCents,
      weekendSpentCents,
    },
    byTimeOfDay: timesOf(outings),
    categories: categoriesOf(outings, spending),
    places: placesOf(outings),
  }
}

const centsOf = (spending: readonly Spending[]) =>
  spending.reduce((sum, { cents }) => sum + cents, 0)

const countOn = (outings: readonly Outing[], isMeant: (dow: number) => boolean) =>
  outings.filter(({ at }) => isMeant(eatSlot(at).dow)).length

/** Somebody who wasn't here a month ago has nothing to compare with. */
function thisMonthOf(
  series: PersonalInsights['series'],
  memberSince: number,
): PersonalInsights['thisMonth'] {
  const [before, current] = series.slice(-2)
  if (!before || !current) throw new Error('insights are about three months at least')
  const isNew = monthOf(memberSince || 0) === current.month
  return {
    ...current,
    prevSpentCents: isNew ? null : before.spentCents,
    prevEarnedCents: isNew ? null : before.earnedCents,
    prevCount: isNew ? null : before.count,
  }
}

function timeOf(at: number): TimeOfDay {
  const { hour } = eatSlot(at)
  if (hour >= 21 || hour < 5) return 'night'
  if (hour >= 17) return 'evening'
  return hour >= 12 ? 'afternoon' : 'morning'
}

function timesOf(outings: readonly Outing[]): PersonalInsights['byTimeOfDay'] {
  const times = { morning: 0, afternoon: 0, evening: 0, night: 0 }
  for (const { at } of outings) times[timeOf(at)] += 1
  return times
}

/** Also what was paid for and not gone to, or not yet: together they are all that was spent. */
function categoriesOf(outings: readonly Outing[], spending: readonly Spending[]) {
  return [...new Set([...outings, ...spending].map(({ category }) => category))]
    .map((name) => ({
      name,
      count: outings.filter(({ category }) => category === name).length,
      spentCents: centsOf(spending.filter(({ category }) => category === name)),
    }))
    .sort((a, b) => b.count - a.count || b.spentCents - a.spentCents)
    .slice(0, TOP)
}

/** Where somebody has been more than once. */
function placesOf(outings: readonly Outing[]) {
  const counts = new Map<string, number>()
  for (const { place } of outings) if (place) counts.set(place, (counts.get(place) ?? 0) + 1)
  return [...counts]
    .map(([name, count]) => ({ name, count }))
    .filter(({ count }) => count > 1)
    .sort((a, b) => b.count - a.count)
    .slice(0, TOP)
}
