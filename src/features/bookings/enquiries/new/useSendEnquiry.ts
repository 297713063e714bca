import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { closeThenOpen } from '@/core/nav/returnTrips'

/** Sends an enquiry, and leaves its form for the page where the answer will be. */
export function useSendEnquiry(listingId: string) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()

  const send = (body: object) =>
    void run(async () => {
      const path = `/listings/${encodeURIComponent(listingId)}/enquiry`
      const { id } = await needReply(api<{ id: string }>('POST', path, body))
      void refresh(client, 'enquiry')
      closeThenOpen({ pathname: '/enquiry/[id]', params: { id } })
    })
  return { send, busy, error }
}

export type Sending = ReturnType<typeof useSendEnquiry>

/** Guests as people type them: "80 people". */
export const peopleIn = (text: string) => Number(text.replace(/\D/g, ''))
