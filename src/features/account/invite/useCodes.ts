import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { track } from '@/core/analytics'
import { postOnce } from '@/core/api/client'
import type { ClaimedReferral, RedeemedCode } from '@/core/api/records/referral'
import { takeReply } from '@/core/cache/afterChange'
import { formatDate } from '@/core/format'
import { tell } from '@/core/ui/dialog'
import { formatKes } from '@/rules'

import { referralsQuery } from './queries'

const tellCredit = (text: string) => void tell('Credit added 🎁', text)

/** Turns a friend's code or a promo code into booking credit, once, and says how much. */
export function useCodes() {
  const client = useQueryClient()
  const sendClaim = useSendOnce()
  const sendPromo = useSendOnce()
  const { queryKey } = referralsQuery

  const claim = async (code: string) => {
    const sending = sendClaim({
      what: code,
      send: (wish) => postOnce<ClaimedReferral>('/referrals/claim', { code }, wish),
      twice: ['REFERRAL_ALREADY_CLAIMED'],
    })
    await takeReply(client, queryKey, sending)
    const reply = await sending
    tellCredit(
      reply
        ? `${reply.invitedBy} invited you — ${formatKes(reply.welcomeCents)} comes off ZUVO’s fee on your first bookings.`
        : 'It comes off ZUVO’s fee on your first bookings.',
    )
  }

  const redeem = async (code: string) => {
    const sending = sendPromo({
      what: code,
      send: (wish) => postOnce<RedeemedCode>('/credits/redeem', { code }, wish),
      twice: ['PROMO_ALREADY_USED'],
    })
    await takeReply(client, queryKey, sending)
    track('promo_redeemed')
    const reply = await sending
    const until = reply?.expiresAt ? ` — use it by ${formatDate(reply.expiresAt)}` : ''
    tellCredit(
      `${reply ? formatKes(reply.amountCents) : 'It'} comes off ZUVO’s fee on your next bookings${until}.`,
    )
  }

  return { claim, redeem }
}
