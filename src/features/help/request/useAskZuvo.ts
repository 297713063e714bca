import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { needReply, postOnce } from '@/core/api/client'
import type { SupportTicket } from '@/core/api/records/support'
import { readAgain } from '@/core/cache/readAgain'
import type { FormName } from '@/core/forms/keptForms'
import type { SupportTopic } from '@/rules'

import { ticketQuery, ticketsQuery } from '../queries'

type Question = { topic: SupportTopic; message: string; booking_id?: string }

/** Sends the question of this form to ZUVO once, also when the answer gets lost. Gives the request's id. */
export function useAskZuvo(form: FormName) {
  const client = useQueryClient()
  const sendOnce = useSendOnce(form)
  return async (question: Question): Promise<string> => {
    const known = new Set(client.getQueryData(ticketsQuery.queryKey)?.map(({ id }) => id))
    const isIt = ({ booking, messages: [first] }: SupportTicket, since: number) =>
      first?.mine === true &&
      first.body.trim() === question.message.trim() &&
      booking?.id === question.booking_id &&
      Date.parse(first.at) >= since
    const request = await sendOnce({
      what: question,
      send: (wish) => needReply(postOnce<{ id: string }>('/support/tickets', question, wish)),
      find: async (since) => {
        // An answer from ZUVO makes an older request as new as this one.
        for (const { id, updatedAt } of await readAgain(client, ticketsQuery)) {
          if (known.has(id) || Date.parse(updatedAt) < since) continue
          const request = await readAgain(client, ticketQuery(id))
          if (isIt(request, since)) return request
        }
        return undefined
      },
    })
    void client.invalidateQueries({ queryKey: ticketsQuery.queryKey })
    return request.id
  }
}
