import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { track } from '@/core/analytics'
import { api, reachable, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Booking } from '@/core/api/records/booking'
import type { CompanyPayment } from '@/core/api/records/company'
import { isRefusal } from '@/core/api/refusal'
import { serverNow } from '@/core/api/serverClock'
import { openBrowser } from '@/core/device/browser'
import { useAuth } from '@/core/session/AuthProvider'
import { bookingQuery } from '@/entities/booking/queries'
import { payWithCompany, type CompanyRequest } from '@/entities/payment/payWithCompany'

import { NOTHING_ASKED, type Asked, type WaysToPay } from './payment'

/** Bookings for which money was asked for in this run of the app: somebody may leave and come back. */
const moneyAskedFor = new Set<string>()

/**
 * Asks for the money of a booking, one thing at a time. Whether it has arrived is for the booking
 * to say; what a reply says of the booking is kept even if it can't be read again just then.
 */
export function usePayment(id: string) {
  const client = useQueryClient()
  const { queryKey } = bookingQuery(id)
  const refetch = () => client.refetchQueries({ queryKey })
  const { refresh } = useAuth()
  // The state below is only drawn later: two presses at once would both find it off.
  const running = useRef(false)
  const [busy, setBusy] = useState(false)
  const [error, setError] = useState<string | null>(null)
  const [asked, setAsked] = useState(NOTHING_ASKED)
  const [moneyMayHaveLeft, setMoneyMayHaveLeft] = useState(() => moneyAskedFor.has(id))

  const noteMoneyAsked = () => {
    moneyAskedFor.add(id)
    setMoneyMayHaveLeft(true)
  }

  const run = async (pay: () => Promise<void>) => {
    if (running.current) return
    running.current = true
    setBusy(true)
    setError(null)
    await pay().catch((failure: unknown) => {
      if (!isRefusal(failure)) noteMoneyAsked()
      setError(errorMessage(failure))
      // A refusal often means that the booking or the wallet isn't what it was.
      void refetch()
      void refresh().catch(() => {})
    })
    running.current = false
    setBusy(false)
  }

  const post = async <Reply>(path: string, body?: object) => {
    const reply = await needReply(api<Reply>('POST', path, body))
    noteMoneyAsked()
    return reply
  }
  const payments = `/payments/bookings/${encodeURIComponent(id)}`

  const learn = async (news: Partial<Booking>) => {
    // An answer that is on its way is older than this.
    await client.cancelQueries({ queryKey })
    client.setQueryData(queryKey, (booking) => booking && { ...booking, ...news })
  }

  const follow = (by: 'mpesa' | 'card', attemptId: string, checkoutUrl: string | null = null) =>
    setAsked({ attemptId, last: { by, at: serverNow() }, checkoutUrl, familyUntil: null })

  /** Gives whether that paid for everything. */
  const takeFromWallet = async (cents: number) => {
    const isPaid = await post<{ status: string }>(`${payments}/wallet`).then(
      ({ status }) => status === 'confirmed',
      (failure: unknown) => {
        // An earlier call did it, and its answer was lost.
        if (isRefusal(failure, 'WALLET_ALREADY_USED')) return false
        throw failure
      },
    )
    await learn({ walletCreditApplied: cents, ...(isPaid && { status: 'confirmed' }) })
    await Promise.all([refetch(), refresh().catch(() => {})])
    return isPaid
  }

  const payByMpesa = async ({ walletToTakeCents }: WaysToPay, phone: string) => {
    if (walletToTakeCents > 0 && (await takeFromWallet(walletToTakeCents))) return
    const reply = await post<{ attempt_id: string; provider: string }>(
      `${payments}/initiate`,
      phone ? { phone } : {},
    )
    follow('mpesa', reply.attempt_id)
    track('payment_started', { provider: reply.provider, other_number: phone !== '' })
  }

  /** Not waited for: people can come back to the app and leave the page open behind it. */
  const openCardPage = (url: string) =>
    void openBrowser(url).then(
      () => refetch(),
      (failure: unknown) => setError(errorMessage(failure)),
    )

  const payByCard = async () => {
    const reply = await post<{ attempt_id: string; checkout_url: string }>(`${payments}/card`)
    const url = reachable(reply.checkout_url)
    follow('card', reply.attempt_id, url)
    track('payment_started', { provider: 'card', other_number: false })
    openCardPage(url)
  }

  const payByFamily = async () => {
    const { status, expires_at, attempt_id } = await post<{
      status?: string
      expires_at?: string
      attempt_id?: string
    }>(`/family/bookings/${encodeURIComponent(id)}/pay`)
    if (status === 'waiting' && expires_at) {
      setAsked({ ...NOTHING_ASKED, familyUntil: expires_at })
    } else if (attempt_id) {
      setAsked({ ...NOTHING_ASKED, attemptId: attempt_id })
    }
    await refetch()
  }

  return {
    /** A paying call runs. */
    busy,
    error,
    asked,
    /** Something was taken or asked for, or may have been. */
    moneyMayHaveLeft,

    /** `phone` as it was typed; empty for the person's own. */
    pay: (ways: WaysToPay, phone: string) =>
      run(() =>
        ways.by === 'family'
          ? payByFamily()
          : ways.by === 'card'
            ? payByCard()
            : payByMpesa(ways, phone),
      ),

    openCardPage,

    /** Stops following the last attempt. Should it be paid after all, the booking will say so. */
    giveUp: () => setAsked((last: Asked) => ({ ...last, attemptId: null })),

    /** `next` has what the company asks for besides; it isn't called when all is paid. */
    payByCompany: (request: CompanyRequest, next: (reply: CompanyPayment) => void) =>
      run(async () => {
        const reply = await payWithCompany(id, request)
        if (!reply) return
        noteMoneyAsked()
        if (reply.coPay || reply.pendingApproval) return next(reply)
        await learn({ status: 'confirmed' })
      }),
  }
}
