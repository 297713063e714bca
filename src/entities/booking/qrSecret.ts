import { api, ApiError, at, inTime } from '@/core/api/client'
import type { BookingQrKey } from '@/core/api/records/booking'
import { secureStorage } from '@/core/device/secureStorage'

/** A gate is no place to wait for a weak network: after this the stored key does. */
const PATIENCE_MS = 4000

const entryOf = (bookingId: string) => `zuvo.qr.${bookingId}`

export const isOffline = (error: unknown) => error instanceof ApiError && error.code === 'NETWORK'

async function fetchSecret(bookingId: string): Promise<BookingQrKey> {
  const path = at`/qr/booking/${bookingId}`
  const secret = await api<BookingQrKey>('GET', path)
  // Storage that fails costs the next start without a connection, not this one.
  await secureStorage.set(entryOf(bookingId), JSON.stringify(secret)).catch(() => {})
  return secret
}

/** The key that an earlier run has stored, if it is this renter's: phones change hands. */
async function storedSecret(bookingId: string, renterId: string): Promise<BookingQrKey | null> {
  try {
    const text = await secureStorage.get(entryOf(bookingId))
    const secret = text ? (JSON.parse(text) as BookingQrKey) : null
    return secret?.payload.renterId === renterId ? secret : null
  } catch {
    return null
  }
}

/** The key of a booking's rotating code: from the server, or stored when that can't be reached. */
export async function loadQrSecret(bookingId: string, renterId: string): Promise<BookingQrKey> {
  const fetched = fetchSecret(bookingId)
  try {
    return await inTime(fetched, PATIENCE_MS)
  } catch (error) {
    if (!isOffline(error)) throw error
    // With nothing stored, a slow answer is still better than none.
    return (await storedSecret(bookingId, renterId)) ?? fetched
  }
}
