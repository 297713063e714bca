/*
 * Gathers the roads of every group into one list and adds two in which somebody else has used the
 * same phone first. Those two are built by looking roads up by name and nesting the first inside
 * the second as `after`. The lookup runs while this module loads, so a road renamed in its own
 * file makes the import throw.
 */
import { ACTIVITIES } from './roads/activities'
import { AFTERWARDS } from './roads/afterwards'
import { COMPANIES } from './roads/companies'
import { LEAGUES } from './roads/leagues'
import { MESSAGES } from './roads/messages'
import { PROMOTIONS } from './roads/promotions'
import { PURCHASES } from './roads/purchases'
import type { Road } from './roads/road'
import { WITHDRAWALS } from './roads/withdrawals'

const OWN_PHONE: readonly Road[] = [
  ...PURCHASES,
  ...ACTIVITIES,
  ...AFTERWARDS,
  ...PROMOTIONS,
  ...LEAGUES,
  ...COMPANIES,
  ...WITHDRAWALS,
  ...MESSAGES,
]

const roadTo = (name: string) => {
  const road = OWN_PHONE.find((one) => one.name === name)
  if (!road) throw new Error(`No road is called "${name}"`)
  return road
}

/** An amount that nothing else has. */
const ASHAS_CENTS = 432_100

/** On a phone that Asha has just used for something else. */
const afterAsha = (before: string, wanted: string): Road => ({
  ...roadTo(wanted),
  name: `${wanted}, after somebody else on the same phone`,
  after: {
    ...roadTo(before),
    as: 'renter',
    // The balance is set after the road's own `begin`, because that may set one too: the car's
    // puts it at 0.
    begin: async (calm) => {
      const begin = await roadTo(before).begin(calm)
      calm.person.record.wallet_balance_cents = ASHAS_CENTS
      return begin
    },
  },
})

/** Every way on which money moves. */
export const ROADS: readonly Road[] = [
  ...OWN_PHONE,
  afterAsha('a car for two days', 'an hour paid by M-Pesa'),
  afterAsha('a gift to a cause', 'a ticket paid by M-Pesa'),
]
