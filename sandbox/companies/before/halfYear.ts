import { addDays, DAY_MS, eatDateAt, eatDateOf, eatSlot, MINUTE_MS, type DateText } from '@/rules'

import { noActivities } from '../../activities/records'
import { activitiesOf } from '../../activities/store'
import { apartOf } from '../../bookings/before/apart'
import { cancel } from '../../bookings/cancel'
import type { StoredBooking } from '../../bookings/records'
import { releaseUnpaid } from '../../bookings/release'
import { diceFor } from '../../listings/dice'
import { noteEarlier, spendingOf } from '../../payments/ledger'
import { answerRequest, followRequests } from '../../payments/requests'
import { canSignIn, personId } from '../../people/seed'
import type { Person, World } from '../../world'
import { whatColleaguesBook, type Bookable } from '../colleagues'
import type { Company } from '../records'
import { companyId, FREIGHT_FLOAT_CENTS } from '../seed'
import { payIntoCompany } from '../wallet'
import { askToPay, HABITS } from './habits'
import { isThere } from './isThere'
import { sandboxThen } from './then'

const DAYS = 182
const WORKDAYS_A_MONTH = 21

const WHO_BOOKS: { personId: string; books: Bookable[] }[] = [
  { personId: personId('booker'), books: ['desk', 'bay', 'room'] },
  { personId: personId('approver'), books: ['bay'] },
  ...whatColleaguesBook(),
]

/**
 * Half a year of Mwamba Freight, from which all its figures are counted. It takes a moment, so that
 * it happens when somebody first opens the company.
 */
export function liveHalfYear(world: World) {
  const company = world.companies.get(companyId('freight'))
  if (!company || isThere(world).halfYear) return
  isThere(world).halfYear = true
  const before: Company = {
    ...company,
    status: 'active',
    walletCents: 0,
    transactions: [],
    card: { ...company.card, mode: 'off' },
    members: company.members.map((member) => ({ ...member, pausedAt: null })),
  }
  const then = halfYearOf(world, before)
  company.transactions.push(...before.transactions)
  noteEarlier(world, spendingOf(then))
  for (const [id, request] of then.requests) world.requests.set(id, request)
  for (const [id, booking] of then.bookings) apartOf(world).set(id, booking)
}

/** What somebody has booked there. Others needn't wait for the half year to be lived through. */
export function bookedAtWork(world: World, { id }: Person): StoredBooking[] {
  if (!WHO_BOOKS.some(({ personId }) => personId === id)) return []
  liveHalfYear(world)
  return [...apartOf(world).values()].filter(({ renterId }) => renterId === id)
}

function halfYearOf(world: World, company: Company): World {
  const today = eatDateOf(world.now())
  const dice = diceFor('half a year of freight')
  const then = sandboxThen(world, company, {
    from: world.now() - DAYS * DAY_MS,
    firstNumber: 200_001,
  })
  // The classes of today, with dates of their own.
  const { activities } = activitiesOf(world)
  activitiesOf.begin(then.world, { ...noActivities(), activities })

  /** Accounts brings the wallet back to what it always begins with. */
  const fillUp = () =>
    payIntoCompany(then.world, company.id, {
      type: 'bank_transfer',
      channel: 'bank_transfer',
      notes: company.ref,
      amountCents: FREIGHT_FLOAT_CENTS - company.walletCents,
    })

  let ahead: StoredBooking[] = []
  const finish = () => {
    then.finish(ahead)
    ahead = ahead.filter(({ status }) => status === 'confirmed')
  }

  function book(date: DateText, id: string, { hold, notes }: (typeof HABITS)[Bookable]) {
    const person = then.world.people.get(id)
    const bill = person && hold(then, person, date)
    if (!bill) return
    if (company.walletCents < bill.dueCents()) fillUp()
    const note = notes[dice.between(0, notes.length - 1)]
    const request = askToPay(then, company, person, bill, note)
    then.passUntil(then.world.now() + dice.between(2, 9) * MINUTE_MS)
    const booking = then.world.bookings.get(bill.id)
    if (!booking) return
    ahead.push(booking)
    if (request && dice.chance(0.1)) {
      releaseUnpaid(then, booking, 'payment_failed')
      followRequests(then)
    } else if (request) {
      answerRequest(then, request, dice.chance(0.12) ? 'declined' : 'approved')
    } else if (dice.chance(0.06)) {
      cancel(then, booking, person)
    }
  }

  for (let daysAgo = DAYS - 1; daysAgo > 1; daysAgo--) {
    const date = addDays(today, -daysAgo)
    // At three in the afternoon, for the next day.
    then.passUntil(eatDateAt(date, -9 * 60))
    finish()
    const isWeekend = eatSlot(eatDateAt(date, 0)).dow > 4
    if (isWeekend) continue
    const isThisMonth = date.slice(0, 7) === today.slice(0, 7)
    for (const { personId: id, books } of WHO_BOOKS) {
      // Whoever tries the app out has the whole month before them.
      if (isThisMonth && canSignIn(id)) continue
      for (const habit of books.map((one) => HABITS[one])) {
        if (dice.chance(habit.timesAMonth / WORKDAYS_A_MONTH)) book(date, id, habit)
      }
    }
  }
  then.passUntil(eatDateAt(today, -7 * 60))
  finish()
  fillUp()
  return then.world
}
