import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'

import { forgetPersonalChoices } from '@/core/cache/personalChoices'
import { forgetQueryCache, persistQueryCache, restoreQueryCache } from '@/core/cache/savedCache'
import { useAuth } from '@/core/session/AuthProvider'

/**
 * What the app remembers belongs to one person. Another person starts from nothing; the same one
 * finds the last run's content again. False until that is back, or there is none to wait for.
 */
export function useSavedCache(): boolean {
  const client = useQueryClient()
  const { status, me, meIsSaved } = useAuth()
  const userId = me?.id

  /** Undefined until the session has settled for the first time. */
  const previous = useRef<string | null | undefined>(undefined)
  useEffect(() => {
    // Signed in, but nobody knows as whom: it will turn out to be whoever the cache belongs to.
    if (status === 'loading' || (status === 'signed_in' && !userId)) return
    const current = userId ?? null
    if (previous.current !== undefined && previous.current !== current) client.clear()
    previous.current = current
    if (current) void forgetPersonalChoices(current)
  }, [client, status, userId])

  const restored = useRef<string | null>(null)
  const [isBack, setIsBack] = useState(false)
  useEffect(() => {
    if (status === 'signed_out') {
      restored.current = null
      void forgetQueryCache()
    }
    // Signed in, but nobody knows as whom: the saved entry is left for when it is known.
    if (status !== 'signed_in' || !me) return
    let stop = () => {}
    let current = true
    const restore =
      restored.current === me.id
        ? Promise.resolve()
        : restoreQueryCache(client, me.id, { anyAge: meIsSaved })
    void restore.then(() => {
      if (!current) return
      restored.current = me.id
      setIsBack(true)
      stop = persistQueryCache(client, me)
    })
    return () => {
      current = false
      stop()
    }
  }, [client, status, me, meIsSaved])

  return status !== 'loading' && (me === null || isBack)
}
