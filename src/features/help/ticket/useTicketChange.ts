import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { useOutcomeOf } from '@/core/actions/useOwnChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply, postOnce } from '@/core/api/client'
import type { SupportMessage, SupportTicket } from '@/core/api/records/support'
import { readAgain } from '@/core/cache/readAgain'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { without } from '@/core/ui/useWriting'
import { useSending, type Sent } from '@/entities/chat/useSending'

import { ticketPath, ticketQuery, ticketsQuery } from '../queries'

type Draft = { text: string; sent?: Sent<{ text: string }> }
const NOTHING_TYPED: Draft = { text: '' }

/** Writes on a request, or ends it. What the server answers is the request as it is then. */
export function useTicketChange({ id, messages, status }: SupportTicket) {
  const client = useQueryClient()
  const action = useAction()
  const { run, busy, error, clearError } = action
  const solving = useOutcomeOf(action, status === 'resolved' ? 'solved' : 'open')
  const resolveOnce = useSendOnce()
  const form = `message ${id}` as const
  // What people have begun is still there the next time.
  const [{ text, sent }, change] = useKeptForm(form, NOTHING_TYPED)
  const query = ticketQuery(id)
  const path = ticketPath(id)

  const post = useSending<SupportMessage, { text: string }>({
    form,
    messages,
    writtenAt: ({ at: time }) => time,
    says: ({ mine, body }, written) => mine && body.trim() === written.text.trim(),
    readAgain: async () => (await readAgain(client, query)).messages,
    sent,
    onSend: (next) => change({ sent: next }),
    onArrived: (written) => change((now) => ({ text: without(written.text, now.text) })),
    clearError,
  })
  const show = (changed: SupportTicket | undefined) => {
    if (changed) client.setQueryData(query.queryKey, changed)
    void client.invalidateQueries({ queryKey: ticketsQuery.queryKey })
  }

  return {
    busy,
    error,
    text,
    setText: (typed: string) => change({ text: typed }),
    reply: () =>
      run(async () => {
        const body = { message: text }
        const send = post({ text }, (wish) =>
          needReply(postOnce<SupportTicket>(at`${path}/messages`, body, wish)),
        )
        show(await send)
      }),
    resolve: () =>
      run(async () => {
        const changed = await resolveOnce<SupportTicket, SupportTicket>({
          what: 'resolve',
          send: () => needReply(api<SupportTicket>('POST', at`${path}/resolve`)),
          find: async () => {
            const now = await readAgain(client, query)
            return now.status === 'resolved' && now
          },
        })
        show(changed)
      }, solving),
  }
}

export type TicketChange = ReturnType<typeof useTicketChange>
