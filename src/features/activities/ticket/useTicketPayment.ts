import { useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'

import { at } from '@/core/api/client'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { serverNow } from '@/core/api/serverClock'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { ticketQuery } from '@/entities/activity/queries'

import { useActivityPayment, type ActivityPayers } from '../pay/useActivityPayment'

export const ticketPath = (id: string) => at`/adventures/tickets/${id}`

/** Held for the person until it is paid. */
export const isHeld = ({ status, holdExpiresAt }: AdventureTicket, now = serverNow()) =>
  (status === 'pending_payment' || status === 'offered') &&
  (!holdExpiresAt || Date.parse(holdExpiresAt) > now)

/** Nobody else was asked to pay. */
const isPayable = (ticket: AdventureTicket) => isHeld(ticket) && !ticket.waitsForApproval

type TicketPaymentOptions = {
  /** Null until it is held. */
  ticket: AdventureTicket | null
  /** What it will cost, as long as it isn't. */
  totalCents?: number
  payers: ActivityPayers
  /** "your ticket" */
  noun: string
  /** Paid, or not to be paid any more. */
  onSettled: (ticketId: string) => void
}

/** Pays for a place on a date. */
export function useTicketPayment(options: TicketPaymentOptions) {
  const { ticket, totalCents = 0, payers, noun, onSettled } = options
  const client = useQueryClient()
  // The one that has just been joined isn't drawn yet when its payment begins.
  const paying = useRef<string | null>(null)

  const isDue = async () => {
    const id = paying.current ?? ticket?.id
    if (!id) return true
    if (isPayable(await readAgain(client, ticketQuery(id)))) return true
    onSettled(id)
    return false
  }
  const payment = useActivityPayment({
    payers,
    noun,
    isDue,
    dueCents: ticket?.totalCents ?? totalCents,
    paidCents: ticket?.walletCents ?? 0,
    onPaid: () => {
      void refresh(client, 'activity')
      const id = paying.current ?? ticket?.id
      if (id) onSettled(id)
    },
  })

  const pay = ({ id }: AdventureTicket) => {
    paying.current = id
    const path = ticketPath(id)
    return payment.pay({
      company: `${path}/pay-company`,
      wallet: `${path}/pay-wallet`,
      mpesa: `${path}/pay`,
    })
  }
  return { ...payment, payTicket: pay }
}

export type TicketPayment = ReturnType<typeof useTicketPayment>
