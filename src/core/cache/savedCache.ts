import {
  dehydrateQuery,
  hydrate,
  type DehydratedState,
  type Query,
  type QueryCacheNotifyEvent,
  type QueryClient,
} from '@tanstack/react-query'
import { AppState } from 'react-native'

import type { CurrentUser } from '@/core/api/records/user'
import { APP_VERSION } from '@/core/api/version'
import { storage } from '@/core/device/storage'
import { DAY_MS } from '@/rules'

import { inShort, isWorthInPart } from './inShort'
import { resourceOf } from './resources'
import { topOf } from './scrolled'

const KEY = 'zuvo.query-cache.v1'
const MAX_AGE_MS = DAY_MS
const SAVE_DELAY_MS = 3000
/** Between the frames of something that moves there is less. */
const REST_MS = 30
const LONGEST_WAIT_MS = 15_000
/** The phone's storage copes with about two megabytes in one entry. */
const MAX_CHARACTERS = 1_500_000
/** Whoever hosts thousands finds the next few hundred bookings, whatever else they have looked at. */
const LEAST_CHARACTERS = 200_000
/** What a query takes beside its data. */
const FRAME_CHARACTERS = 1000

/** What one person's phone remembers between two starts, for a first screen with content. */
type Entry = {
  userId: string
  version: string
  /** By the device's clock. */
  savedAt: number
  /** Stands in while the server can't be asked who this is. */
  me?: CurrentUser
  state: Pick<DehydratedState, 'queries'>
}

async function read(): Promise<Entry | null> {
  try {
    const entry: unknown = JSON.parse((await storage.get(KEY)) ?? 'null')
    return entry !== null && typeof entry === 'object' ? (entry as Entry) : null
  } catch {
    return null
  }
}

const isOfToday = ({ version, savedAt }: Entry) =>
  version === APP_VERSION && Date.now() - savedAt <= MAX_AGE_MS

/** The entry as a start found it. Its person is asked for first, its content a moment later. */
let found: Promise<Entry | null> | undefined

/** Whoever used the app last on this phone, as the server last described them. */
export async function savedUser(): Promise<{ me: CurrentUser; isOfToday: boolean } | null> {
  const entry = await (found = read())
  if (!entry?.me || entry.me.id !== entry.userId) return null
  return { me: entry.me, isOfToday: isOfToday(entry) }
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
    const entry = await (found ?? read())
    found = undefined
    if (!entry) return
    const fits =
      entry.userId === userId && (anyAge ? entry.version === APP_VERSION : isOfToday(entry))
    if (fits) hydrate(client, entry.state)
    else if (!anyAge) await forgetQueryCache()
  } catch {
    // An entry that can't be used is overwritten by the next save.
  }
}

export async function forgetQueryCache(): Promise<void> {
  found = undefined
  await storage.remove(KEY).catch(() => {})
}

const isKept = ({ queryKey: [root] }: Query) => resourceOf(root)?.kept !== undefined

/** Texts by the state that they tell, so that a save writes anew only what has changed. */
const written = new WeakMap<object, string>()
const writtenInShort = new WeakMap<object, string>()

/**
 * What was last received, also where a later refresh failed: without a connection all of them do,
 * and the next start may have none either.
 */
function textOf(query: Query, changes: Partial<Query['state']>): string {
  const { state, ...rest } = dehydrateQuery(query)
  return JSON.stringify({
    ...rest,
    state: { ...state, ...changes, status: 'success', error: null },
  })
}

function write(query: Query): string {
  const before = written.get(query.state)
  if (before !== undefined) return before
  const text = textOf(query, { data: topOf(query.state.data) })
  written.set(query.state, text)
  return text
}

const hasShort = ({ state }: Query, room: number) =>
  (writtenInShort.get(state)?.length ?? Infinity) <= room

/** As much as there is room for. It counts as out of date, so that the rest is asked for at once. */
function writeInShort(query: Query, room: number, meId: string): string {
  if (!hasShort(query, room)) {
    const data = inShort(query, { room: room - FRAME_CHARACTERS, meId })
    const text = data === null ? '' : textOf(query, { data, isInvalidated: true })
    writtenInShort.set(query.state, text.length > room ? '' : text)
  }
  return writtenInShort.get(query.state) ?? ''
}

const isAlwaysKept = ({ queryKey: [root] }: Query) => resourceOf(root)?.kept === 'always'

/** Worth saving: first what is always kept, then the newest, of some roots only so many. */
function worthSaving(client: QueryClient): Query[] {
  const countOf = new Map<unknown, number>()
  const isFirst = (query: Query) => Number(isAlwaysKept(query))
  return client
    .getQueryCache()
    .findAll({ predicate: (query) => isKept(query) && query.state.data !== undefined })
    .sort((a, b) => isFirst(b) - isFirst(a) || b.state.dataUpdatedAt - a.state.dataUpdatedAt)
    .filter((query) => {
      const [root] = query.queryKey
      const before = countOf.get(root) ?? 0
      countOf.set(root, before + 1)
      return before < (resourceOf(root)?.newest ?? Infinity)
    })
}

/** What fits whole and, in the room that this leaves, the answers of which a part is kept. */
function shareRoom(client: QueryClient) {
  const queries = worthSaving(client)
  const isTooLong = (query: Query) => write(query).length > MAX_CHARACTERS
  const reserved = queries.some((query) => isAlwaysKept(query) && isTooLong(query))
    ? LEAST_CHARACTERS
    : 0
  let left = MAX_CHARACTERS - reserved
  const whole = queries.filter((query) => {
    const { length } = write(query)
    if (length > left) return false
    left -= length
    return true
  })

  left += reserved
  const long = queries.filter((query) => !whole.includes(query) && isWorthInPart(query))
  const inPart = long.map((query, index) => {
    const share = Math.floor(left / (long.length - index))
    const room = isAlwaysKept(query) ? Math.max(share, reserved) : share
    left -= room
    return { query, room }
  })
  return { whole, inPart }
}

/** Writes one text that the next save needs and hasn't got; false when there is none. */
function writeAhead(client: QueryClient, meId: string): boolean {
  try {
    const next = worthSaving(client).find(({ state }) => !written.has(state))
    const long = next
      ? undefined
      : shareRoom(client).inPart.find(({ query, room }) => !hasShort(query, room))
    if (next) write(next)
    if (long) writeInShort(long.query, long.room, meId)
    return Boolean(next ?? long)
  } catch {
    return false // The save will find out, too.
  }
}

function writeWhatFits(client: QueryClient, meId: string): string[] {
  const { whole, inPart } = shareRoom(client)
  const parts = inPart.map(({ query, room }) => writeInShort(query, room, meId))
  return [...whole.map(write), ...parts.filter(Boolean)]
}

/** Only the top of a list is saved: while people scroll on, there is nothing to write. */
const isLaterPage = ({ query, action }: QueryCacheNotifyEvent & { type: 'updated' }) =>
  action.type === 'success' && !action.manual && Boolean(query.state.fetchMeta?.fetchMore)

/** Keeps the saved entry up to date until the returned function is called. */
export function persistQueryCache(client: QueryClient, me: CurrentUser): () => void {
  let pending: ReturnType<typeof setTimeout> | undefined
  let idle: number | undefined

  const cancel = () => {
    clearTimeout(pending)
    pending = undefined
    if (idle !== undefined) cancelIdleCallback(idle)
    idle = undefined
  }
  const save = () => {
    cancel()
    try {
      const entry: Omit<Entry, 'state'> = {
        userId: me.id,
        version: APP_VERSION,
        savedAt: Date.now(),
        me,
      }
      // Put together by hand, since most of it is text already.
      const state = `{"queries":[${writeWhatFits(client, me.id).join()}]}`
      const text = `${JSON.stringify(entry).slice(0, -1)},"state":${state}}`
      storage.set(KEY, text).catch(() => {})
    } catch {
      // Something in the cache can't be written down; the last entry stays.
    }
  }
  // Long texts take a slow phone a moment, which a list that is running would miss. So each is
  // written in a pause of its own, and all are saved in the one after.
  const saveAtRest = (latest: number) => {
    idle = requestIdleCallback((frame) => {
      const isBusy = frame.timeRemaining() < REST_MS && Date.now() < latest
      if (isBusy || writeAhead(client, me.id)) saveAtRest(latest)
      else save()
    })
  }
  const saveSoon = () => {
    pending ??= setTimeout(() => saveAtRest(Date.now() + LONGEST_WAIT_MS), SAVE_DELAY_MS)
  }

  saveSoon() // The person's own record may be new, with nothing else fetched yet.
  const stopListening = client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || !isKept(event.query)) return
    if (isLaterPage(event)) return
    // Set by hand is what the person may not see any more: it goes from the phone, too.
    if (event.action.type === 'success' || event.action.type === 'setState') saveSoon()
  })
  const appState = AppState.addEventListener('change', (state) => {
    if (state === 'background') save()
  })
  return () => {
    cancel()
    stopListening()
    appState.remove()
  }
}
