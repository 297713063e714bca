import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import type { PickupPost } from '@/core/api/records/pickup'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import type { Answer } from '@/core/ui/AnswerButtons'

type Move = {
  path: string
  body?: object
  /** Whether it has arrived, when only its answer got lost. */
  isDone: (post: PickupPost) => boolean | undefined
}

export const ownAnswer = ({ applications }: PickupPost) => applications?.find(({ mine }) => mine)

/** What somebody can do about a post, one thing at a time. Afterwards the open screens show it. */
export function usePickupMoves(id: string) {
  const client = useQueryClient()
  const { change, busy, error } = useChange('pickup')
  const once = useSendOnce()

  const make = ({ path, body, isDone }: Move) =>
    change(async () => {
      await once({
        what: { path, body },
        send: () => api('POST', path, body),
        find: async () => isDone(await needReply(api<PickupPost>('GET', at`/pickup/${id}`))),
      })
      haptics.success()
      // Somebody may play for a team now who didn’t before.
      void refresh(client, 'team')
    })

  return {
    busy,
    error,
    /** Asks to join, or asks the player into a team. */
    answer: (message: string, teamId?: string) =>
      make({
        path: at`/pickup/${id}/apply`,
        body: { team_id: teamId, message: message.trim() || undefined },
        isDone: (post) => ownAnswer(post) !== undefined,
      }),
    withdraw: () =>
      make({
        path: at`/pickup/${id}/withdraw`,
        isDone: (post) => ownAnswer(post)?.status === 'withdrawn',
      }),
    decide: (answerId: string, decision: Answer) =>
      make({
        path: at`/pickup/${id}/applications/${answerId}/${decision}`,
        isDone: ({ applications }) =>
          applications?.some((one) => one.id === answerId && one.status.startsWith(decision)),
      }),
    close: () =>
      make({
        path: at`/pickup/${id}/cancel`,
        isDone: ({ status }) => status !== 'active',
      }),
  }
}

export type PickupMoves = ReturnType<typeof usePickupMoves>
