import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query'

/** What the server says now: neither what the cache has will do nor an answer on its way. */
export async function readAgain<Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
): Promise<Data> {
  await client.cancelQueries({ queryKey: query.queryKey, exact: true })
  // With 0, an answer from before the phone's clock was set back would still do.
  return client.fetchQuery({ ...query, staleTime: -Infinity, retry: false })
}
