import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { track } from '@/core/analytics'
import { at, needReply, postOnce } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import type { CompanyPayment } from '@/core/api/records/company'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { useAuth } from '@/core/session/AuthProvider'
import { bookingQuery } from '@/entities/booking/queries'
import { forgetCoPay } from '@/entities/payment/coPay'
import { payWithCompany, type CompanyRequest } from '@/entities/payment/payWithCompany'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'
import type { PayMethod } from '@/entities/payment/whoMayPay'

import { noteMoneyAsked } from '../moneyAsked'
import type { WaysToPay } from './payment'

/**
 * Asks for the money of a booking. Whether it has arrived is for the booking to say; what a reply
 * says of the booking is kept even if it can't be read again just then. `named` is the prompt for the
 * person's part, where a company pays the rest.
 */
export function usePayment(id: string, named?: string) {
  const client = useQueryClient()
  const query = bookingQuery(id)
  const { refresh } = useAuth()
  const refreshWallet = () => refresh().catch(() => {})

  const prompt = usePrompt({
    named,
    isDue: async () => {
      void refreshWallet()
      const { status, waitsForApproval } = await readAgain(client, query)
      return status === 'pending_payment' && !waitsForApproval
    },
  })
  const [familyUntil, setFamilyUntil] = useState<string | null>(null)

  const run = (pay: () => Promise<void>) =>
    prompt.run(() =>
      pay().catch((failure: unknown) => {
        if (!isRefusal(failure)) noteMoneyAsked(id)
        throw failure
      }),
    )
  const post = async <Reply>(path: string, body?: object) => {
    const reply = await needReply(postOnce<Reply>(path, body, prompt.wish))
    noteMoneyAsked(id)
    return reply
  }
  const payments = at`/payments/bookings/${id}`

  const learn = async (news: Partial<Booking>) => {
    // An answer that is on its way is older than this.
    await client.cancelQueries({ queryKey: query.queryKey })
    client.setQueryData(query.queryKey, (booking) => booking && { ...booking, ...news })
  }

  /** Gives whether that paid for everything. */
  const takeFromWallet = async (cents: number) => {
    // An earlier call may have done it, and its answer was lost.
    if (client.getQueryData(query.queryKey)?.walletCreditApplied) return false
    const isPaid = await post<{ status: string }>(`${payments}/wallet`).then(
      ({ status }) => status === 'confirmed',
      (failure: unknown) => {
        if (isRefusal(failure, 'WALLET_ALREADY_USED')) return false
        throw failure
      },
    )
    await learn({ walletCreditApplied: cents, ...(isPaid && { status: 'confirmed' }) })
    await Promise.all([client.refetchQueries({ queryKey: query.queryKey }), refreshWallet()])
    return isPaid
  }

  const payByMpesa = async ({ toTakeCents }: WaysToPay, phone: string) => {
    if (toTakeCents > 0 && (await takeFromWallet(toTakeCents))) return
    const asked = await post<Asked & { provider: string }>(
      `${payments}/initiate`,
      phone ? { phone } : {},
    )
    prompt.follow(asked)
    track('payment_started', { provider: asked.provider, other_number: phone !== '' })
  }

  const payByCard = async () => {
    prompt.follow(await post<Asked>(`${payments}/card`))
    track('payment_started', { provider: 'card', other_number: false })
  }

  const payByFamily = async () => {
    const { status, expires_at, attempt_id } = await post<
      Partial<Asked> & { status?: string; expires_at?: string }
    >(at`/family/bookings/${id}/pay`)
    if (status === 'waiting' && expires_at) setFamilyUntil(expires_at)
    else if (attempt_id) prompt.follow({ attempt_id })
    await client.refetchQueries({ queryKey: query.queryKey })
  }

  return {
    prompt,
    /** The family's payer was asked, and has until then. */
    familyUntil,

    /** `phone` as it was typed; empty for the person's own. */
    pay: (method: PayMethod, ways: WaysToPay, phone: string) =>
      run(() => {
        forgetCoPay(id)
        if (method === 'family') return payByFamily()
        return method === 'card' ? payByCard() : payByMpesa(ways, phone)
      }),

    /** `next` has what the company asks for besides; it isn't called when all is paid. */
    payByCompany: (
      companyName: string,
      request: CompanyRequest,
      next: (reply: CompanyPayment) => void,
    ) =>
      run(async () => {
        const reply = await payWithCompany(id, companyName, request, prompt.wish)
        if (!reply) return
        noteMoneyAsked(id)
        if (reply.coPay || reply.pendingApproval) return next(reply)
        await learn({ status: 'confirmed' })
      }),
  }
}
