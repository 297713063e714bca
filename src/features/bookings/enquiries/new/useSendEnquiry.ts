import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { at } from '@/core/api/client'
import type { EnquiryListItem, EnquiryStatus } from '@/core/api/records/enquiry'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { createOnce } from '@/core/forms/createOnce'
import { forgetForm } from '@/core/forms/keptForms'
import { closeThenOpen } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { tell } from '@/core/ui/dialog'
import { enquiriesQuery } from '@/entities/enquiry/queries'

import { isOpen } from '../enquiryText'

/** What is kept of it until it is sent. */
export const formFor = (listingId: string) => `enquiry ${listingId}` as const

const CLOSED: readonly EnquiryStatus[] = ['declined', 'withdrawn', 'expired']

type Body = { start: string; guest_count: number }

/** Sends an enquiry, and leaves its form for the page where the answer will be. */
export function useSendEnquiry(listingId: string) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const whenInFront = useWhenInFront()

  const own = async () => {
    const all = await readAgain(client, enquiriesQuery('renter', listingId))
    return all.filter(({ status }) => !CLOSED.includes(status))
  }
  const isIt = (enquiry: EnquiryListItem, sent: Body) =>
    isOpen(enquiry) &&
    Date.parse(enquiry.startDatetime) === Date.parse(sent.start) &&
    enquiry.guestCount === sent.guest_count

  const send = (body: Body) =>
    void run(async () => {
      const form = formFor(listingId)
      const path = at`/listings/${listingId}/enquiry`
      const { id, from } = await createOnce({ form, path, own, isIt }, body)
      if (from === body) await forgetForm(form)
      else {
        await tell(
          'Your first try got through',
          'It was sent as you had it then, and nothing that you have changed since is in it. To ask with your changes, withdraw this one and send it again: the form still has them.',
        )
      }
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
