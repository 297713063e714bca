import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, needReply, postOnce } from '@/core/api/client'
import type { SupportMessage, SupportTicket } from '@/core/api/records/support'
import { readAgain } from '@/core/cache/readAgain'

import { ticketPath, ticketQuery, ticketsQuery } from '../queries'

type Change = {
  to: 'messages' | 'resolve'
  body?: { message: string }
  /** Tells from the request whether the server has done it, should its answer get lost. */
  isDone: (now: SupportTicket) => boolean
  after?: () => void
}

/** Writes on a request, or ends it. What the server answers is the request as it is then. */
export function useTicketChange({ id, messages }: SupportTicket) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const sendOnce = useSendOnce()

  const change = ({ to, body, isDone, after }: Change) =>
    run(async () => {
      const changed = await sendOnce({
        what: { to, body },
        send: (wish) => needReply(postOnce<SupportTicket>(at`${ticketPath(id)}/${to}`, body, wish)),
        find: async () => {
          const now = await readAgain(client, ticketQuery(id))
          return isDone(now) && now
        },
      })
      if (changed) client.setQueryData(ticketQuery(id).queryKey, changed)
      void client.invalidateQueries({ queryKey: ticketsQuery.queryKey })
      after?.()
    })

  return {
    busy,
    error,
    resolve: () => change({ to: 'resolve', isDone: ({ status }) => status === 'resolved' }),
    /** `after` comes once it has certainly arrived. */
    reply: (message: string, after: () => void) => {
      const known = new Set(messages.map((earlier) => earlier.id))
      const isIt = (said: SupportMessage) =>
        said.mine && !known.has(said.id) && said.body.trim() === message.trim()
      return change({
        to: 'messages',
        body: { message },
        after,
        isDone: (now) => now.messages.some(isIt),
      })
    },
  }
}

export type TicketChange = ReturnType<typeof useTicketChange>
