import type { QueryClient, QueryKey } from '@tanstack/react-query'

/** What a change answers with takes the place of what was there; without an answer it is asked for. */
export async function takeReply<Data>(client: QueryClient, queryKey: QueryKey, reply: Data | null) {
  // An older answer may still be on its way.
  await client.cancelQueries({ queryKey })
  if (reply === null) await client.invalidateQueries({ queryKey })
  else client.setQueryData(queryKey, reply)
}
