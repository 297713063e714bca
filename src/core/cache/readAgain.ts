import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query'

/** What the server says now: neither what the cache has will do nor an answer on its way. */
export async function readAgain<Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
): Promise<Data> {
  await client.cancelQueries({ queryKey: query.queryKey, exact: true })
  return client.fetchQuery({ ...query, staleTime: 0, retry: false })
}
