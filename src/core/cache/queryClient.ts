import { focusManager, QueryClient } from '@tanstack/react-query'
import { AppState } from 'react-native'

import { RESOURCES, type Resource, type Root } from './resources'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE

const STALE_AFTER = 30 * SECOND

export function createQueryClient(): QueryClient {
  const client = new QueryClient({
    defaultOptions: {
      queries: {
        retry: 1,
        staleTime: STALE_AFTER,
        gcTime: 30 * MINUTE,
        // Let requests fail without a connection, so that people are told instead of waiting.
        networkMode: 'always',
      },
      mutations: { networkMode: 'always' },
    },
  })
  // One call for each root: a second one for the same key would replace the first.
  for (const [root, { freshMs, kept }] of Object.entries<Resource>(RESOURCES)) {
    if (freshMs === undefined && !kept) continue
    client.setQueryDefaults([root as Root], {
      staleTime: freshMs ?? STALE_AFTER,
      ...(kept && { gcTime: 24 * HOUR }),
    })
  }
  return client
}

/** What is stale on the open screens is fetched again when the app comes back to the front. */
export const followAppState = (client: QueryClient) =>
  focusManager.setEventListener((setFocused) => {
    const subscription = AppState.addEventListener('change', (state) => {
      forgetTheFuture(client)
      setFocused(state === 'active')
    })
    return () => subscription.remove()
  })

/** Answers from before the phone's clock was set back would count as new until it catches up. */
const forgetTheFuture = (client: QueryClient) =>
  void client.invalidateQueries({
    predicate: ({ state }) => state.dataUpdatedAt > Date.now(),
    refetchType: 'none',
  })
