import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, needReply, postOnce } from '@/core/api/client'
import type { TeamMember } from '@/core/api/records/team'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { isPhone } from '@/entities/person/HandleField'
import { teamQuery } from '@/entities/team/queries'
import { handleIn, maskPhone, normalizePhone, type TeamRole } from '@/rules'

type Member = Pick<TeamMember, 'id' | 'name' | 'role'>
/** `at` by the phone's clock. */
export type Invited = Member & { at: number }

/** Whether somebody can be invited by what was typed. */
export const isInvitable = (text: string) =>
  isPhone(text) ? normalizePhone(text) !== null : handleIn(text).length >= 3

/** Invites people to a team, one after another. */
export function useInvite(teamId: string) {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const { run, busy, error } = useAction()
  /** The latest first. */
  const [sent, setSent] = useState<readonly Invited[]>([])

  const readMembers = async () => (await readAgain(client, teamQuery(teamId))).members

  const invite = (text: string, role: TeamRole, after: () => void) =>
    run(async () => {
      const known = client.getQueryData(teamQuery(teamId).queryKey)?.members
      const phone = isPhone(text) ? normalizePhone(text) : null
      const isNew = ({ id, status, name, handle }: TeamMember) =>
        status === 'invited' &&
        (phone ? name === maskPhone(phone) : handle === handleIn(text)) &&
        known?.every((member) => member.id !== id)
      const body = { ...(isPhone(text) ? { phone: text } : { handle: text.trim() }), role }
      const invited = await sendOnce<Member, Member>({
        what: body,
        send: (wish) => needReply(postOnce<Member>(at`/teams/${teamId}/invites`, body, wish)),
        find: async () => (await readMembers()).find(isNew),
        // They have declined it since.
        isOver: async ({ id }) => (await readMembers()).every((member) => member.id !== id),
      })
      haptics.success()
      setSent((before) => [{ ...invited, at: Date.now() }, ...before])
      after()
      void refresh(client, 'team', teamId)
    })

  return { invite, sent, busy, error }
}
