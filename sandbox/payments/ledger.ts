import { familyMonthStart } from '@/rules'

import { kept } from '../kept'
import type { World } from '../world'
import type { Bought } from './bill'
import { leftOf, type Payment } from './records'

type Entry = { buyerId: string; bought: Bought; payment: Payment }

/** What others have paid for people, whatever it was for: limits count from here. */
const ledgerOf = kept((): Entry[] => [])

export const noteSpending = (world: World, entry: Entry) => void ledgerOf(world).push(entry)

/** What was spent for somebody since the first of the month, less what went back. */
export const spentThisMonth = (world: World, counts: (entry: Entry) => boolean): number =>
  ledgerOf(world)
    .filter((entry) => entry.payment.at >= familyMonthStart(world.now()) && counts(entry))
    .reduce((sum, { payment }) => sum + leftOf(payment), 0)
