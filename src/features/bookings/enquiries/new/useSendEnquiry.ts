import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { forgetForm } from '@/core/forms/keptForms'
import { closeThenOpen } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'

/** What is kept of it until it is sent. */
export const formFor = (listingId: string) => `enquiry ${listingId}` as const

/** Sends an enquiry, and leaves its form for the page where the answer will be. */
export function useSendEnquiry(listingId: string) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const whenInFront = useWhenInFront()

  const send = (body: object) =>
    void run(async () => {
      const path = `/listings/${encodeURIComponent(listingId)}/enquiry`
      const { id } = await needReply(api<{ id: string }>('POST', path, body))
      await forgetForm(formFor(listingId))
      void refresh(client, 'enquiry')
      whenInFront(() => closeThenOpen({ pathname: '/enquiry/[id]', params: { id } }))
    })
  return { send, busy, error }
}

export type Sending = ReturnType<typeof useSendEnquiry>

/** Guests as people type them: "80 people", "1,200". Of "80-100" there has to be room for all. */
export function peopleIn(text: string): number {
  const numbers = text.replace(/[,\s](?=\d{3}\b)/g, '').match(/\d+/g) ?? []
  return Math.max(0, ...numbers.map(Number))
}
