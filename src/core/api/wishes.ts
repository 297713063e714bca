import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { MINUTE_MS } from '@/rules'

import { randomHex } from './deviceId'
import { serverNow } from './serverClock'

/*
 * What somebody wants of the server once: a payment, a message, a new place. Each wish has a key, by
 * which the server knows it again, and answers as it did the first time instead of doing it twice. It
 * stays the same, whatever becomes of requests, answers and the app, until it is known how that went.
 */

const STORAGE_KEY = 'zuvo.wishes'
/** What somebody wants after that is another wish, even if it reads the same: next month's pass. */
const MAX_AGE_MS = 10 * MINUTE_MS

/** By a digest of what is wanted: nobody can read here what that was. */
let keys: Record<string, { key: string; at: number }> = {}

let reading: Promise<void> | undefined

/** Read at the first wish: the app starts without them. */
const stored = () =>
  (reading ??= storage
    .get(STORAGE_KEY)
    .then((text) => {
      keys = JSON.parse(text ?? '{}') as typeof keys
    })
    .catch(() => {}))

whenForgotten(() => void stored().then(() => (keys = {})))

const isFresh = ({ at }: { at: number }) => Math.abs(serverNow() - at) < MAX_AGE_MS

/** They change at once, so that nothing comes between a look at them and that. */
function keep(next: typeof keys) {
  keys = Object.fromEntries(Object.entries(next).filter(([, known]) => isFresh(known)))
  return storage.set(STORAGE_KEY, JSON.stringify(keys)).catch(() => {})
}

async function keyOf(name: string): Promise<string> {
  await stored()
  const known = keys[name]
  if (known && isFresh(known)) return known.key
  const key = randomHex()
  // Before it is sent: the app may be closed while nobody knows yet how it went.
  await keep({ ...keys, [name]: { key, at: serverNow() } })
  return key
}

async function forget(names: Iterable<string>) {
  await stored()
  const left = { ...keys }
  for (const name of names) delete left[name]
  if (Object.keys(left).length < Object.keys(keys).length) await keep(left)
}

const digest = (text: string) => bytesToHex(sha256(utf8ToBytes(text)))

/** What is made at one of these addresses may be taken back at another. */
const OF_TEAMS = ['teams', 'matches', 'free-agents']

/** The same for all addresses of bookings, say. */
function areaOf(path: string) {
  const [, area = ''] = path.split('/')
  return digest(OF_TEAMS.includes(area) ? 'teams' : area).slice(0, 8)
}

const nameOf = (path: string, what: unknown) =>
  areaOf(path) + digest(`${path} ${JSON.stringify(what)}`)

/**
 * What has been taken back at this address may be wanted anew, and the answer to the first time would
 * be wrong. Whatever else is open stays so: nobody pays twice for having unliked a post meanwhile.
 */
export const forgetWishes = (path: string) =>
  stored().then(() => forget(Object.keys(keys).filter((name) => name.startsWith(areaOf(path)))))

/**
 * Who asked last for each. What only an earlier one hears, whose screen may be gone, settles nothing:
 * whoever came after them still waits for an answer.
 */
const askers = new Map<string, ReadonlySet<string>>()

/**
 * `what` tells it from others at the same address. Left out, that is all that is sent. `had` is what
 * people see that they have of it already: the same on top of that is another wish.
 */
export function wishFor(what?: unknown, had?: string) {
  const names = new Set<string>()
  const settle = (some: Iterable<string>) =>
    forget([...some].filter((name) => askers.get(name) === names))
  return {
    /** For one of its calls: the key, and what to do once a whole answer to that is there. */
    at: async (path: string, body: unknown) => {
      const name = nameOf(path, [what ?? body, had])
      names.add(name)
      askers.set(name, names)
      return { key: await keyOf(name), settle: () => settle([name]) }
    },
    /** It is known how it went, though not by an answer: the same once more is another wish. */
    settle: () => settle(names),
  }
}

export type Wish = ReturnType<typeof wishFor>
