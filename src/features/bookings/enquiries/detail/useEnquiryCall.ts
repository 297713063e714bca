import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, postOnce } from '@/core/api/client'
import type { Enquiry, NegotiationEntry } from '@/core/api/records/enquiry'
import { readAgain } from '@/core/cache/readAgain'
import { haptics } from '@/core/device/haptics'
import { enquiryQuery } from '@/entities/enquiry/queries'

/** What each step leaves in the negotiation. */
const LEAVES = {
  quote: 'quote',
  decline: 'declined',
  accept: 'accepted',
  'request-changes': 'changes_requested',
  withdraw: 'withdrawn',
} as const
type Step = keyof typeof LEAVES

type Sent = Record<string, unknown> & { items?: readonly { amount_cents: number }[] }

/** Of a quote, somebody else who runs the place may have sent another one meanwhile. */
const isLeftBy = (step: Step, { items = [] }: Sent = {}) => {
  const cents = items.reduce((sum, { amount_cents }) => sum + amount_cents, 0)
  return (entry: NegotiationEntry) =>
    entry.type === 'quote'
      ? step === 'quote' && entry.amountCents === cents
      : entry.type === 'event' && entry.kind === LEAVES[step]
}

type Around<Reply> = {
  /** Whatever it throws keeps the call from being made. */
  before?: () => Promise<void>
  /** Gets the enquiry instead when only the reply got lost. */
  after?: (reply: Reply | Enquiry | null) => void | Promise<void>
}

/** Moves an enquiry on, and ends once the screen can show what became of it. */
export function useEnquiryCall(id: string) {
  const client = useQueryClient()
  const { change, busy, error, failure } = useChange('enquiry', id)
  const sendOnce = useSendOnce()
  const query = enquiryQuery(id)

  const call = <Reply>(step: Step, body?: Sent, { before, after }: Around<Reply> = {}) =>
    void change(async () => {
      await before?.()
      const enquiry = client.getQueryData(query.queryKey)
      const known = enquiry?.negotiation.length ?? 0
      const reply = await sendOnce({
        // The same in answer to another quote is another step.
        what: { step, ...body, quote: enquiry?.quote?.version },
        send: (wish) => postOnce<Reply>(at`/enquiries/${id}/${step}`, body, wish),
        find: async () => {
          const now = await readAgain(client, query)
          return now.negotiation.slice(known).some(isLeftBy(step, body)) && now
        },
      })
      await after?.(reply)
      haptics.success()
    })
  return { call, busy, error, failure }
}

export type EnquiryCall = ReturnType<typeof useEnquiryCall>
