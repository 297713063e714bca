import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import type { Answer } from '@/core/ui/AnswerButtons'

import { myTeamsQuery } from './queries'

type Answered = { teamId?: string }

/** Answers invitations to teams, each once. Gives the id of the team, if that is known. */
export function useTeamInvite() {
  const client = useQueryClient()
  const sendOnce = useSendOnce()

  return async (memberId: string, answer: Answer) => {
    const reply = await sendOnce<Answered | null, Answered>({
      what: { memberId, answer },
      send: () => api<Answered>('POST', at`/teams/invites/${memberId}/${answer}`),
      find: async () => {
        const { invites } = await readAgain(client, myTeamsQuery)
        return invites.every((invite) => invite.memberId !== memberId) && {}
      },
    })
    return reply?.teamId
  }
}
