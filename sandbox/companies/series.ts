import { companySpendProblem, DAY_MS, RECURRING_MAX_WEEKS, RECURRING_MIN_WEEKS } from '@/rules'

import { billOf } from '../bookings/bill'
import { addBooking, releaseReplaced } from '../bookings/hold'
import { priceBooking, wantedFrom, type TimeRequest, type Wanted } from '../bookings/kinds/hours'
import { refuseUnready } from '../bookings/mayBook'
import { newBooking } from '../bookings/newBooking'
import type { StoredBooking } from '../bookings/records'
import { Refusal, refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { budgetOf } from './budget'
import { fundsOf, secureFunds, refill } from './credit'
import { refuseCostCentre, takeDue } from './pay'
import type { Membership } from './rights'

const WEEK_MS = 7 * DAY_MS

/** Books the same time for some weeks, paid at once: all of them or none. */
export function bookSeries(
  sandbox: Sandbox,
  person: Person,
  membership: Membership,
  request: TimeRequest & { weeks: number; costCentre?: string },
): StoredBooking[] {
  const { world } = sandbox
  const { company, member } = membership
  if (member.dependantOf) refuse(403, 'FAMILY_WELLNESS_ONLY')
  refuseCostCentre(company, request.costCentre)

  const times = everyWeek(world, person, request)
  for (const wanted of times) refuseUnready(world, person, wanted)
  const amountCents = priceOf(world, person, times)
  const listing = world.listings.get(request.listingId)
  const problem = companySpendProblem({
    ...budgetOf(world, membership),
    amountCents,
    walletCents: fundsOf(company, listing),
  })
  const isBooker = member.role === 'booker'
  // Whoever approves the others' bookings has nobody to ask.
  if (problem === 'COMPANY_WALLET_LOW' || (problem && !isBooker)) refuse(409, problem)
  const isOverThreshold = amountCents > (company.approvalOverCents ?? Infinity)
  if (problem || (isBooker && isOverThreshold)) refuse(409, 'SERIES_NEEDS_APPROVAL')
  if (!secureFunds(sandbox, company, amountCents, listing)) refuse(409, 'COMPANY_WALLET_LOW')

  const bookings = times.map((wanted) => {
    releaseReplaced(sandbox, person, wanted)
    const booking = addBooking(sandbox, person, priceBooking(world, person, wanted))
    const isPaid = takeDue(sandbox, billOf(sandbox, booking), company, {
      amountCents: booking.totalCharged,
      fromPlan: false,
      costCentre: request.costCentre,
    })
    if (!isPaid) refuse(409, 'COMPANY_WALLET_LOW')
    return booking
  })
  refill(sandbox, company)
  return bookings
}

/** What the company would be charged for all weeks together. */
export const priceSeries = (
  world: World,
  person: Person,
  request: TimeRequest & { weeks: number },
) => priceOf(world, person, everyWeek(world, person, request))

/** Each week costs what it does after those before it, when offers and credit are used up. */
function priceOf(world: World, person: Person, times: readonly Wanted[]): number {
  const tried = times.map((wanted) => {
    const booking = newBooking(world, person, priceBooking(world, person, wanted))
    booking.paymentStarted = true
    world.bookings.set(booking.id, booking)
    return booking
  })
  for (const { id } of tried) world.bookings.delete(id)
  return tried.reduce((sum, { totalCharged }) => sum + totalCharged, 0)
}

function everyWeek(
  world: World,
  person: Person,
  { weeks, ...request }: TimeRequest & { weeks: number },
): Wanted[] {
  if (!Number.isInteger(weeks) || weeks < RECURRING_MIN_WEEKS || weeks > RECURRING_MAX_WEEKS) {
    refuse(400, 'INVALID_WEEKS')
  }
  const taken: string[] = []
  const isTaken = (error: unknown) =>
    error instanceof Refusal && (error.code === 'SLOT_TAKEN' || error.code === 'SLOT_BLOCKED')
  const times = Array.from({ length: weeks }, (_, week) => {
    const start = new Date(request.start.getTime() + week * WEEK_MS)
    const end = new Date(request.end.getTime() + week * WEEK_MS)
    try {
      return wantedFrom(world, person, { ...request, start, end })
    } catch (error) {
      if (!isTaken(error)) throw error
      taken.push(start.toISOString())
      return null
    }
  })
  if (taken.length > 0) refuse(409, 'SERIES_WEEKS_TAKEN', { taken })
  return times.filter((wanted) => wanted !== null)
}
