import { monthStart } from '@/rules'

import { kept } from '../kept'
import type { World } from '../world'
import type { Bill, Bought } from './bill'
import { leftOf, type Payment } from './records'

export type Entry = {
  buyerId: string
  bought: Bought
  /** What it was, for those who look at the bill later. */
  item?: {
    type: 'booking' | 'ticket' | 'pass'
    id: string
    title: string
    startsAt: number
    status: () => string
  }
  /** The company’s own word for where it belongs. */
  costCentre?: string
  payment: Payment
  /** When the payer took it on, if that was with an earlier payment. */
  agreedAt?: number
  /** What they will pay for it besides. */
  laterCents?: Bill['laterCents']
}

/** What others have paid for people, whatever it was for: limits count from here. */
const ledgerOf = kept((): Entry[] => [])

export const noteSpending = (world: World, entry: Entry) => void ledgerOf(world).push(entry)

/** The same of a time before all that it knows. */
export const noteEarlier = (world: World, entries: readonly Entry[]) =>
  void ledgerOf(world).unshift(...entries)

/** The rest will cost the payer as much less, by a host's rate, as the first part did. */
const promised = ({ payment, laterCents }: Entry) =>
  ((laterCents?.() ?? 0) * (payment.amountCents - (payment.discountCents ?? 0))) /
  payment.amountCents

/** All that was paid for people, the latest last. */
export const spendingOf = (world: World): readonly Entry[] => ledgerOf(world)

/** When it counts: a refund comes off the month of its payment. */
export const spentAt = ({ agreedAt, payment }: Entry) => agreedAt ?? payment.at

/** What it has cost in the end. */
export const costOf = (entry: Entry) => leftOf(entry.payment) + Math.round(promised(entry))

/**
 * What was spent for somebody since the first of the month, less what went back. What is paid in two
 * parts counts whole from the first one on.
 */
export function spentThisMonth(world: World, counts: (entry: Entry) => boolean): number {
  const from = monthStart(world.now())
  return ledgerOf(world)
    .filter((entry) => spentAt(entry) >= from && counts(entry))
    .reduce((sum, entry) => sum + costOf(entry), 0)
}

/** Entries by what they are for: something that is paid in two parts was booked once. */
export function itemsIn(entries: readonly Entry[]): Entry[][] {
  const items = new Map<unknown, Entry[]>()
  for (const entry of entries) {
    const key = entry.item?.id ?? entry
    items.set(key, [...(items.get(key) ?? []), entry])
  }
  return [...items.values()]
}

export const countIn = (entries: readonly Entry[]) => itemsIn(entries).length
