import { keepPreviousData, queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { Tags } from '@/core/api/records/post'
import { MINUTE_MS } from '@/rules'

const TRENDING_MS = 10 * MINUTE_MS

/** Tags that fit the letters; without any, what is being talked about. */
export const tagsQuery = (text: string) =>
  queryOptions({
    queryKey: ['wall', 'tags', text],
    queryFn: () => api<Tags>('GET', at`/wall/tags${{ q: text }}`),
    staleTime: text ? MINUTE_MS / 2 : TRENDING_MS,
    placeholderData: keepPreviousData,
  })
