import { useState, type ReactElement } from 'react'

import { useAuth } from '@/core/session/AuthProvider'

import { useWalletPayments } from './appConfig'
import { WalletCard, walletFirst } from './walletFirst'

type Price = {
  dueCents: number
  /** What the wallet has paid of it already. */
  paidCents?: number
  /** A company pays, which leaves the wallet alone. */
  company?: boolean
  /** What is paid for: "your ticket". */
  noun?: string
}

/**
 * Offers to pay from the ZUVO wallet first. With `takeWallet`, ask the wallet before M-Pesa and then
 * `refreshBalance`; the number for M-Pesa matters only while `mpesaCents` is above 0.
 */
export function useWalletFirst({
  dueCents,
  paidCents = 0,
  company = false,
  noun = 'this',
}: Price): {
  card: ReactElement | null
  fromWallet: number
  mpesaCents: number
  takeWallet: boolean
  refreshBalance: () => Promise<void>
} {
  const { me, refresh } = useAuth()
  const isOn = useWalletPayments()
  const [isWanted, setWanted] = useState(true)
  const wallet = { dueCents, paidCents, balanceCents: me?.wallet_balance_cents ?? 0, isWanted }
  const first = walletFirst({ ...wallet, isOpen: isOn && !company })
  const rest = first.restCents > 0 ? 'Pay the rest with M-Pesa below.' : 'Paid in full.'
  return {
    card: first.isOffered ? (
      <WalletCard {...wallet} noun={noun} rest={rest} onChange={setWanted} />
    ) : null,
    fromWallet: first.walletCents,
    mpesaCents: first.restCents,
    takeWallet: first.toTakeCents > 0,
    refreshBalance: () => refresh().catch(() => {}),
  }
}
