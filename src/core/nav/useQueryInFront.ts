import { useQuery, type QueryKey, type UseQueryOptions } from '@tanstack/react-query'

import { useIsInFront } from './useIsInFront'
import { useReloadOnFocus } from './useReloadOnFocus'

/**
 * For what may change any moment. It is asked for again as often as `refetchInterval` says, but only
 * while people see the screen, and each time the screen comes to the front.
 */
export function useQueryInFront<Answer, Data, Key extends QueryKey>(
  options: UseQueryOptions<Answer, Error, Data, Key>,
) {
  const inFront = useIsInFront()
  const { refetchInterval } = options
  const query = useQuery({ ...options, refetchInterval: inFront ? refetchInterval : false })
  useReloadOnFocus(...(query.isEnabled ? [query] : []))
  return query
}
