/*
 * Gives a screen the actions on one member of a company: saving rights, resending, pausing or
 * resuming, and removing. They share a single useChange for the company, whose remaining state is
 * handed on beside them. Pausing and removing ask first and send nothing on a no.
 */
import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { CompanyMember } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { isSure } from '@/core/ui/dialog'
import { companyQuery } from '@/entities/company/queries'

import type { rightsIn } from './RightsFields'

/** What decides what somebody may do and spend, as the server takes it. */
export type MemberRights = NonNullable<ReturnType<typeof rightsIn>> & {
  wellness_plan_id?: string | null
}

/** How questions about somebody speak of them. */
type Somebody = { id: string; name?: string | null; pausedAt: CompanyMember['pausedAt'] }

/** Changes somebody’s place in a company. */
export function useMember(companyId: string, { id, name, pausedAt }: Somebody) {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const { change, ...state } = useChange('company', companyId)
  const path = at`/companies/${companyId}/members/${id}`
  // An empty name falls back as well as a missing one, which ?? would not do.
  const who = name || 'them'

  return {
    ...state,
    // The rights are read as the first step of the change and not before it, so waiting for them
    // is part of the work.
    save: (readRights: () => Promise<MemberRights | undefined>, after: () => void) =>
      change(async () => api('PATCH', path, await readRights()), after),

    resend: (after: () => void) =>
      change(() => api('POST', at`/companies/${companyId}/members/${id}/resend`), after),

    /** Keeps them from booking on the company, or lets them again. */
    pauseOrResume: async (more?: string, after?: () => void) => {
      // The request asks for the opposite of the present state: somebody with a pausedAt gets the
      // question for resuming and then paused: false.
      const paused = !pausedAt
      const question = paused
        ? {
            title: `Pause ${who}?`,
            message: `They stay in the company and keep their history, but can’t put anything new on it until you resume.${more ? ` ${more}` : ''}`,
            yes: 'Pause',
          }
        : {
            title: `Resume ${who}?`,
            message: 'They can put bookings on the company again, within their limits.',
            yes: 'Resume',
            harmless: true,
          }
      if (await isSure(question)) await change(() => api('PATCH', path, { paused }), after)
    },

    /** `leave` comes before anything is read again: their own page would find nobody. */
    remove: async (leave?: () => void) => {
      const sure = await isSure({
        title: `Remove ${who}?`,
        message: 'They can no longer pay with the company. Their bookings stay.',
        yes: 'Remove',
      })
      if (!sure) return
      await change(async () => {
        await sendOnce({
          what: 'remove',
          send: () => api('PATCH', path, { remove: true }),
          // Tells whether the removal has already happened, by reading the company afresh and
          // looking for the id. Cached members could still list somebody who is gone.
          find: async () => {
            const { members } = await readAgain(client, companyQuery(companyId))
            // Without a list of members this is undefined, which is not the same as a yes. An
            // empty list gives true.
            return members?.every((member) => member.id !== id)
          },
        })
        // Reached only if sendOnce didn't throw, so a failed removal leaves the person on the page
        // they were on.
        leave?.()
      })
    },
  }
}
