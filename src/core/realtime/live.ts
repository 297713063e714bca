import { useQueryClient, type Query, type QueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'

import { refresh } from '@/core/cache/refresh'
import { resourceOf, type Thing } from '@/core/cache/resources'
import { staysAsItIs } from '@/core/cache/scrolled'

import { liveSocket } from './sockets'

/** Where the page of such a thing is. */
const PAGES = [
  ['/booking/', 'booking'],
  ['/enquiry/', 'enquiry'],
  ['/owner/manage/', 'listing'],
  ['/team/', 'team'],
  ['/match/', 'match'],
  ['/pickup/', 'pickup'],
  ['/challenge/', 'challenge'],
  ['/league/', 'league'],
  ['/company/', 'company'],
] as const satisfies [string, Thing][]

const showNews = (client: QueryClient, thing: Thing, id?: string) =>
  void refresh(client, thing, id, { byOthers: true })

/** A notice in the inbox tells by its route what else has changed. */
function refreshByRoute(client: QueryClient, route: unknown) {
  // A message is news in the inbox, and changes nothing else.
  if (typeof route === 'string' && route.startsWith('/chat/')) {
    void client.invalidateQueries({ queryKey: ['notifications'] })
    return
  }
  showNews(client, 'notification')
  if (typeof route !== 'string') return
  if (route.startsWith('/adventure')) showNews(client, 'activity')
  if (route.startsWith('/family')) showNews(client, 'family')
  if (route === '/company') showNews(client, 'company')
  for (const [start, thing] of PAGES) {
    const id = new RegExp(`^${start}([0-9a-f-]{36})`).exec(route)?.[1]
    if (id) showNews(client, thing, id)
  }
}

/** What the server tells of when it changes. */
const TOLD_OF: readonly Thing[] = [
  'booking',
  'enquiry',
  'activity',
  'team',
  'match',
  'pickup',
  'challenge',
  'league',
  'company',
  'family',
  'notification',
  'wallet',
]

const isToldOf = ({ queryKey: [root] }: Query) => {
  const { of, shows = [] } = resourceOf(root) ?? {}
  return TOLD_OF.some((thing) => thing === of || shows.includes(thing))
}

/** What the first screens have just been told is new enough when the line opens right after it. */
const A_MOMENT_MS = 3000

/** Lists that people have scrolled through stay as they are, until they are pulled down. */
const canFetch = ({ state }: Query) => !staysAsItIs(state)

/** Fetches again what may have changed while the server couldn't tell. */
function makeUpForNews(client: QueryClient) {
  for (const query of client.getQueryCache().findAll({ predicate: isToldOf })) {
    const { promise, queryKey } = query
    // An answer that is on its way may be older than the news.
    void Promise.allSettled([promise]).then(() =>
      client.invalidateQueries({
        queryKey,
        exact: true,
        refetchType: canFetch(query) ? 'active' : 'none',
      }),
    )
  }
}

/**
 * While on, whatever changes on the server is fetched again by the screens that show it. `readMe`
 * does the same for the person's own record: it tells what is in their wallet, and what they may
 * book changes once their ID is checked.
 */
export function useLiveUpdates(enabled: boolean, readMe: () => Promise<void>) {
  const client = useQueryClient()
  const readMeAgain = useEffectEvent(() => void readMe().catch(() => {}))
  useEffect(() => {
    if (!enabled) return
    const socket = liveSocket()
    const startedAt = Date.now()
    let wasOpen = socket.isOpen()
    let missedNews = false
    return socket.hear({
      disconnect: () => {
        missedNews = true
      },
      'live:booking': (event?: { bookingId?: string }) => {
        if (event?.bookingId) showNews(client, 'booking', event.bookingId)
      },
      'live:notification': (event?: { route?: string }) => {
        refreshByRoute(client, event?.route)
        if (/^\/(kyc|me)\b/.test(event?.route ?? '')) readMeAgain()
      },
      'live:wallet': () => {
        showNews(client, 'wallet')
        readMeAgain()
      },
      connect: () => {
        // Until the line is first open, too, the server can tell of nothing.
        if (Date.now() - startedAt > A_MOMENT_MS && !wasOpen) missedNews = true
        wasOpen = true
        const isDone = missedNews ? isToldOf : () => false
        if (missedNews) {
          makeUpForNews(client)
          readMeAgain()
        }
        missedNews = false
        // The rest may have failed without a connection, or grown old.
        void client.refetchQueries(
          { type: 'active', stale: true, predicate: (query) => !isDone(query) && canFetch(query) },
          { cancelRefetch: false },
        )
      },
    })
  }, [enabled, client])
}
