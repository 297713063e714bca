import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import { api, at, needReply } from '@/core/api/client'
import type { BookingListItem } from '@/core/api/records/booking'
import type { QuoteWithFees } from '@/core/api/records/quote'
import { isRefusal } from '@/core/api/refusal'
import { useToday } from '@/core/ui/useNow'
import { addDays, eatDateAt, type DateText } from '@/rules'

import { useOwnBooking } from '../AlreadyBooked'
import { useCompanyPay } from '../useCompanyPay'
import { useHold } from '../useHold'
import { usePlaceAndPrice } from '../usePlaceAndPrice'
import { useReserve } from '../useReserve'

/** Fewer than the server sells ahead. */
const DAYS_ON_OFFER = 14
/** No pass is sold for that day, whoever asks. */
const NOT_THAT_DAY = ['VENUE_DAY_STARTED', 'TOO_LATE_TODAY', 'CLOSED_THAT_DAY']

type Pass = {
  kind: 'day-pass' | 'membership' | 'pack'
  listingId: string
  /** The day that is offered first, where that isn't today. Null until it is known. */
  opensOn?: DateText | null
  onHeld?: () => void
}

/** What somebody wants of a pass, what the server asks for it, and the way to hold it and pay. */
export function usePassOrder<Quote extends QuoteWithFees>(pass: Pass) {
  const { kind, listingId, opensOn, onHeld } = pass
  const today = useToday()
  const days = Array.from({ length: DAYS_ON_OFFER }, (_, day): DateText => addDays(today, day))
  const [atFirst, setAtFirst] = useState({ date: today, people: 1 })
  const [wanted, setWanted] = useState(atFirst)
  const [held, setHeld] = useState<typeof wanted>()
  const openOn = (date: DateText) => {
    const next = { ...atFirst, date }
    setAtFirst(next)
    setWanted(next)
  }
  // Not once it is held: as soon as that is paid, the day after it would be next.
  const isUntouched = wanted === atFirst && !held
  const [follows, setFollows] = useState<DateText>()
  if (isUntouched && opensOn !== null && opensOn !== follows) {
    setFollows(opensOn)
    openOn(opensOn && opensOn > today ? opensOn : today)
  }
  // The page was left open until that day was over.
  if (wanted.date < today) {
    const next = { ...wanted, date: today }
    setAtFirst(next)
    setWanted(next)
  }
  // What people have may run for longer than there are days on offer.
  if (atFirst.date > (days.at(-1) ?? '')) days.push(atFirst.date)
  const { date, people } = wanted

  const path = `/bookings/${kind}` as const
  const body = { listing_id: listingId, date, people }
  const price = useQuery({
    queryKey: [`${kind}-quote`, listingId, date, people],
    // With what was asked for: while the next price loads, the last one stays in sight.
    queryFn: async () => ({
      ...(await needReply(api<Quote>('POST', at`${path}/quote`, body))),
      people,
    }),
    retry: false,
    placeholderData: keepPreviousData,
    // Once held it keeps its price; a new quote could lack the credit that the hold used.
    enabled: held !== wanted && opensOn !== null,
  })
  // Nobody has chosen that day, nor seen a price for it: the first one that can be had is offered.
  if (
    wanted === atFirst &&
    !price.data &&
    date !== days.at(-1) &&
    NOT_THAT_DAY.some((code) => isRefusal(price.error, code))
  ) {
    openOn(addDays(date, 1))
  }
  const { place, asked, isLoading, ...known } = usePlaceAndPrice(listingId, price)
  // After a refusal there is nothing to be had at the old price. A lost connection says nothing.
  const quote = isRefusal(price.error) ? undefined : known.quote
  const totalCents = quote?.totalChargedCents

  const payWith = useCompanyPay(place?.category ?? 'sports_gym', listingId)
  const reserve = useReserve({
    holding: useHold(),
    request: { path, body },
    shownCents: totalCents,
    refreshPrice: price.refetch,
    payWith,
    onHeld: () => {
      setHeld(wanted)
      onHeld?.()
    },
  })

  const change = (next: Partial<typeof wanted>) => {
    // It was about something else.
    reserve.clearError()
    setWanted({ ...wanted, ...next })
  }

  return {
    listingId,
    place,
    date,
    people,
    days,
    /** The one that is chosen until somebody chooses. */
    firstDay: atFirst.date,
    pickDate: (next: DateText) => change({ date: next }),
    pickPeople: (next: number) => change({ people: next }),

    price,
    asked,
    quote,
    /** There is no price yet, and nothing has been chosen that people would lose sight of. */
    isOpening: (isLoading || opensOn === null) && wanted === atFirst,
    /** The price of what is chosen now, while nobody holds it yet. */
    freshQuote: price.isPlaceholderData || held ? undefined : quote,
    /** A pass of the person's own that lets them in on the chosen day. */
    own: useOwnBooking(dayAt(listingId, date), letsInAllDay),
    payWith,
    reserve,
  }
}

const dayAt = (listingId: string, date: DateText) => {
  const [start = '', end = ''] = [date, addDays(date, 1)].map((day) =>
    new Date(eatDateAt(day, 0)).toISOString(),
  )
  return { listingId, start, end }
}

/** A pack that is used up doesn't any more. */
const letsInAllDay = ({ isDayPass, isMembership, packVisits, visitsUsed = 0 }: BookingListItem) =>
  Boolean(isDayPass || (isMembership && (!packVisits || visitsUsed < packVisits)))

export type PassOrder = ReturnType<typeof usePassOrder<QuoteWithFees>>
