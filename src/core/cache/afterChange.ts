import type { QueryClient, QueryKey } from '@tanstack/react-query'

/**
 * Also after a failure the list is fetched again: the change may have been made, and only its answer
 * got lost. But nobody waits for it then, to be told of the failure at once.
 */
async function done<Reply>(client: QueryClient, queryKey: QueryKey, change: Promise<Reply>) {
  try {
    return await change
  } catch (failure) {
    void client.invalidateQueries({ queryKey })
    throw failure
  }
}

/** Fetches a list again once a call has changed it. */
export async function fetchAfter(
  client: QueryClient,
  queryKey: QueryKey,
  change: Promise<unknown>,
) {
  await done(client, queryKey, change)
  await client.invalidateQueries({ queryKey })
}

/** The same for a call that answers with the whole new list. */
export async function takeReply<Data>(
  client: QueryClient,
  queryKey: QueryKey,
  change: Promise<Data | null>,
) {
  const reply = await done(client, queryKey, change)
  // An older answer may still be on its way.
  await client.cancelQueries({ queryKey })
  if (reply === null) await client.invalidateQueries({ queryKey })
  else client.setQueryData(queryKey, reply)
}
