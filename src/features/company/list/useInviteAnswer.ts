import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { MyCompany } from '@/core/api/records/company'
import { takeReply } from '@/core/cache/afterChange'
import { readAgain } from '@/core/cache/readAgain'
import type { Answer } from '@/core/ui/AnswerButtons'
import { myCompaniesQuery } from '@/entities/company/queries'

/** Answers a company’s invitation. The reply is the new list of companies. */
export function useInviteAnswer({ memberId }: MyCompany) {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  const { run, busy, error } = useAction()
  const [answer, setAnswer] = useState<Answer>()

  const respond = (given: Answer) =>
    void run(async () => {
      setAnswer(given)
      await sendOnce({
        what: given,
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

  return { respond, busy: busy && answer, error }
}
