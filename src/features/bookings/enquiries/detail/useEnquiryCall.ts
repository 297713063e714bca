import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'

type Step = 'quote' | 'decline' | 'accept' | 'request-changes' | 'withdraw'

type Around<Reply> = {
  /** Whatever it throws keeps the call from being made. */
  before?: () => Promise<void>
  after?: (reply: Reply | null) => void
}

/** Moves an enquiry on, and ends once the screen can show what became of it. */
export function useEnquiryCall(id: string) {
  const client = useQueryClient()
  const { run, busy, error, failure } = useAction()

  const call = <Reply>(step: Step, body?: object, { before, after }: Around<Reply> = {}) =>
    void run(async () => {
      try {
        await before?.()
        const path = `/enquiries/${encodeURIComponent(id)}/${step}`
        const reply = await api<Reply>('POST', path, body)
        after?.(reply)
        haptics.success()
      } finally {
        // Also after a failure: the other side may have moved, or only the answer got lost.
        await refresh(client, 'enquiry', id)
      }
    })
  return { call, busy, error, failure }
}

export type EnquiryCall = ReturnType<typeof useEnquiryCall>
