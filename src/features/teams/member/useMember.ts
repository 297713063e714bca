import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { TeamMember } from '@/core/api/records/team'
import { readAgain } from '@/core/cache/readAgain'
import { teamQuery } from '@/entities/team/queries'

type Place = { teamId: string; memberId: string }

/** Changes somebody’s place in a team, also when the answer gets lost. */
export function useMember({ teamId, memberId }: Place) {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const { change, ...state } = useChange('team', teamId)
  const path = at`/teams/${teamId}/members/${memberId}`

  const latest = async () => {
    const { members } = await readAgain(client, teamQuery(teamId))
    return members.find(({ id }) => id === memberId)
  }

  return {
    ...state,
    /** What the server takes, and how the place looks once it has. */
    update: (body: object, result: Partial<TeamMember>, after?: () => void) =>
      change(
        () =>
          sendOnce({
            what: body,
            send: () => api('PATCH', path, body),
            find: async () => {
              const now = await latest()
              return (
                now &&
                Object.entries(result).every(([field, value]) => {
                  return now[field as keyof TeamMember] === value
                })
              )
            },
          }),
        after,
      ),
    remove: (after: () => void) =>
      change(
        () =>
          sendOnce({
            what: 'remove',
            send: () => api('DELETE', path),
            find: async () => (await latest()) === undefined,
          }),
        after,
      ),
  }
}

export type MemberChanges = ReturnType<typeof useMember>
