import type { InfiniteData, QueryClient, QueryKey } from '@tanstack/react-query'

type Pages<Page, Param> = {
  queryKey: QueryKey
  queryFn?: unknown
  initialPageParam: Param
  getNextPageParam: (
    last: Page,
    pages: Page[],
    lastParam: Param,
    params: Param[],
  ) => Param | null | undefined
}

/**
 * Loads a paged list from its top. What is known stays until the new first page is there, which then
 * stands alone: nobody waits for all that they have scrolled through.
 */
export async function renewPages<Page, Param>(
  client: QueryClient,
  query: Pages<Page, Param>,
  { cancelRefetch = true } = {},
): Promise<InfiniteData<Page, Param>> {
  // An answer that is on its way may be older than the news.
  if (cancelRefetch) await client.cancelQueries({ queryKey: query.queryKey, exact: true })
  return client.fetchInfiniteQuery({
    ...(query as Parameters<
      typeof client.fetchInfiniteQuery<Page, Error, Page, QueryKey, Param>
    >[0]),
    getNextPageParam: query.getNextPageParam,
    pages: 1,
    staleTime: 0,
    retry: false,
  })
}
