import { router } from 'expo-router'
import { useState } from 'react'

import { errorMessage } from '@/core/api/errorMessage'
import { isRefusal } from '@/core/api/refusal'
import { timeOfDay } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { useAuth } from '@/core/session/AuthProvider'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { STAY_NEXT_DAY_CUTOFF, STAY_SAME_DAY_UNTIL, formatKes } from '@/rules'

import { BarButton, PageFoot } from '../PageFoot'
import type { StayListing } from './nights'
import type { StayChoice } from './useStayChoice'

type StayBarProps = {
  l: StayListing
  mine: boolean
  choice: StayChoice
  /** Leads to the dates, while none is chosen. */
  onMissing: () => void
}

/** What the chosen nights cost, or one of them before there is a choice, and the way in. */
export function StayBar({ l, mine, choice, onMissing }: StayBarProps) {
  const { price, checkIn, checkOut, guests, leaveToBook } = choice
  const { me } = useAuth()
  const [triedToReserve, setTried] = useState(false)
  const quote = price.data
  const text = usePriceText(l, choice)

  const showDates = () => {
    setTried(true)
    onMissing()
  }
  const reserve = () => {
    if (!checkIn || !checkOut) return
    // Back from the booking, nobody is told to choose once more.
    setTried(false)
    leaveToBook()
    router.push({
      pathname: '/book/stay/[listingId]',
      params: { listingId: l.id, checkIn, checkOut, guests: String(guests) },
    })
  }
  const hasFailed = !quote && price.error !== null
  const tooYoung = !mine && me?.teen === true
  const problem = tooYoung
    ? 'Not open to under-18s on their own'
    : problemWith(choice, triedToReserve)

  return (
    <PageFoot
      {...text}
      problem={problem}
      onPress={mine || checkIn || tooYoung ? undefined : showDates}
    >
      {mine ? null : hasFailed && !isRefusal(price.error) ? (
        <BarButton title="Try again" onPress={() => void price.refetch()} />
      ) : (
        <BarButton
          title="Reserve →"
          loading={price.isLoading}
          disabled={!quote || l.status !== 'active' || tooYoung}
          onPress={reserve}
        />
      )}
    </PageFoot>
  )
}

function usePriceText(l: StayListing, { price: { data: quote }, guests }: StayChoice) {
  const { allIn } = useRenterPrice()
  if (quote) {
    const size = `${countOf(quote.units.count, 'night')} · ${countOf(guests, 'guest')}`
    const deposit = quote.depositCents ? ' · + refundable deposit' : ''
    return {
      price: formatKes(quote.feesTotalCents),
      caption: `${size} · incl. cleaning & ZUVO fees${deposit}`,
    }
  }
  return {
    price: l.pricePerDay ? formatKes(allIn(l.pricePerDay, l)) : '',
    caption: `per night incl. ZUVO fees${l.stay.cleaningFeeCents ? ' · + cleaning' : ''}`,
  }
}

/** What stands in the way; undefined while nothing does. */
function problemWith({ checkIn, isTaken, price }: StayChoice, triedToReserve: boolean) {
  if (isTaken) return 'Some of those nights are booked — fewer nights, or another date.'
  if (!price.data && price.error) return priceProblem(price.error)
  return triedToReserve && !checkIn ? 'Pick a check-in date.' : undefined
}

function priceProblem(failure: unknown): string {
  if (isRefusal(failure, 'TOO_SOON')) {
    return `Too soon for this place: the host takes bookings by ${timeOfDay(STAY_NEXT_DAY_CUTOFF)} the day before (or same-day until ${timeOfDay(STAY_SAME_DAY_UNTIL)} if the host allows it). Pick a later check-in date.`
  }
  const isGone = isRefusal(failure, 'SLOT_TAKEN') || isRefusal(failure, 'SLOT_BLOCKED')
  return isGone
    ? 'Some of those nights are already booked. Pick other dates.'
    : errorMessage(failure)
}
