import { useState } from 'react'

import { usePayers } from '@/entities/payment/usePayers'
import type { PayMethod } from '@/entities/payment/whoMayPay'
import type { ListingCategory } from '@/rules'

import { useChargeCompany } from '../useChargeCompany'

type Booked = { listingId: string; category?: ListingCategory; forTeam: boolean }

/** Who may pay for some hours at a place, and who was chosen. Companies book them every week too. */
export function useHourlyPayers({ listingId, category, forTeam }: Booked) {
  const payers = usePayers({ kind: category, listingId, forTeam })
  const { company, method, chooseMethod } = payers
  const charge = useChargeCompany(payers)
  const [weeks, setWeeks] = useState(1)
  return {
    ...payers,
    chooseMethod: (chosen: PayMethod) => {
      setWeeks(1)
      chooseMethod(chosen)
    },
    weeks: company ? weeks : 1,
    setWeeks,
    pay: (bookingId: string) => charge(bookingId),
    payParams: { method },
  }
}

export type HourlyPayers = ReturnType<typeof useHourlyPayers>
