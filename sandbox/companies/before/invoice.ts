import { addDays, DAY_MS, eatDateAt, eatDateOf, type DateText } from '@/rules'

import { noteSpending, spendingOf } from '../../payments/ledger'
import { personId } from '../../people/seed'
import type { World } from '../../world'
import { companyId } from '../seed'
import { askToPay, HABITS } from './habits'
import { sandboxThen } from './then'

/** The first day of this half of the month: on its eve the last invoice went out. */
function halfBegan(world: World): DateText {
  const today = eatDateOf(world.now())
  return `${today.slice(0, 8)}${today.slice(8) > '15' ? '16' : '01'}` as DateText
}

/** Dennis has met his guests on account, and owes it. */
export function bookOnInvoice(world: World) {
  const company = world.companies.get(companyId('charter'))
  if (!company) return
  const then = sandboxThen(world, company, {
    from: world.now() - 30 * DAY_MS,
    firstNumber: 210_001,
  })
  const person = then.world.people.get(personId('pilot'))
  for (const daysBefore of [9, 6, 3]) {
    const date = addDays(halfBegan(world), -daysBefore)
    then.passUntil(eatDateAt(date, 8 * 60))
    const bill = person && HABITS.room.hold(then, person, date)
    if (bill) askToPay(then, company, person, bill)
  }
  then.passUntil(world.now() - DAY_MS)
  then.finish(then.world.bookings.values())
  for (const [id, booking] of then.world.bookings) world.bookings.set(id, booking)
  for (const entry of spendingOf(then.world)) noteSpending(world, entry)
}
