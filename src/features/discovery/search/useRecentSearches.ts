import { useEffect, useState } from 'react'

import { storage } from '@/core/device/storage'

const KEY = 'zuvo.search.recent'
const MOST = 6

const store = (texts: readonly string[]) =>
  (texts.length > 0 ? storage.set(KEY, JSON.stringify(texts)) : storage.remove(KEY)).catch(() => {})

/** What was searched for last on this phone, the newest first. */
export function useRecentSearches() {
  const [recent, setRecent] = useState<readonly string[]>([])
  useEffect(() => {
    const read = async () => {
      const stored: unknown = JSON.parse((await storage.get(KEY)) ?? '[]')
      if (Array.isArray(stored)) setRecent(stored as string[])
    }
    read().catch(() => {})
  }, [])

  const keep = (texts: readonly string[]) => {
    setRecent(texts)
    void store(texts)
  }
  return {
    recent,
    remember: (text: string) => {
      const others = recent.filter((one) => one.toLowerCase() !== text.toLowerCase())
      keep([text, ...others].slice(0, MOST))
    },
    forget: (text: string) => keep(recent.filter((one) => one !== text)),
    clear: () => keep([]),
  }
}
