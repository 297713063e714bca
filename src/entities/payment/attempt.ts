import { useQuery } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { PaymentAttempt } from '@/core/api/records/payment'
import { isRefusal } from '@/core/api/refusal'
import { serverNow } from '@/core/api/serverClock'

const POLL_MS = 3000

export const readAttempt = (id: string) =>
  needReply(api<PaymentAttempt>('GET', at`/payments/attempts/${id}`))

/** The ways in which calls for money name whom they have asked. */
type Asking = {
  attempt_id?: string
  payment?: { attempt_id: string }
  /** Not every server names the prompt for the person's own part. */
  coPay?: { attemptId?: string }
  /** The payer of a family has until then. */
  status?: string
  expires_at?: string
}

/** Whether somebody still has to answer what the call with this reply has asked them. */
export async function isBeingAsked(reply: unknown): Promise<boolean> {
  const { attempt_id, payment, coPay, status, expires_at = '' } = (reply ?? {}) as Asking
  const id = attempt_id ?? payment?.attempt_id ?? coPay?.attemptId
  if (id) return (await readAttempt(id)).status === 'initiated'
  return coPay !== undefined || (status === 'waiting' && Date.parse(expires_at) > serverNow())
}

const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Waits until an M-Pesa prompt has been answered, for what no screen follows. */
export async function attemptOver(id: string): Promise<void> {
  const isOpen = () =>
    readAttempt(id).then(
      ({ status }) => status === 'initiated',
      (failure: unknown) => !isRefusal(failure),
    )
  do await sleep(POLL_MS)
  while (await isOpen())
}

/** Follows one M-Pesa prompt or card page until it ends. `failed` tells why, once it has. */
export function usePaymentAttempt(id: string | null | undefined): {
  status?: PaymentAttempt['status']
  failed?: string
} {
  const { data } = useQuery({
    queryKey: ['payment-attempt', id],
    queryFn: () => readAttempt(id ?? ''),
    enabled: Boolean(id),
    refetchInterval: ({ state: { data } }) =>
      (data?.status ?? 'initiated') === 'initiated' ? POLL_MS : false,
  })
  if (!id || !data) return {}
  const over = data.status === 'failed' || data.status === 'expired'
  return { status: data.status, failed: over ? data.failure_code || 'FAILED' : undefined }
}

/** What people are told for the server's failure codes. Other codes get words of the screen's own. */
export const PAYMENT_FAILURE: Partial<Record<string, { title: string; body: string }>> = {
  CARD_DECLINED: {
    title: 'The card was declined',
    body: 'Your bank didn’t approve the payment. Try another card, or pay with M-Pesa. You haven’t been charged.',
  },
  INSUFFICIENT_FUNDS: {
    title: 'Not enough money on M-Pesa',
    body: 'Top up your M-Pesa (or use Fuliza), then try again. You haven’t been charged.',
  },
  CANCELLED_BY_USER: {
    title: 'Payment cancelled',
    body: 'The M-Pesa prompt was cancelled on your phone. You haven’t been charged.',
  },
  DECLINED: {
    title: 'M-Pesa declined the payment',
    body: 'M-Pesa didn’t accept this payment — often not enough balance or a limit reached. Check your M-Pesa SMS, then try again. You haven’t been charged.',
  },
  WRONG_PIN: {
    title: 'Wrong M-Pesa PIN',
    body: 'The PIN entered wasn’t correct. Try again — you haven’t been charged.',
  },
  PHONE_UNREACHABLE: {
    title: 'Couldn’t reach your phone',
    body: 'Make sure your phone is on with network, then try again.',
  },
  PROMPT_EXPIRED: {
    title: 'The prompt timed out',
    body: 'The M-Pesa prompt wasn’t answered in time. Try again.',
  },
  NO_RESPONSE: {
    title: 'No answer from M-Pesa',
    body: 'We didn’t hear back from M-Pesa. If you got an M-Pesa confirmation SMS, contact ZUVO support with it — otherwise try again.',
  },
  PROVIDER_ERROR: {
    title: 'M-Pesa had a problem',
    body: 'Safaricom couldn’t process the payment right now. Try again in a minute.',
  },
  STK_PUSH_FAILED: {
    title: 'Couldn’t send the prompt',
    body: 'We couldn’t send the M-Pesa prompt. Check the number and try again.',
  },
}
