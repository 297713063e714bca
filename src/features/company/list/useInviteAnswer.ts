import { useQueryClient } from '@tanstack/react-query'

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

  const respond = (answer: Answer) =>
    run(async () => {
      await sendOnce({
        what: answer,
        send: () => {
          const reply = api<MyCompany[]>('POST', at`/companies/invites/${memberId}/${answer}`)
          return takeReply(client, myCompaniesQuery.queryKey, reply)
        },
        find: async () => {
          const now = await readAgain(client, myCompaniesQuery)
          return !now.some((one) => one.memberId === memberId && one.status === 'invited')
        },
      })
    })

  return { respond, busy, error }
}
