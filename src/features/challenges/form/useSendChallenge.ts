import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply, postOnce } from '@/core/api/client'
import type { Challenge, ChallengeStatus, Slot } from '@/core/api/records/challenge'
import { readAgain } from '@/core/cache/readAgain'
import type { FormName } from '@/core/forms/keptForms'

import { teamChallengesQuery } from '../lists/queries'

const CAME_TO_NOTHING: readonly ChallengeStatus[] = ['declined', 'expired', 'cancelled']

type NewChallenge = {
  type: Challenge['type']
  team_id?: string
  slots: Slot[]
  cost_split: string
  preferred_area?: string
  message?: string
}

/** A team has only one open challenge, so one that says all the same is the one that was sent. */
const isIt =
  ({ slots, cost_split, preferred_area, message }: NewChallenge) =>
  (sent: Challenge) =>
    sent.status === 'open' &&
    sent.costSplit === cost_split &&
    sent.preferredArea === (preferred_area ?? null) &&
    sent.message === (message ?? null) &&
    sent.slots.map(({ start }) => Date.parse(start)).join() ===
      slots.map(({ start }) => Date.parse(start)).join()

/** Sends the challenge of this form once, and gives its id. */
export function useSendChallenge(form: FormName) {
  const client = useQueryClient()
  const { change, busy, error } = useChange('challenge')
  const once = useSendOnce(form)
  const send = (body: NewChallenge, after: (id: string) => void) => {
    let id = ''
    return change(
      async () => {
        const made = await once<{ id: string }, { id: string }>({
          what: body,
          send: (wish) => needReply(postOnce<{ id: string }>('/challenges', body, wish)),
          find: async () => {
            if (body.type !== 'open') return undefined
            const { sent } = await readAgain(client, teamChallengesQuery(body.team_id ?? ''))
            return sent.find(isIt(body))
          },
          isOver: async (reply) => {
            const now = await needReply(api<Challenge>('GET', at`/challenges/${reply.id}`))
            return CAME_TO_NOTHING.includes(now.status)
          },
        })
        id = made.id
      },
      () => after(id),
    )
  }
  return { send, busy, error }
}
