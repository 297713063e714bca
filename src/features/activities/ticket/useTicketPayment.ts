import { useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'

import { api, needReply } from '@/core/api/client'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { serverNow } from '@/core/api/serverClock'
import { refresh } from '@/core/cache/refresh'
import { ticketQuery } from '@/entities/activity/queries'
import { usePayFrom } from '@/entities/payment/usePayFrom'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'
import { useWalletFirst } from '@/entities/payment/useWalletFirst'

export const ticketPath = (id: string) => `/adventures/tickets/${encodeURIComponent(id)}`

/** Held for the person, and waiting for the money. */
export const isPayable = ({ status, holdExpiresAt }: AdventureTicket, now = serverNow()) =>
  (status === 'pending_payment' || status === 'offered') &&
  (!holdExpiresAt || Date.parse(holdExpiresAt) > now)

type TicketPaymentOptions = {
  /** Null until it is held. */
  ticket: AdventureTicket | null
  /** What it will cost, as long as it isn't. */
  totalCents?: number
  /** "your ticket" */
  noun: string
  /** A company pays instead. */
  company?: boolean
  /** Paid, or not to be paid any more. */
  onSettled: (ticketId: string) => void
}

/** Pays for a place on a date: from the wallet first, and the rest by M-Pesa. */
export function useTicketPayment(options: TicketPaymentOptions) {
  const { ticket, totalCents = 0, noun, company, onSettled } = options
  const client = useQueryClient()
  const wallet = useWalletFirst({
    dueCents: ticket?.totalCents ?? totalCents,
    paidCents: ticket?.walletCents ?? 0,
    ...{ company, noun },
  })
  const from = usePayFrom()
  // The one that has just been joined isn't drawn yet when its payment begins.
  const paying = useRef<string | null>(null)

  const isDue = async () => {
    const id = paying.current ?? ticket?.id
    if (!id) return true
    const now = await client.fetchQuery({ ...ticketQuery(id), staleTime: 0 })
    if (isPayable(now)) return true
    onSettled(id)
    return false
  }
  const prompt = usePrompt({
    isDue,
    onPaid: () => {
      void refresh(client, 'activity')
      const id = paying.current ?? ticket?.id
      if (id) onSettled(id)
    },
  })

  const pay = (held: AdventureTicket) => {
    paying.current = held.id
    return prompt.run(async () => {
      const path = ticketPath(held.id)
      if (wallet.takeWallet && !held.walletCents) {
        const reply = await needReply(api<{ status: string }>('POST', `${path}/pay-wallet`))
        await wallet.refreshBalance()
        await refresh(client, 'activity')
        if (reply.status === 'confirmed') return onSettled(held.id)
      }
      prompt.follow(await needReply(api<Asked>('POST', `${path}/pay`, from.body)))
    })
  }
  return { wallet, from, prompt, pay, isDue }
}

export type TicketPayment = ReturnType<typeof useTicketPayment>
