import { secureStorage } from '@/core/device/secureStorage'

const KEY = 'zuvo.device_id'

/** One lookup a run, shared by everyone who asks, so that no installation makes two identities. */
let lookup: Promise<string | null> | undefined

export const randomHex = () =>
  Array.from({ length: 32 }, () => Math.floor(Math.random() * 16).toString(16)).join('')

async function readOrMake() {
  const stored = await secureStorage.get(KEY)
  if (stored) return stored
  const made = randomHex()
  await secureStorage.set(KEY, made)
  return made
}

/** Tells this installation from others; null for the whole run when storage fails. */
export const deviceId = () => (lookup ??= readOrMake().catch(() => null))
