import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import type { Team } from '@/core/api/records/team'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { myTeamsQuery } from '@/entities/team/queries'

type LeaveTeamProps = { team: Team; onFailure: (reason: unknown) => void; onOut: () => void }

/** The way out for its people. A captain can't just go, but can end the team. */
export function LeaveTeam({ team, onFailure, onOut }: LeaveTeamProps) {
  const { id, name, myRole, myMemberId } = team
  const client = useQueryClient()
  const { run, busy } = useAction()
  const sendOnce = useSendOnce()

  /** Whether they are out already, though no answer came. */
  const isOut = () =>
    needReply(api<Team>('GET', at`/teams/${id}`)).then(
      (now) => now.myRole === null,
      (reason: unknown) => isRefusal(reason, 'TEAM_NOT_FOUND'),
    )

  const end = (path: string, question: Parameters<typeof isSure>[0]) =>
    run(async () => {
      if (!(await isSure(question))) return
      try {
        await sendOnce({ what: path, send: () => api('DELETE', path), find: isOut })
      } catch (reason) {
        onFailure(reason)
        void refresh(client, 'team', id)
        return
      }
      await client.invalidateQueries({ queryKey: myTeamsQuery.queryKey })
      onOut()
      void refresh(client, 'team', id)
    })

  return myRole === 'captain' ? (
    <Button
      variant="destructive"
      title="Delete team"
      loading={busy}
      onPress={() =>
        void end(at`/teams/${id}`, {
          title: `Delete ${name}?`,
          message:
            'The team, its page and its chat go for everyone, and the squad is told. Past results stay in players’ stats. This can’t be undone.',
          yes: 'Delete team',
        })
      }
    />
  ) : (
    <Button
      variant="destructive"
      title="Leave team"
      loading={busy}
      onPress={() =>
        void end(at`/teams/${id}/members/${myMemberId ?? ''}`, {
          title: `Leave ${name}?`,
          message: 'You can rejoin if the captain invites you again.',
          yes: 'Leave',
        })
      }
    />
  )
}
