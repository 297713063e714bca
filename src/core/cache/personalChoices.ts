import { storage } from '@/core/device/storage'

/** Entries that belong to a person, though their keys name the phone's only one. */
const PERSONAL_KEYS = ['zuvo.pay.otherNumber', 'zuvo.search.recent']
const OWNER_KEY = 'zuvo.personal.owner'

/** Removes the last person's numbers and searches when somebody else signs in on their phone. */
export async function forgetPersonalChoices(userId: string): Promise<void> {
  try {
    const owner = await storage.get(OWNER_KEY)
    if (owner === userId) return
    if (owner) await Promise.all(PERSONAL_KEYS.map((key) => storage.remove(key)))
    await storage.set(OWNER_KEY, userId)
  } catch {
    // Storage that can't be read has nothing to hand to the next person either.
  }
}
