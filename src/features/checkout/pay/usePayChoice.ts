import { useIsFetching } from '@tanstack/react-query'
import { useState } from 'react'

import type { Booking } from '@/core/api/records/booking'
import { unbroken } from '@/core/format/lines'
import { useAuth } from '@/core/session/AuthProvider'
import { useWalletPayments } from '@/entities/payment/appConfig'
import { usePayers } from '@/entities/payment/usePayers'
import type { PayMethod } from '@/entities/payment/whoMayPay'

import { purchaseOf, waysToPay } from './payment'

export type PayChoice = ReturnType<typeof usePayChoice>

/** Who pays for a held booking and how much of it: first of all `chosen`, on another screen. */
export function usePayChoice(booking: Booking, chosen: PayMethod | undefined) {
  const { me } = useAuth()
  const { listingId } = booking
  const payers = usePayers({ ...purchaseOf(booking), listingId, chosen })

  const [isWanted, setWanted] = useState(true)
  const isOn = useWalletPayments()
  const ways = waysToPay(booking, payers, {
    isOn,
    balanceCents: me?.wallet_balance_cents ?? 0,
    isWanted,
  })
  // Until the server's switches are there, the wallet would be missing from the price.
  const switchesLoading = useIsFetching({
    queryKey: ['app-config'],
    predicate: ({ state }) => state.data === undefined,
  })

  /** The other M-Pesa number as typed; null while the person's own pays. */
  const [phone, setPhone] = useState<string | null>(null)
  /** The choice of who pays is open. */
  const [isChoosing, setChoosing] = useState(!chosen)

  return {
    payers,
    ways,
    /** What is to be paid how won't change by itself any more. */
    isKnown: !payers.isLoading && switchesLoading === 0,
    useWallet: setWanted,
    phone,
    setPhone,
    /** Where the M-Pesa prompt goes. */
    to: unbroken(phone?.trim() || me?.phone_masked || 'your number'),
    isChoosing,
    openChoice: () => setChoosing(true),
  }
}
