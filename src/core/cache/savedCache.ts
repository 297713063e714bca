import {
  dehydrate,
  hydrate,
  type DehydratedState,
  type Query,
  type QueryClient,
  type QueryKey,
} from '@tanstack/react-query'
import { AppState } from 'react-native'

import type { CurrentUser } from '@/core/api/records/user'
import { APP_VERSION } from '@/core/api/version'
import { storage } from '@/core/device/storage'

import { resourceOf } from './resources'

const KEY = 'zuvo.query-cache.v1'
const MAX_AGE_MS = 24 * 3_600_000
const SAVE_DELAY_MS = 3000
/** The phone's storage copes with about two megabytes in one entry. */
const MAX_CHARACTERS = 1_500_000

/** What one person's phone remembers between two starts, for a first screen with content. */
type Entry = {
  userId: string
  version: string
  /** By the device's clock. */
  savedAt: number
  /** Stands in while the server can't be asked who this is. */
  me?: CurrentUser
  state: DehydratedState
}

async function read(): Promise<Entry | null> {
  try {
    const entry: unknown = JSON.parse((await storage.get(KEY)) ?? 'null')
    return entry !== null && typeof entry === 'object' ? (entry as Entry) : null
  } catch {
    return null
  }
}

/** Whoever used the app last on this phone, as the server last described them. */
export async function savedUser(): Promise<CurrentUser | null> {
  const entry = await read()
  return entry?.me && entry.me.id === entry.userId ? entry.me : null
}

/**
 * Fills the cache from the last run. `anyAge` is for a start without a connection, when old places
 * and bookings are worth more than none.
 */
export async function restoreQueryCache(
  client: QueryClient,
  userId: string,
  { anyAge = false } = {},
): Promise<void> {
  try {
    const entry = await read()
    if (!entry) return
    const fits = entry.userId === userId && entry.version === APP_VERSION
    if (fits && (anyAge || Date.now() - entry.savedAt <= MAX_AGE_MS)) hydrate(client, entry.state)
    else if (!anyAge) await forgetQueryCache()
  } catch {
    // An entry that can't be used is overwritten by the next save.
  }
}

export async function forgetQueryCache(): Promise<void> {
  await storage.remove(KEY).catch(() => {})
}

const isKept = (query: Query) => resourceOf(query.queryKey[0])?.kept !== undefined

/**
 * What was last received, also where a later refresh failed: without a connection all of them do,
 * and the next start may have none either.
 */
function receivedContent(client: QueryClient): DehydratedState {
  const content = dehydrate(client, {
    shouldDehydrateQuery: (query) => query.state.data !== undefined && isKept(query),
  })
  for (const query of content.queries) {
    query.state = { ...query.state, status: 'success', error: null }
  }
  return content
}

/** What fits: first what is always kept, then the newest, of some roots only so many. */
function choose(queries: DehydratedState['queries'], room: number): DehydratedState['queries'] {
  const countOf = new Map<unknown, number>()
  const rowOf = ({ queryKey }: { queryKey: QueryKey }) => resourceOf(queryKey[0])
  const isFirst = (query: { queryKey: QueryKey }) => Number(rowOf(query)?.kept === 'always')
  let left = room
  return [...queries]
    .sort((a, b) => isFirst(b) - isFirst(a) || b.state.dataUpdatedAt - a.state.dataUpdatedAt)
    .filter((query) => {
      const [root] = query.queryKey
      const before = countOf.get(root) ?? 0
      if (before >= (rowOf(query)?.newest ?? Infinity)) return false
      const length = JSON.stringify(query).length
      if (length > left) return false
      left -= length
      countOf.set(root, before + 1)
      return true
    })
}

/** Keeps the saved entry up to date until the returned function is called. */
export function persistQueryCache(client: QueryClient, me: CurrentUser): () => void {
  let pending: ReturnType<typeof setTimeout> | undefined

  const save = () => {
    clearTimeout(pending)
    pending = undefined
    try {
      const { queries, ...content } = receivedContent(client)
      const state = { ...content, queries: choose(queries, MAX_CHARACTERS) }
      const entry: Entry = { userId: me.id, version: APP_VERSION, savedAt: Date.now(), me, state }
      storage.set(KEY, JSON.stringify(entry)).catch(() => {})
    } catch {
      // Something in the cache can't be written down; the last entry stays.
    }
  }
  const saveSoon = () => (pending ??= setTimeout(save, SAVE_DELAY_MS))

  saveSoon() // The person's own record may be new, with nothing else fetched yet.
  const stopListening = client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success') return
    if (isKept(event.query)) saveSoon()
  })
  const appState = AppState.addEventListener('change', (state) => {
    if (state === 'background') save()
  })
  return () => {
    clearTimeout(pending)
    stopListening()
    appState.remove()
  }
}
