import { ApiError, at, needReply, postOnce } from '@/core/api/client'
import type { CompanyPayment } from '@/core/api/records/company'
import type { Wish } from '@/core/api/wishes'
import { formatTime } from '@/core/format/dates'
import { capitalised, possessive } from '@/core/format/names'
import { ask, tell } from '@/core/ui/dialog'
import { formatKes } from '@/rules'

import { attemptOver } from './attempt'
import { forgetCoPay, noteCoPay } from './coPay'

export type CompanyRequest = {
  company_id: string
  cost_centre?: string
  /** For whoever approves it. */
  note?: string
  /** From the work budget, though the person's wellness plan covers it. */
  as_work?: true
  /** The person pays by M-Pesa what their wellness allowance doesn't. */
  co_pay?: true
  request_approval?: true
}

/** Refusals that somebody in the company can lift. */
const CAN_BE_APPROVED: Partial<Record<string, string>> = {
  OVER_BOOKING_LIMIT: 'This is more than your company lets you spend on one booking.',
  OVER_MONTHLY_LIMIT: 'This would take you over your monthly company limit.',
  VENUE_NOT_VERIFIED:
    'Your wellness plan can’t pay here yet — it isn’t a ZUVO-verified wellness venue.',
  OVER_WELLNESS_ALLOWANCE: 'This is more than what’s left of your wellness allowance this month.',
  COMPANY_WALLET_LOW: 'The company wallet doesn’t have enough for this right now.',
}

/**
 * Charges a company for a held booking. Where that needs the person's word first, they are asked;
 * null when they would rather not.
 */
export async function payWithCompany(
  bookingId: string,
  companyName: string,
  request: CompanyRequest,
  wish: Wish,
): Promise<CompanyPayment | null> {
  const pay = async (more: Partial<CompanyRequest> = {}) => {
    // A reply that was cut off may have asked for an approval: nothing is paid for sure.
    const reply = await needReply(
      postOnce<CompanyPayment>(
        at`/bookings/${bookingId}/pay-company`,
        { ...request, ...more },
        wish,
      ),
    )
    const { company_id: id, cost_centre: costCentre } = request
    const company = { id, name: companyName }
    if (reply.coPay) noteCoPay(bookingId, { ...reply.coPay, company, costCentre })
    else forgetCoPay(bookingId)
    return reply
  }

  try {
    return await pay()
  } catch (error) {
    const reason = error instanceof ApiError && CAN_BE_APPROVED[error.code]
    if (!reason || request.co_pay || request.request_approval) throw error
    const answer = await askHowToGoOn(reason, coPayCents(error))
    if (answer === 'coPay') return pay({ co_pay: true })
    return answer === 'approval' ? pay({ request_approval: true }) : null
  }
}

/** What the person could add themselves; 0 when the company wouldn't pay any of it. */
function coPayCents({ code, details }: ApiError): number {
  const { copay_cents: coPay, left_cents: left } = details ?? {}
  const canShare = code === 'OVER_WELLNESS_ALLOWANCE' && typeof left === 'number' && left > 0
  return canShare && typeof coPay === 'number' ? coPay : 0
}

function askHowToGoOn(reason: string, coPay: number) {
  const notNow = { key: 'notNow', label: 'Not now', style: 'cancel' } as const
  const approval = { key: 'approval', label: 'Send for approval' } as const
  const approvers =
    'ask your company’s admin or finance to approve it — they’re emailed, and once they say yes it’s paid automatically.'
  if (!coPay) {
    return ask({
      title: 'Send for approval?',
      message: `${reason} ${capitalised(approvers)}`,
      buttons: [notNow, approval],
    })
  }
  const amount = formatKes(coPay)
  return ask({
    title: 'Over your allowance',
    message: `${reason} Pay the ${amount} difference yourself by M-Pesa, or ${approvers}`,
    buttons: [notNow, { key: 'coPay', label: `Pay ${amount} by M-Pesa` }, approval],
  })
}

/** Tells that the slot waits for somebody in the company, and until when. */
export const sentForApproval = (company: string, expiresAt: string) =>
  tell(
    'Sent for approval',
    `${possessive(company)} admin or finance has been emailed. The slot is held until ${formatTime(expiresAt)} — once they approve, it’s paid automatically and you’ll get a notification.`,
  )

/** Tells that the person's own part is waiting on their phone. */
export const askedForCoPay = (
  company: string,
  { youPayCents, companyPaysCents, attemptId }: NonNullable<CompanyPayment['coPay']>,
) =>
  tell(
    'Check your phone',
    `Enter your M-Pesa PIN to pay ${formatKes(youPayCents)}. ${company} pays the other ${formatKes(companyPaysCents)} — the booking is confirmed once your payment lands.`,
    attemptId ? attemptOver(attemptId) : undefined,
  )
