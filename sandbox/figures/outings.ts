import { activityTypeLabel, CATEGORY_LABEL, shareRefund } from '@/rules'

import { activityWith, dateWith } from '../activities/seats'
import { activitiesOf } from '../activities/store'
import type { StoredBooking } from '../bookings/records'
import { hasTakenPlace } from '../bookings/reviews'
import { bookedAtWork } from '../companies/before/halfYear'
import { allLeagues } from '../leagues/leagues'
import { matchWith } from '../matches/matches'
import { playedBy } from '../matches/played'
import { leftOf, type Payment } from '../payments/records'
import { sharesOf } from '../teams/shares'
import type { Person, World } from '../world'

/** Somebody went somewhere. */
export type Outing = { at: number; category: string; place: string | null }

/** Somebody paid for something, less what they have had back of it. */
export type Spending = {
  /** When it was paid. */
  at: number
  cents: number
  category: string
  /** When what it was for is. */
  forAt: number
}

const categoryOf = ({ listing }: StoredBooking) =>
  listing ? CATEGORY_LABEL[listing.category] : 'Other'

// Where they went

/** All that somebody has been to: places, matches and activities. */
export function outingsOf(world: World, person: Person): Outing[] {
  const visits = [...bookedAtWork(world, person), ...world.bookings.values()].filter(
    (booking) =>
      hasTakenPlace(booking) &&
      (booking.renterId === person.id || Boolean(booking.inside.arrivals[person.id])),
  )
  const visited = new Set(visits.map(({ id }) => id))
  const { tickets } = activitiesOf(world)
  return [
    ...visits.map((booking) => ({
      at: Date.parse(booking.startDatetime),
      category: categoryOf(booking),
      place: booking.listing?.title ?? null,
    })),
    // Whoever booked the pitch, or checked in there, has been counted with it.
    ...playedBy(world, person).flatMap(({ id, startAt }) => {
      const bookingId = matchWith(world, id)?.bookingId ?? ''
      const place = world.bookings.get(bookingId)?.listing?.title ?? null
      return visited.has(bookingId) ? [] : { at: startAt, category: 'Matches', place }
    }),
    ...[...tickets.values()].flatMap((ticket) => {
      const [activity, date] = [
        activityWith(world, ticket.activityId),
        dateWith(world, ticket.dateId),
      ]
      const wasThere =
        ticket.personId === person.id &&
        ticket.status === 'confirmed' &&
        date.status === 'scheduled' &&
        date.endAt <= world.now()
      return wasThere
        ? {
            at: date.startAt,
            category: activityTypeLabel(activity.kind, activity.type),
            place: activity.title,
          }
        : []
    }),
  ]
}

// What they paid

/** What is still held of each payment as a deposit, which comes back. */
function depositsIn({ status, depositAmount, overtimeFromDeposit = 0, inside }: StoredBooking) {
  const isHeld = !inside.depositReturnedAt && !/^(cancelled|refunded)/.test(status)
  return shareRefund(
    isHeld ? depositAmount - overtimeFromDeposit : 0,
    inside.payments.map((payment) => (payment.justFor ? 0 : leftOf(payment))),
  )
}

/** All that somebody has paid out of their own pocket, for themselves and for others. */
export function spendingOf(world: World, { id }: Person): Spending[] {
  const isTheirs = ({ payerId, companyId }: Payment) => payerId === id && !companyId
  const paid = (payments: readonly Payment[], bought: { category: string; forAt?: number }) =>
    payments.filter(isTheirs).map((payment) => ({
      at: payment.at,
      forAt: payment.at,
      cents: leftOf(payment),
      ...bought,
    }))

  const forBookings = [...world.bookings.values()].flatMap((booking) => {
    const bought = { category: categoryOf(booking), forAt: Date.parse(booking.startDatetime) }
    const deposits = depositsIn(booking)
    const own = booking.inside.payments.flatMap((payment, nth) =>
      paid([payment], bought).map((one) => ({ ...one, cents: one.cents - (deposits[nth] ?? 0) })),
    )
    // What guests give to join in has gone to whoever paid for the pitch.
    const fromGuests = sharesOf(world, booking).flatMap(({ payment, payeeId }) => {
      if (!payment || payment.isReturned) return []
      const cents = payment.amountCents
      return [
        ...paid([payment], bought),
        ...(payeeId === id ? [{ ...bought, at: payment.at, cents: -cents }] : []),
      ]
    })
    return [...own, ...fromGuests]
  })

  const { tickets, passes, gifts } = activitiesOf(world)
  const nameOf = (activityId: string) => {
    const { kind, type } = activityWith(world, activityId)
    return activityTypeLabel(kind, type)
  }
  return [
    ...forBookings,
    ...[...tickets.values(), ...gifts.values()].flatMap(({ payments, activityId, dateId }) =>
      payments.some(isTheirs)
        ? paid(payments, {
            category: nameOf(activityId),
            forAt: dateWith(world, dateId).startAt,
          })
        : [],
    ),
    ...[...passes.values()].flatMap(({ payments, activityId }) =>
      payments.some(isTheirs) ? paid(payments, { category: nameOf(activityId) }) : [],
    ),
    ...allLeagues(world)
      .flatMap(({ entries }) => entries)
      .flatMap(({ payments }) => paid(payments, { category: 'Leagues' })),
  ].filter(({ cents }) => cents !== 0)
}
