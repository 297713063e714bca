import { useQueryClient, type QueryKey } from '@tanstack/react-query'

/**
 * Whether there is only what the phone has kept of a long answer. It stands in until the server has
 * been asked: what isn't in it may be there all the same.
 */
export function useIsPart(queryKey: QueryKey, query: { isFetchedAfterMount: boolean }): boolean {
  const isOutdated = useQueryClient().getQueryState(queryKey)?.isInvalidated
  return Boolean(isOutdated) && !query.isFetchedAfterMount
}
