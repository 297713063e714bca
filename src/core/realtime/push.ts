import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'

import { api } from '@/core/api/client'
import { forgetLastTap, onNotificationTap, pushToken } from '@/core/device/notifications'

import { readPushed } from './inbox'

/** Signing out is not to hang on a line that died. */
const GOODBYE = { patienceMs: 3000 }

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

export async function unregisterPush(): Promise<void> {
  const token = registered
  if (!token) return
  registered = null
  await api('DELETE', '/notifications/tokens', { token }, GOODBYE).catch(() => {})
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
