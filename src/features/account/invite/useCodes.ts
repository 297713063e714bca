import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { track } from '@/core/analytics'
import { needReply, postOnce } from '@/core/api/client'
import type { ClaimedReferral, RedeemedCode } from '@/core/api/records/referral'
import { takeReply } from '@/core/cache/afterChange'
import { formatDate } from '@/core/format/dates'
import { tell } from '@/core/ui/dialog'
import { formatKes } from '@/rules'

import { referralsQuery } from './queries'

const tellCredit = (text: string) => void tell('Credit added 🎁', text)

/** Turns a friend's code or a promo code into booking credit, once, and says how much. */
export function useCodes() {
  const client = useQueryClient()
  const sendClaim = useSendOnce('invite code')
  const sendPromo = useSendOnce('promo code')
  const { queryKey } = referralsQuery

  const claim = async (code: string) => {
    const sending = sendClaim({
      what: code,
      send: (wish) => needReply(postOnce<ClaimedReferral>('/referrals/claim', { code }, wish)),
    })
    await takeReply(client, queryKey, sending)
    const { invitedBy, welcomeCents } = await sending
    tellCredit(
      `${invitedBy} invited you — ${formatKes(welcomeCents)} comes off ZUVO’s fee on your first bookings.`,
    )
  }

  const redeem = async (code: string) => {
    const sending = sendPromo({
      what: code,
      send: (wish) => needReply(postOnce<RedeemedCode>('/credits/redeem', { code }, wish)),
    })
    await takeReply(client, queryKey, sending)
    track('promo_redeemed')
    const { amountCents, expiresAt } = await sending
    const until = expiresAt ? ` — use it by ${formatDate(expiresAt)}` : ''
    tellCredit(`${formatKes(amountCents)} comes off ZUVO’s fee on your next bookings${until}.`)
  }

  return { claim, redeem }
}
