import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef } from 'react'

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
  /** Closes its form, as soon as an answer or the page tells that the step is taken. */
  onTaken?: () => void
  /** Gets the enquiry instead when only the reply got lost. */
  after?: (reply: Reply | Enquiry | null) => void | Promise<void>
}

/** A step whose answer hasn't come. */
type Unheard = { isIn: (enquiry: Enquiry) => boolean; onTaken?: () => void }

/** Moves an enquiry on, and ends once the screen can show what became of it. */
export function useEnquiryCall(id: string) {
  const client = useQueryClient()
  const { change, busy, error, failure, knowOutcome } = useChange('enquiry', id)
  const sendOnce = useSendOnce()
  const query = enquiryQuery(id)
  const { data: shown } = useQuery(query)
  const unheard = useRef<Unheard>(undefined)

  const lookFor = useEffectEvent(() => {
    if (!shown || !unheard.current?.isIn(shown)) return
    unheard.current.onTaken?.()
    unheard.current = undefined
    knowOutcome()
  })
  useEffect(() => lookFor(), [shown])

  const call = <Reply>(step: Step, body?: Sent, { before, onTaken, after }: Around<Reply> = {}) =>
    void change(async () => {
      const countIn = ({ negotiation }: Enquiry) => negotiation.filter(isLeftBy(step, body)).length
      const known = shown ? countIn(shown) : 0
      const isIn = (enquiry: Enquiry) => countIn(enquiry) > known
      await before?.()
      unheard.current = { isIn, onTaken }
      const reply = await sendOnce({
        // Once people see it on the page, the same is another step.
        what: { step, ...body, known },
        send: (wish) => postOnce<Reply>(at`/enquiries/${id}/${step}`, body, wish),
        find: async () => {
          const now = await readAgain(client, query)
          return isIn(now) && now
        },
      })
      unheard.current?.onTaken?.()
      unheard.current = undefined
      await after?.(reply)
      haptics.success()
    })
  return { call, busy, error, failure }
}

export type EnquiryCall = ReturnType<typeof useEnquiryCall>
