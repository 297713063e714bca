import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { MINUTE_MS } from '@/rules'

import { randomHex } from './deviceId'
import { serverNow } from './serverClock'

/*
 * What somebody wants of the server once: a payment, a message, a new place. The server knows it by a
 * key: when a request with the same key arrives again, it repeats its first answer and does nothing.
 *
 * A wish belongs to a place, and each place has one at a time. It is open from the first press until
 * somebody knows how it went. Until then, pressing again for the same is the same wish; pressing for
 * something else ends it.
 */

const STORAGE_KEY = 'zuvo.wishes'
/** Whoever comes back later than that wants it anew. */
const MAX_AGE_MS = 10 * MINUTE_MS

type Open = { key: string; what: string; at: number }

/** By place. Both that and `what` are digests: nobody can read here what was wanted. */
let open: Partial<Record<string, Open>> = {}

let reading: Promise<void> | undefined

/** Read at the first wish: the app starts without them. */
const stored = () =>
  (reading ??= storage
    .get(STORAGE_KEY)
    .then((text) => {
      open = JSON.parse(text ?? '{}') as typeof open
    })
    .catch(() => {}))

whenForgotten(() => void stored().then(() => (open = {})))

const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)))

const isFresh = ({ at }: Open) => Math.abs(serverNow() - at) < MAX_AGE_MS

/** The change itself is made at once, so that nothing comes between a look and what follows from it. */
function keep(next: typeof open) {
  open = Object.fromEntries(Object.entries(next).filter(([, wish]) => wish && isFresh(wish)))
  return storage.set(STORAGE_KEY, JSON.stringify(open)).catch(() => {})
}

/** The wish that is open at this place, if it is for the same. */
async function openAt(place: string, what: unknown): Promise<Open | undefined> {
  await stored()
  const wish = open[digest(place)]
  return wish && isFresh(wish) && wish.what === digest(JSON.stringify(what)) ? wish : undefined
}

/** When somebody has pressed for this here, if they don't know yet how it went. */
export const wishedAt = async (place: string, what: unknown) => (await openAt(place, what))?.at

/** Gives its key, when it was first wanted, and whether that was before. */
export async function openWish(place: string, what: unknown) {
  const known = await openAt(place, what)
  const wish = known ?? { key: randomHex(), what: digest(JSON.stringify(what)), at: serverNow() }
  // Before anything is sent: the app may be closed while nobody knows yet how it went.
  if (!known) await keep({ ...open, [digest(place)]: wish })
  return { key: wish.key, at: wish.at, isAgain: known !== undefined }
}

/** Somebody knows now how it went: the same once more is another wish. */
export async function endWish(place: string, key?: string) {
  await stored()
  const { [digest(place)]: wish, ...others } = open
  // What is heard late of an earlier wish says nothing about the one that is open now.
  if (wish && (key === undefined || wish.key === key)) await keep(others)
}

/** What `postOnce` asks for once. */
export type Wish = {
  /**
   * The form where somebody presses. Money belongs to what it pays for, which `path` tells: the
   * address of the call.
   */
  place: string | ((path: string) => string)
  /** Tells it from other wishes at its place. Left out, that is the whole body. */
  what?: unknown
  /**
   * Asked where the server may have repeated an earlier answer: whether what that tells of is over, as
   * with an invitation that was declined. Then it is wanted anew.
   */
  isOver?(this: void, reply: unknown): boolean | Promise<boolean>
  /** While nobody can find that out, the call fails. Left out, the old answer counts. */
  mustBeSure?: true
  /** Runs `end` once somebody hears the answer. Left out, that is at once. */
  whenHeard?: (end: () => void) => void
}
