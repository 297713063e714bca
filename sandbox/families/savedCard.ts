import { tellApps } from '../notifications/push'
import { askForMoney } from '../payments/attempts'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { familyOf } from './families'

/** Opens a page that takes the card down. What is charged to check it comes back at once. */
export function saveCard(sandbox: Sandbox, payer: Person) {
  const { world } = sandbox
  const family = familyOf(world, payer)
  if (family.card?.paused) refuse(409, 'FAMILY_CARD_PAUSED')
  return askForMoney(sandbox, {
    by: 'card',
    phone: '',
    payerId: payer.id,
    amountCents: 0,
    forId: payer.id,
    purpose: 'family-card',
    text: 'A card for your family’s bookings',
    spend: () => {
      family.card = { brand: 'Visa', last4: '4010', exp_month: 12, exp_year: 2030, paused: false }
      tellApps(sandbox, payer.id, '/family')
      return true
    },
    onFail: () => {},
  })
}

/** What ZUVO is arguing about with a bank can’t be removed meanwhile. */
export function removeCard({ world }: Sandbox, payer: Person) {
  const family = familyOf(world, payer)
  if (family.card?.paused) refuse(409, 'FAMILY_CARD_PAUSED')
  family.card = null
}
