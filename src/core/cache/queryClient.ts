import { focusManager, QueryClient } from '@tanstack/react-query'
import { AppState } from 'react-native'

import { KEPT_ROOTS } from './keptRoots'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE

const STALE_AFTER = 30 * SECOND

/** Roots whose data counts as fresh for longer. */
const FRESH_FOR: Record<string, number> = {
  listing: 5 * MINUTE,
  adventure: 2 * MINUTE,
  nearby: MINUTE,
  teams: MINUTE,
}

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
  for (const root of KEPT_ROOTS) {
    client.setQueryDefaults([root], {
      staleTime: FRESH_FOR[root] ?? STALE_AFTER,
      gcTime: 24 * HOUR,
    })
  }
  return client
}

/** What is stale on the open screens is fetched again when the app comes back to the front. */
export const followAppState = () =>
  focusManager.setEventListener((setFocused) => {
    const subscription = AppState.addEventListener('change', (state) =>
      setFocused(state === 'active'),
    )
    return () => subscription.remove()
  })
