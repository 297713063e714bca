import { focusManager, QueryCache, QueryClient } from '@tanstack/react-query'
import { AppState } from 'react-native'

import { ApiError } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'

import { RESOURCES, type Resource, type Root } from './resources'
import { forgetScrolling, staysAsItIs } from './scrolled'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE

const STALE_AFTER = 30 * SECOND

/** The person may not see it any more, or it is no more: what was known of it goes. */
const isTakenAway = (failure: Error) =>
  failure instanceof ApiError && (failure.status === 403 || failure.status === 404)

export function createQueryClient(): QueryClient {
  const client = new QueryClient({
    queryCache: new QueryCache({
      onError: (failure, query) => {
        if (isTakenAway(failure)) query.setState({ data: undefined, dataUpdatedAt: 0 })
      },
    }),
    defaultOptions: {
      queries: {
        // The server won't think better of a refusal.
        retry: (failures, failure) => failures < 1 && !isRefusal(failure),
        staleTime: STALE_AFTER,
        gcTime: 30 * MINUTE,
        refetchOnWindowFocus: ({ state }) => !staysAsItIs(state),
        // Let requests fail without a connection, so that people are told instead of waiting.
        networkMode: 'always',
      },
      mutations: { networkMode: 'always' },
    },
  })
  forgetScrolling(client)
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
