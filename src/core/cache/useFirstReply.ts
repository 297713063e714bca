import { useQuery, type QueryKey, type UseQueryOptions } from '@tanstack/react-query'
import { useState } from 'react'

/**
 * For a form that saves all of a record: `data` is what the server says as the form opens, since anything
 * older would take back what has been changed since. It stays the same while people type; `now` is the
 * latest. `LoadState` takes it.
 */
export function useFirstReply<Data, Key extends QueryKey>(
  options: UseQueryOptions<Data, Error, Data, Key>,
) {
  const query = useQuery({ ...options, staleTime: 0 })
  const [first, setFirst] = useState<{ reply: Data }>()
  if (!first && query.isFetchedAfterMount && query.isSuccess) setFirst({ reply: query.data })
  return { ...query, data: first?.reply, now: query.data }
}
