import type { FamilyActivityItem, FamilyStatement } from '@/core/api/records/family'

import { monthStartOf } from '../companies/statement'
import { iso } from '../http'
import { costOf, spendingOf, spentAt, spentThisMonth, type Entry } from '../payments/ledger'
import type { World } from '../world'
import type { Family } from './records'

const isPaidBy =
  ({ payerId }: Family) =>
  ({ payment }: Entry) =>
    payment.by === 'family' && payment.payerId === payerId

/** What somebody has cost the family since the first of the month. */
export const spentFor = (world: World, family: Family, personId: string) =>
  spentThisMonth(world, (entry) => isPaidBy(family)(entry) && entry.buyerId === personId)

const itemOf = ({ item, payment }: Entry): FamilyActivityItem[] =>
  item
    ? [
        {
          kind: item.type,
          id: item.id,
          title: item.title,
          when: iso(item.startsAt),
          amount_cents: payment.amountCents,
          refunded_cents: payment.refundedCents ?? 0,
          shares_back_cents: payment.sharesBackCents ?? 0,
          paid_at: iso(payment.at),
          status: item.status(),
        },
      ]
    : []

/** What the family has paid for somebody, the latest first. */
export const activityOf = (world: World, family: Family, personId: string) =>
  spendingOf(world)
    .filter((entry) => isPaidBy(family)(entry) && entry.buyerId === personId)
    .flatMap(itemOf)
    .reverse()

/** A refund comes off the month of its payment, as it does in the limits. */
export function statementOf(world: World, family: Family, month: string): FamilyStatement {
  const [from, until] = [monthStartOf(month), monthStartOf(month, 1)]
  const entries = spendingOf(world)
    .filter(isPaidBy(family))
    .filter((entry) => spentAt(entry) >= from && spentAt(entry) < until)
  const sumOf = (some: readonly Entry[]) => some.reduce((sum, entry) => sum + costOf(entry), 0)
  const people = [...new Set(entries.map(({ buyerId }) => buyerId))].map((personId) => {
    const theirs = entries.filter(({ buyerId }) => buyerId === personId)
    // Whoever has left since still has cost something.
    const place = family.relatives.find((relative) => relative.personId === personId)
    return {
      id: place?.id ?? personId,
      name: world.people.get(personId)?.record.full_name ?? 'Somebody',
      net_cents: sumOf(theirs),
      monthly_limit_cents: place?.monthlyLimitCents ?? null,
      items: theirs.flatMap(itemOf).map(({ when: _, status: __, ...item }) => item),
    }
  })
  return { month, total_cents: sumOf(entries), people }
}
