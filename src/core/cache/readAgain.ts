import type { FetchQueryOptions, QueryClient, QueryKey } from '@tanstack/react-query'

/** What the server says now: neither what the cache has will do nor an answer on its way. */
export async function readAgain<Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
): Promise<Data> {
  const { queryKey } = query
  const countAnswers = () => client.getQueryState(queryKey)?.dataUpdateCount ?? 0
  await client.cancelQueries({ queryKey, exact: true })
  const before = countAnswers()
  for (;;) {
    // With 0, an answer from before the phone's clock was set back would still do.
    const data = await client.fetchQuery({ ...query, staleTime: -Infinity, retry: false })
    if (countAnswers() !== before) return data
    // Somebody else has read again and cancelled this, which gave what was known: theirs will do.
  }
}
