import { familyMonthStart } from '@/rules'

import { kept } from '../kept'
import type { World } from '../world'
import type { Bill, Bought } from './bill'
import { leftOf, type Payment } from './records'

type Entry = {
  buyerId: string
  bought: Bought
  payment: Payment
  /** When the payer took it on, if that was with an earlier payment. */
  agreedAt?: number
  /** What they will pay for it besides. */
  laterCents?: Bill['laterCents']
}

/** What others have paid for people, whatever it was for: limits count from here. */
const ledgerOf = kept((): Entry[] => [])

export const noteSpending = (world: World, entry: Entry) => void ledgerOf(world).push(entry)

/** The rest will cost the payer as much less, by a host's rate, as the first part did. */
const promised = ({ payment, laterCents }: Entry) =>
  ((laterCents?.() ?? 0) * (payment.amountCents - (payment.discountCents ?? 0))) /
  payment.amountCents

/**
 * What was spent for somebody since the first of the month, less what went back. What is paid in two
 * parts counts whole from the first one on.
 */
export const spentThisMonth = (world: World, counts: (entry: Entry) => boolean): number =>
  ledgerOf(world)
    .filter(
      (entry) =>
        (entry.agreedAt ?? entry.payment.at) >= familyMonthStart(world.now()) && counts(entry),
    )
    .reduce((sum, entry) => sum + leftOf(entry.payment) + Math.round(promised(entry)), 0)
