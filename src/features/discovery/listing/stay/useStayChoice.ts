import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import type { BookedWindow } from '@/core/api/records/listing'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { useToday } from '@/core/ui/useNow'
import { stayQuoteQuery } from '@/entities/booking/queries'
import { bookedNightsQuery } from '@/entities/listing/queries'
import { addDays, type DateText } from '@/rules'

import { datesOnOffer, lastCheckOut, nightsFree, nightsTaken, type StayListing } from './nights'

/** While the taken nights can’t be read, all may be free: the server checks. */
const NOTHING_TAKEN: BookedWindow[] = []

type Choice = {
  checkIn: DateText | null
  nights: number
  guests: number
  /** It went on to its booking, so the person may hold these nights themselves by now. */
  wentToBook?: boolean
}

/** The nights and guests that somebody chooses at a home, and the server's price for them. */
export function useStayChoice({ id, stay }: StayListing, mine: boolean) {
  const { me } = useAuth()
  const today = useToday()
  const booked = useQuery(bookedNightsQuery(id, today, lastCheckOut(stay, today)))
  // Whoever comes back may have lost a night to somebody else.
  useReloadOnFocus(booked)
  const taken = nightsTaken(stay, booked.data ?? NOTHING_TAKEN, today)

  const fewest = Math.max(1, stay.minNights)
  const [choice, setChoice] = useState<Choice>({
    checkIn: null,
    nights: fewest,
    guests: Math.min(2, stay.maxGuests),
  })
  const { nights, guests, wentToBook } = choice
  // A page that was left open asks anew, once that day is over.
  const chosen = choice.checkIn && choice.checkIn >= today ? choice.checkIn : null
  const free = chosen ? nightsFree(stay, taken, chosen) : stay.maxNights
  const isTaken = nights > free
  // Back from the booking, nobody is told that their own nights are gone.
  const checkIn = isTaken && wentToBook ? null : chosen
  const checkOut = checkIn && addDays(checkIn, nights)

  const price = useQuery({
    ...stayQuoteQuery({ listingId: id, checkIn: checkIn ?? '', checkOut: checkOut ?? '', guests }),
    enabled: me !== null && !mine && checkIn !== null && !isTaken,
  })

  return {
    today,
    dates: datesOnOffer(today),
    taken,
    checkIn,
    checkOut,
    nights,
    fewestNights: fewest,
    mostNights: Math.min(stay.maxNights, free),
    /** Not all of the nights can be had. */
    isTaken: checkIn !== null && isTaken,
    guests,
    price,
    pickCheckIn: (date: DateText) =>
      setChoice((before) => ({ guests: before.guests, checkIn: date, nights: fewest })),
    pickNights: (count: number) => setChoice((before) => ({ ...before, nights: count })),
    pickGuests: (count: number) => setChoice((before) => ({ ...before, guests: count })),
    leaveToBook: () => setChoice((before) => ({ ...before, wentToBook: true })),
  }
}

export type StayChoice = ReturnType<typeof useStayChoice>
