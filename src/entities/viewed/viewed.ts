import { useEffect } from 'react'

import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'
import type { AdventureKind, ListingCategory } from '@/rules'

/** A place or activity that somebody has looked at, as the phone remembers it. */
export type ViewedItem = {
  kind: 'listing' | AdventureKind
  id: string
  title: string
  /** Of a place. */
  category?: ListingCategory
  /** What it is: "Pitch", "Hike". */
  label: string
  photo: string | null
  /** By the phone's clock. */
  at: number
}

const MOST = 20
const NOTHING: readonly ViewedItem[] = []
const keyOf = (userId: string) => `zuvo.recent.viewed.${userId}`

/** One person's list at a time. */
const shown = shared<{ userId: string | null; items: readonly ViewedItem[] }>({
  userId: null,
  items: NOTHING,
})
let reading: Promise<void> = Promise.resolve()

async function read(userId: string) {
  try {
    const stored: unknown = JSON.parse((await storage.get(keyOf(userId))) ?? '[]')
    if (shown.get().userId !== userId || !Array.isArray(stored)) return
    shown.set({ userId, items: stored as ViewedItem[] })
  } catch {
    // As if nothing had been looked at.
  }
}

/** Whoever needs a list while it is being read waits for the same reading. */
function load(userId: string): Promise<void> {
  if (shown.get().userId !== userId) {
    shown.set({ userId, items: NOTHING })
    reading = read(userId)
  }
  return reading
}

const keep = (userId: string, items: readonly ViewedItem[]) => {
  shown.set({ userId, items })
  void storage.set(keyOf(userId), JSON.stringify(items)).catch(() => {})
}

/** Puts something to the front of what a person has looked at. */
export async function rememberViewed(userId: string, item: Omit<ViewedItem, 'at'>) {
  await load(userId)
  // Somebody else has signed in meanwhile.
  if (shown.get().userId !== userId) return
  const others = shown.get().items.filter(({ kind, id }) => kind !== item.kind || id !== item.id)
  keep(userId, [{ ...item, at: Date.now() }, ...others].slice(0, MOST))
}

/** What a person has looked at last, the newest first. */
export function useRecentlyViewed(userId: string | undefined) {
  useEffect(() => {
    if (userId) void load(userId)
  }, [userId])
  const { userId: owner, items } = useShared(shown)
  return {
    items: owner !== null && owner === userId ? items : NOTHING,
    clear: () => owner && keep(owner, NOTHING),
  }
}
