import { storage } from '@/core/device/storage'

const KEY = 'zuvo.clock.offset'
const TOLERATED_MS = 60_000

/** Server time less device time; 0 while the two agree within a minute. */
let offsetMs = 0
/** What the phone keeps of it; undefined until somebody has looked. */
let keptMs: number | undefined

const listeners = new Set<() => void>()

/** Says when the clock is put right. Gives what ends that. */
export function onTimeCorrected(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

function correct(differenceMs: number) {
  const isFelt = Math.abs(differenceMs - offsetMs) > TOLERATED_MS
  offsetMs = differenceMs
  if (isFelt) for (const listener of listeners) listener()
}

/** Learns from a reply's Date header how wrong the device's clock is. */
export function noteServerDate(date: string | null) {
  const server = date ? Date.parse(date) : Number.NaN
  if (Number.isNaN(server)) return
  const difference = server - Date.now()
  correct(Math.abs(difference) > TOLERATED_MS ? difference : 0)

  // Replies differ by the time they were on their way, which is not worth writing down.
  const isNews = keptMs === undefined || Math.abs(offsetMs - keptMs) > 1000
  if (!isNews) return
  keptMs = offsetMs
  storage.set(KEY, String(offsetMs)).catch(() => {})
}

/** Remembers the last run's difference: without a connection, check-in codes depend on it. */
export async function recallServerTime(): Promise<void> {
  const kept = Number(await storage.get(KEY).catch(() => null))
  // A reply may have been quicker.
  if (keptMs !== undefined || !Number.isFinite(kept)) return
  keptMs = kept
  correct(kept)
}

/** The time that the server goes by. Holds and rotating codes run out by this clock. */
export const serverNow = () => Date.now() + offsetMs

/** The same for a moment that this device's clock has told. */
export const inServerTime = (deviceTime: number) => deviceTime + offsetMs
