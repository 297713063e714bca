import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { ApiError, needReply, postOnce } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { useAuth } from '@/core/session/AuthProvider'
import { usePayers } from '@/entities/payment/usePayers'
import { usePayFrom } from '@/entities/payment/usePayFrom'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'
import { useWalletFirst } from '@/entities/payment/useWalletFirst'
import { adventureProblem, companyPaysAdventure } from '@/entities/payment/whoMayPay'
import type { AdventureKind } from '@/rules'

import type { WalletPart } from './walletPart'

/** Who may pay for an activity, beside the person's own phone: companies that allow its kind. */
export function useActivityPayers(kind: AdventureKind, isFree = false) {
  const payers = usePayers({ noCard: true, noFamily: true })
  const companies = payers.companies.filter((row) => !isFree && companyPaysAdventure(row, kind))
  const company = companies.find((row) => row === payers.company)
  return {
    ...payers,
    companies,
    company,
    missing: company ? payers.missing : null,
    /** Why the chosen company won't pay that much. */
    refusal: (amountCents: number): string | null => {
      const problem = company && adventureProblem(company, kind, amountCents)
      return problem ? errorMessage(new ApiError(409, problem)) : null
    },
  }
}

export type ActivityPayers = ReturnType<typeof useActivityPayers>

/** Where the server takes money for it, from each kind of payer. */
type Ways = { company: string; wallet: string; mpesa: string }

type ActivityPaymentOptions = {
  payers: ActivityPayers
  dueCents: number
  /** What the wallet has paid of it already. */
  paidCents?: number
  /** "your ticket" */
  noun: string
  /** Whether there is still something to pay, as `usePaying` asks it. */
  isDue: () => Promise<boolean>
  /** What it is of all that is sold at the same address. */
  which?: string
  onPaid: () => void
  /** Where it is kept what the wallet has paid. Left out, that is forgotten with the screen. */
  walletPart?: readonly [WalletPart | undefined, (part?: WalletPart) => void]
}

/** Pays for a ticket or a pass: by a company, or from the wallet first and the rest by M-Pesa. */
export function useActivityPayment(options: ActivityPaymentOptions) {
  const { payers, dueCents, paidCents, noun, isDue, which, onPaid } = options
  const { company, costCentre } = payers
  const client = useQueryClient()
  const balanceCents = useAuth().me?.wallet_balance_cents ?? 0
  const ownPart = useState<WalletPart>()
  /** Of something whose record doesn't tell, or not yet. */
  const [part, setPart] = options.walletPart ?? ownPart
  const takenCents = part && balanceCents <= (part.leftCents ?? Infinity) ? part.cents : 0
  const fromWallet = paidCents || takenCents
  const wallet = useWalletFirst({
    dueCents,
    noun,
    paidCents: fromWallet,
    company: company !== undefined,
  })
  const from = usePayFrom()
  const prompt = usePrompt({ isDue, which, onPaid })

  /** Whether that was all. */
  const takeFromWallet = async (way: string, what?: object) => {
    const cents = wallet.fromWallet
    // Before the answer, which may not find the app any more.
    setPart({ cents, leftCents: balanceCents - cents })
    const { status } = await needReply(postOnce<{ status: string }>(way, what, prompt.wish)).catch(
      (failure: unknown) => {
        // It has paid its part on an earlier try: the rest is still due.
        if (isRefusal(failure, 'WALLET_ALREADY_USED')) return { status: 'partial' }
        if (isRefusal(failure)) setPart(undefined)
        else void wallet.refreshBalance()
        throw failure
      },
    )
    setPart({ cents })
    // Not waited for: on a slow line, the phone would ask for the rest much later.
    void wallet.refreshBalance()
    void refresh(client, 'activity')
    return status === 'confirmed'
  }

  /** `what` goes into the body of each call. */
  const pay = (ways: Ways, what?: object) =>
    prompt.run(async () => {
      if (company) {
        const charge = { ...what, company_id: company.company.id, cost_centre: costCentre }
        await postOnce(ways.company, charge, prompt.wish)
        return onPaid()
      }
      if (wallet.takeWallet && (await takeFromWallet(ways.wallet, what))) return onPaid()
      // Whoever is about to pay the rest keeps it for longer.
      if (takenCents > 0) setPart(part)
      prompt.follow(
        await needReply(postOnce<Asked>(ways.mpesa, { ...what, ...from.body }, prompt.wish)),
      )
    })

  /** The wallet has paid its part, and M-Pesa is asked for the rest. */
  const isPartPaid = fromWallet > 0 && wallet.mpesaCents > 0
  const refusal = payers.refusal(dueCents)
  /** What M-Pesa asks for: all that the wallet hasn't paid, whatever it could pay by now. */
  const askedCents = dueCents - fromWallet
  return { payers, refusal, wallet, from, prompt, askedCents, pay, isPartPaid }
}

export type ActivityPayment = ReturnType<typeof useActivityPayment>
