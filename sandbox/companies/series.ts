import { companySpendProblem, RECURRING_MAX_WEEKS, RECURRING_MIN_WEEKS } from '@/rules'

import { billOf } from '../bookings/bill'
import { refuseUnready } from '../bookings/gate'
import { addBooking, releaseOwnHolds } from '../bookings/hold'
import { priceBooking, wantedFrom, type TimeRequest, type Wanted } from '../bookings/kinds/hours'
import type { StoredBooking } from '../bookings/records'
import { Refusal, refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { budgetOf, type Membership } from './members'
import { payNow, refuseCostCentre } from './pay'

const WEEK_MS = 7 * 24 * 3_600_000

/** Books the same time for some weeks, paid at once: all of them or none. */
export function bookSeries(
  sandbox: Sandbox,
  person: Person,
  membership: Membership,
  request: TimeRequest & { weeks: number; costCentre?: string },
): StoredBooking[] {
  const { world } = sandbox
  const { company, member } = membership
  const { weeks } = request
  if (!Number.isInteger(weeks) || weeks < RECURRING_MIN_WEEKS || weeks > RECURRING_MAX_WEEKS) {
    refuse(400, 'INVALID_WEEKS')
  }
  refuseCostCentre(company, request.costCentre)

  const times = everyWeek(world, person, request)
  for (const wanted of times) refuseUnready(world, person, wanted)
  const amountCents = times.reduce(
    (sum, wanted, week) =>
      sum + priceBooking(world, person, wanted, { isReturning: week > 0 }).quote.totalChargedCents,
    0,
  )
  const problem = companySpendProblem({
    ...budgetOf(world, membership),
    amountCents,
    walletCents: company.walletCents,
  })
  if (problem === 'COMPANY_WALLET_LOW') refuse(409, problem)
  const isOverThreshold = amountCents > (company.approvalOverCents ?? Infinity)
  if (problem || (member.role === 'booker' && isOverThreshold)) refuse(409, 'SERIES_NEEDS_APPROVAL')

  return times.map((wanted) => {
    releaseOwnHolds(sandbox, person, wanted)
    const booking = addBooking(sandbox, person, priceBooking(world, person, wanted))
    payNow(sandbox, billOf(sandbox, booking), company, {
      amountCents: booking.totalCharged,
      fromPlan: false,
    })
    return booking
  })
}

function everyWeek(
  world: World,
  person: Person,
  { weeks, ...request }: TimeRequest & { weeks: number },
): Wanted[] {
  const taken: string[] = []
  const times = Array.from({ length: weeks }, (_, week) => {
    const start = new Date(request.start.getTime() + week * WEEK_MS)
    const end = new Date(request.end.getTime() + week * WEEK_MS)
    try {
      return wantedFrom(world, person, { ...request, start, end })
    } catch (error) {
      if (!(error instanceof Refusal) || error.code !== 'SLOT_TAKEN') throw error
      taken.push(start.toISOString())
      return null
    }
  })
  if (taken.length > 0) refuse(409, 'SERIES_WEEKS_TAKEN', { taken })
  return times.filter((wanted) => wanted !== null)
}
