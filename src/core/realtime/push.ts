import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'

import { api, inTime } from '@/core/api/client'
import {
  forgetLastTap,
  giveUpPush,
  onNotificationTap,
  pushToken,
} from '@/core/device/notifications'

import { readPushed } from './inbox'

/** Signing out is not to hang on a line that died. */
const GOODBYE_MS = 3000

/** What the server knows this phone by; kept for the run only, and sent again at every start. */
let registered: string | null = null

/** Tells the server where to send pushes. Never fails: without push the app works all the same. */
export async function registerForPush(): Promise<string | null> {
  try {
    const token = await pushToken()
    if (!token) return null
    await api('POST', '/notifications/tokens', { token, platform: 'android' })
    registered = token
    return token
  } catch {
    return null
  }
}

/**
 * No push about somebody reaches this phone any more. A server that has ended their session, or
 * can't be reached, isn't told: so the phone gives up its address, too.
 */
export async function unregisterPush(): Promise<void> {
  const token = registered
  registered = null
  const goodbye = { patienceMs: GOODBYE_MS }
  await Promise.all([
    token && api('DELETE', '/notifications/tokens', { token }, goodbye).catch(() => {}),
    inTime(giveUpPush(), GOODBYE_MS).catch(() => {}),
  ])
}

/** Presses already followed: the phone may report one twice, and again after signing out and in. */
const followed = new Set<string>()

/**
 * Opens what a pressed notification leads to, once, which also reads it in the inbox. Only paths
 * within the app count.
 */
export function useNotificationTaps(enabled: boolean, open: (route: string) => void) {
  const client = useQueryClient()
  const follow = useEffectEvent(open)
  useEffect(() => {
    if (!enabled) return
    return onNotificationTap(({ key, title, route }) => {
      if (followed.has(key)) return
      followed.add(key)
      void forgetLastTap()
      if (typeof route !== 'string' || !route.startsWith('/')) return
      follow(route)
      // Nobody waits for it, and what stays unread can be opened from there.
      readPushed(client, { title, route }).catch(() => {})
    })
  }, [enabled, client])
}
