import { useMutation, useMutationState, useQueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { Poll } from '@/core/api/records/team'
import { haptics } from '@/core/device/haptics'
import { teamPollsQuery } from '@/entities/team/queries'
import type { PollResponse } from '@/rules'

type Answer = { pollId: string; response: PollResponse }

/**
 * Says whether the person will play. What they pick shows at once; the count follows, or after a
 * failure what the server knows.
 */
export function useAnswerPoll(teamId: string, onFailure: (reason: unknown) => void) {
  const client = useQueryClient()
  const { queryKey } = teamPollsQuery(teamId)
  const showNews = async () => {
    const isLast = client.isMutating({ mutationKey: queryKey }) === 1
    if (isLast) await client.invalidateQueries({ queryKey })
  }
  const { mutate } = useMutation({
    mutationKey: queryKey,
    // One after the other, so that the server ends with the last of several quick taps.
    scope: { id: queryKey.join(' ') },
    mutationFn: ({ pollId, response }: Answer) =>
      api('POST', at`/teams/${teamId}/polls/${pollId}/respond`, { response }),
    onSuccess: showNews,
    onError: (reason) => {
      onFailure(reason)
      void showNews()
    },
  })
  const picked = useMutationState({
    filters: { mutationKey: queryKey, status: 'pending' },
    select: ({ state }) => state.variables as Answer,
  })
  return {
    answer: (answer: Answer) => {
      onFailure(undefined)
      haptics.selection()
      mutate(answer)
    },
    answerTo: ({ id, myResponse }: Poll) =>
      picked.findLast(({ pollId }) => pollId === id)?.response ?? myResponse,
  }
}
