import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { HelpArticle, SupportContact } from '@/core/api/records/support'
import type { SupportTopic } from '@/rules'

/** The answers that the server finds for a question, the best first; without one, the popular ones. */
export const articlesQuery = (q: string, topic?: SupportTopic) =>
  queryOptions({
    queryKey: ['help-articles', q, topic],
    queryFn: () => needReply(api<HelpArticle[]>('GET', at`/help/articles${{ q, topic }}`)),
  })

export const contactQuery = queryOptions({
  queryKey: ['help-contact'],
  queryFn: () => needReply(api<SupportContact>('GET', '/help/contact')),
})
