import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { MyCompany } from '@/core/api/records/company'
import { takeReply } from '@/core/cache/afterChange'
import { readAgain } from '@/core/cache/readAgain'
import { myCompaniesQuery } from '@/entities/company/queries'

export type InviteAnswer = 'accept' | 'decline'

/** Answers one company’s invitation at a time. The reply is the new list of companies. */
export function useInviteAnswer() {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const { run, busy, error } = useAction()
  const [latest, setLatest] = useState<string>()

  const answer = ({ memberId }: MyCompany, given: InviteAnswer) => {
    if (!busy) setLatest(memberId)
    void run(async () => {
      await sendOnce({
        what: [memberId, given],
        send: () => {
          const reply = api<MyCompany[]>('POST', at`/companies/invites/${memberId}/${given}`)
          return takeReply(client, myCompaniesQuery.queryKey, reply)
        },
        find: async () => {
          const now = await readAgain(client, myCompaniesQuery)
          return !now.some((one) => one.memberId === memberId && one.status === 'invited')
        },
      })
    })
  }

  return { answer, answering: busy ? latest : undefined, error }
}
