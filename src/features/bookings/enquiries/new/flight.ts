import { momentOf } from '@/core/format/dates'
import { readAmount } from '@/core/format/money'
import { goneText } from '@/core/forms/chosenTime'
import { addDays, ENQUIRY_MIN_NOTICE_MS, HOUR_MS, type CharterTripType } from '@/rules'

import { peopleIn } from './useSendEnquiry'
import type { When } from './WhenPicker'

/** A charter as it is asked for, with the texts as they are typed. */
export type Flight = {
  trip: CharterTripType
  when: When
  /** How long it takes, unless it flies back. */
  hours: number
  /** Counted from the departure, so that it moves with it. */
  back: { daysAway: number; hour: number }
  from: string
  /** Kept, but not sent, while the flight is a scenic one. */
  to: string
  passengers: string
  luggage: string
  budget: string
  message: string
}

export function timesOf({ trip, when, hours, back }: Flight) {
  const start = momentOf(when.date, when.hour)
  const end =
    trip === 'return'
      ? momentOf(addDays(when.date, back.daysAway), back.hour)
      : new Date(start.getTime() + hours * HOUR_MS)
  return { start, end }
}

const isNamed = (place: string) => place.trim().length >= 2

/** Why it can't be sent yet, in the order of the form. */
export function missingIn(flight: Flight, seats: number, now: number): string | undefined {
  const { start, end } = timesOf(flight)
  const passengers = peopleIn(flight.passengers)
  if (!isNamed(flight.from)) return 'Say where the flight starts.'
  if (flight.trip !== 'scenic' && !isNamed(flight.to)) return 'Say where the flight goes.'
  const gone = goneText(start, now, ENQUIRY_MIN_NOTICE_MS)
  if (gone) return gone
  if (start >= end) return 'Let the flight back be after the departure.'
  if (passengers < 1) return 'Say how many people will fly.'
  if (passengers > seats) return 'That’s more people than there are seats.'
  if (readAmount(flight.budget) === undefined) return 'Check the budget.'
  return undefined
}

export function bodyOf(flight: Flight) {
  const { start, end } = timesOf(flight)
  return {
    event_type: flight.trip,
    route_from: flight.from.trim(),
    route_to: flight.trip === 'scenic' ? undefined : flight.to.trim(),
    start: start.toISOString(),
    end: end.toISOString(),
    guest_count: peopleIn(flight.passengers),
    budget_max_cents: readAmount(flight.budget) || undefined,
    special_requirements: flight.luggage.trim() || undefined,
    message: flight.message.trim() || undefined,
  }
}
