import { addDays, eatDateAt, eatDateOf, eatSlot, HOUR_MS, type DateText } from '@/rules'

import { newDate } from '../../activities/dates'
import { join } from '../../activities/join'
import { activityId } from '../../activities/named'
import { addDate } from '../../activities/records'
import { activitiesOf } from '../../activities/store'
import { ticketBill } from '../../activities/tickets'
import { billOf } from '../../bookings/bill'
import { holdBooking } from '../../bookings/hold'
import { KINDS } from '../../bookings/kinds/kinds'
import type { Body } from '../../http'
import { idOf } from '../../ids'
import type { Bill } from '../../payments/bill'
import type { PaymentRequest } from '../../payments/records'
import { Refusal } from '../../refusal'
import type { Sandbox } from '../../sandbox'
import type { Person, World } from '../../world'
import type { Bookable } from '../colleagues'
import { payWithCompany } from '../pay'
import type { Company } from '../records'

/** Null when it is refused: a time may be taken, or somebody’s allowance used up. */
function unlessRefused<Result>(act: () => Result): Result | null {
  try {
    return act()
  } catch (error) {
    if (error instanceof Refusal) return null
    throw error
  }
}

/** Has the company pay, as the app would. Gives the request where somebody has to approve it. */
export function askToPay(
  sandbox: Sandbox,
  { id }: Company,
  person: Person,
  bill: Bill,
  note?: string,
): PaymentRequest | undefined {
  const paid = unlessRefused(() =>
    payWithCompany(sandbox, bill, person, { company_id: id, request_approval: true, note }),
  )
  return paid?.pendingApproval && [...sandbox.world.requests.values()].at(-1)
}

/** Holds something for a day, as the app would, and gives what is to be paid. Null: not that day. */
type Hold = (sandbox: Sandbox, person: Person, date: DateText) => Bill | null

function placeCalled(world: World, wanted: string): string {
  for (const { id, title } of world.listings.values()) if (title === wanted) return id
  throw new Error(`${wanted} is gone`)
}

const at =
  (place: string, kind: 'hours' | 'dayPass', timeOn: (date: DateText) => Body): Hold =>
  (sandbox, person, date) =>
    unlessRefused(() => {
      const wanted = { listing_id: placeCalled(sandbox.world, place), ...timeOn(date) }
      const deal = KINDS[kind].deal(sandbox.world, person, wanted)
      return billOf(sandbox, holdBooking(sandbox, person, deal))
    })

const hours = (place: string, from: number, count: number) =>
  at(place, 'hours', (date) => {
    const start = eatDateAt(date, from * 60)
    return {
      start: new Date(start).toISOString(),
      end: new Date(start + count * HOUR_MS).toISOString(),
    }
  })

const dayPass = (place: string) => at(place, 'dayPass', (date) => ({ date, people: 1 }))

const OWN_TICKET = {
  spots: 1,
  tierId: null,
  waitlist: false,
  companyId: null,
  usePass: false,
  emergencyName: 'Mwamba Freight',
  emergencyPhone: '0701 000 799',
  acceptsRisk: true,
}

const weeklyClass =
  (title: string): Hold =>
  (sandbox, person, date) => {
    const activities = activitiesOf(sandbox.world)
    const activity = activities.activities.get(activityId(title))
    if (!activity) throw new Error(`there is no ${title}`)
    const [hour = 0, minute = 0] = activity.startTime.split(':').map(Number)
    const startAt = eatDateAt(date, hour * 60 + minute)
    const dayFromSunday = (eatSlot(startAt).dow + 1) % 7
    if (!activity.weekdays.some((day) => day === dayFromSunday)) return null
    const id = idOf(`date:${activity.id}:${startAt}`)
    if (!activities.dates.has(id))
      addDate(activities, newDate(id, activity, startAt, sandbox.world.now()))
    return unlessRefused(() => ticketBill(sandbox, join(sandbox, person, id, OWN_TICKET)))
  }

/** `notes` are for whoever has to approve it. */
type Habit = { timesAMonth: number; hold: Hold; notes: readonly string[] }
const habit = (timesAMonth: number, hold: Hold, ...notes: string[]): Habit => ({
  timesAMonth,
  hold,
  notes,
})

export const HABITS: Readonly<Record<Bookable, Habit>> = {
  bay: habit(1.5, hours('Chui Parking, Bunyala Road', 8, 9)),
  desk: habit(1, hours('Hospital Road Shared Desks', 9, 3)),
  room: habit(
    0.5,
    hours('Meeting room, Hospital Road', 10, 2),
    'Six people from the port, and our own room leaks.',
    'Quarterly numbers, with the bank.',
  ),
  lorry: habit(
    0.3,
    hours('Blue flatbed truck, CBD', 8, 24),
    'Ours is on the jacks again.',
    'Two loads for Thika, and one lorry.',
  ),
  gym: habit(1.5, dayPass('South B Iron Room')),
  pool: habit(1, dayPass('Upper Hill Swimming Pool')),
  yoga: habit(3, weeklyClass('Chair yoga at the office')),
  court: habit(1, hours('Matumbato Road Tennis Courts', 18, 1)),
}

/** Holds it for the first day from tomorrow on which that can be had. */
export function holdSoon(sandbox: Sandbox, person: Person, what: Bookable): Bill | null {
  const today = eatDateOf(sandbox.world.now())
  for (let inDays = 1; inDays <= 7; inDays++) {
    const bill = HABITS[what].hold(sandbox, person, addDays(today, inDays))
    if (bill) return bill
  }
  return null
}
