import { storage } from '@/core/device/storage'

/** Entries that belong to a person, though their keys name the phone's only one. */
const PERSONAL_KEYS = [
  'zuvo.pay.otherNumber',
  'zuvo.search.recent',
  'zuvo.booking-drafts',
  'zuvo.camera',
  'zuvo.photos',
  'zuvo.forms',
  'zuvo.wallet-parts',
  'zuvo.wishes',
]
const OWNER_KEY = 'zuvo.personal.owner'

const listeners = new Set<() => void>()

/** For what is also held in memory: called when the entries of the last person are removed. */
export const whenForgotten = (listener: () => void) => void listeners.add(listener)

/** Removes the last person's numbers, searches and drafts when somebody else signs in. */
export async function forgetPersonalChoices(userId: string): Promise<void> {
  try {
    const owner = await storage.get(OWNER_KEY)
    if (owner === userId) return
    if (owner) {
      for (const forget of listeners) forget()
      await Promise.all(PERSONAL_KEYS.map((key) => storage.remove(key)))
    }
    await storage.set(OWNER_KEY, userId)
  } catch {
    // Storage that can't be read has nothing to hand to the next person either.
  }
}
