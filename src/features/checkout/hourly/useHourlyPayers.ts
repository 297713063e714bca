import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import { seriesQuoteQuery, type WantedTime } from '@/entities/booking/queries'
import { usePayers } from '@/entities/payment/usePayers'
import type { PayMethod } from '@/entities/payment/whoMayPay'
import type { ListingCategory } from '@/rules'

import { useChargeCompany, type HeldToPay } from '../useChargeCompany'

const ASK_AGAIN_MS = 3000

type Booked = {
  time: WantedTime
  category?: ListingCategory
  forTeam: boolean
  /** Teammates pay a part of it back. */
  isSplit: boolean
  /** For one time. */
  totalCents?: number
}

/** Who may pay for some hours at a place, and who was chosen. Companies book them every week too. */
export function useHourlyPayers({ time, category, forTeam, isSplit, totalCents }: Booked) {
  const payers = usePayers({
    kind: category,
    listingId: time.listingId,
    forTeam,
    noFamily: isSplit,
  })
  const { company, method, chooseMethod } = payers
  const charge = useChargeCompany(payers)
  const [wantedWeeks, setWeeks] = useState(1)
  const weeks = company ? wantedWeeks : 1
  const series = useQuery({
    ...seriesQuoteQuery(time, weeks),
    enabled: weeks > 1,
    refetchInterval: ({ state }) => (state.error ? ASK_AGAIN_MS : false),
  })
  const seriesCents = series.data === null ? (totalCents ?? 0) * weeks : series.data

  return {
    ...payers,
    chooseMethod: (chosen: PayMethod) => {
      setWeeks(1)
      chooseMethod(chosen)
    },
    weeks,
    setWeeks,
    /** For all weeks; undefined until it is known. */
    chargedCents: weeks === 1 ? totalCents : seriesCents,
    /** Why it isn't. */
    seriesProblem: seriesCents === undefined ? series.error : null,
    pay: (held: HeldToPay) => charge(held),
    payParams: { method, ...(isSplit && { split: '1' as const }) },
  }
}

export type HourlyPayers = ReturnType<typeof useHourlyPayers>
