import { serverNow } from '@/core/api/serverClock'
import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'
import { DAY_MS, type ListingCategory } from '@/rules'

/*
 * Bookings that somebody saw the price of and left before the time was held for them. They are
 * offered again later, with the review screen as it was.
 */

type DraftKind = 'hourly' | 'daypass' | 'stay'

export type BookingDraft = {
  /** One draft for each kind and listing. */
  key: string
  kind: DraftKind
  listingId: string
  title: string
  category?: ListingCategory
  startAt: string
  endAt?: string
  totalCents: number
  /** Open the review screen again with these. */
  params: Record<string, string>
  /** By the server's clock, as its bookings are. */
  savedAt: number
}

const STORAGE_KEY = 'zuvo.booking-drafts'
const MAX_DRAFTS = 5
const MAX_AGE_MS = 7 * DAY_MS

/** Newest first. */
const drafts = shared<readonly BookingDraft[]>([])

async function readStored(): Promise<readonly BookingDraft[]> {
  try {
    const stored: unknown = JSON.parse((await storage.get(STORAGE_KEY)) ?? '[]')
    return Array.isArray(stored) ? stored : []
  } catch {
    return []
  }
}

/** Every change waits for this, or one of the two would wipe the other. */
const stored = readStored().then(drafts.set)

const change = (next: (current: readonly BookingDraft[]) => readonly BookingDraft[]) =>
  void stored.then(() => {
    const changed = next(drafts.get())
    if (changed === drafts.get()) return
    drafts.set(changed)
    storage.set(STORAGE_KEY, JSON.stringify(changed)).catch(() => {})
  })

whenForgotten(() => void stored.then(() => drafts.set([])))

const draftKey = (kind: DraftKind, listingId: string) => `${kind}:${listingId}`

/** The same time at the same price stays as old as it is. */
export function saveDraft(draft: Omit<BookingDraft, 'key' | 'savedAt'>) {
  const saved = { ...draft, key: draftKey(draft.kind, draft.listingId), savedAt: serverNow() }
  change((current) => {
    const known = current.some(
      ({ key, startAt, endAt, totalCents }) =>
        key === saved.key &&
        startAt === saved.startAt &&
        endAt === saved.endAt &&
        totalCents === saved.totalCents,
    )
    if (known) return current
    return [saved, ...current.filter(({ key }) => key !== saved.key)].slice(0, MAX_DRAFTS)
  })
}

export function clearDraft(kind: DraftKind, listingId: string) {
  const cleared = draftKey(kind, listingId)
  change((current) =>
    current.some(({ key }) => key === cleared)
      ? current.filter(({ key }) => key !== cleared)
      : current,
  )
}

/** The drafts that can still be booked and aren't forgotten yet, newest first. */
export const useBookingDrafts = (now: number): BookingDraft[] =>
  useShared(drafts).filter(
    ({ startAt, savedAt }) => Date.parse(startAt) > now && now - savedAt < MAX_AGE_MS,
  )
