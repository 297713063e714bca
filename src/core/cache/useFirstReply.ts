import { useQuery, type QueryKey, type UseQueryOptions } from '@tanstack/react-query'
import { useState } from 'react'

/**
 * What the server says as a form opens that saves all of it: anything older would take back what has
 * been changed since. Then it stays as it was, whatever comes later: that is `now`. For `LoadState`.
 */
export function useFirstReply<Data, Key extends QueryKey>(
  options: UseQueryOptions<Data, Error, Data, Key>,
) {
  const query = useQuery({ ...options, staleTime: 0 })
  const [first, setFirst] = useState<{ reply: Data }>()
  if (!first && query.isFetchedAfterMount && query.isSuccess) setFirst({ reply: query.data })
  return { ...query, data: first?.reply, now: query.data }
}
