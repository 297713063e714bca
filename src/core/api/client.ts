import { parsePlain } from '@/core/directionMarks'

import { API_URL } from './config'
import { deviceId } from './deviceId'
import { noteServerDate } from './serverClock'
import { APP_VERSION, markUpdateRequired } from './version'
import { endWish, openWish, type Wish } from './wishes'

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'

/** What the server answers when it refuses. Older routes put their code in `message`. */
type Refusal = {
  error?: unknown
  message?: unknown
  retry_after_seconds?: number | null
  min_version?: string | null
} & Record<string, unknown>

/** A call that didn't succeed. `errorMessage` turns it into the words for the person. */
export class ApiError extends Error {
  constructor(
    /** The HTTP status; 0 when no reply arrived. */
    readonly status: number,
    /** The server's code ("SLOT_TAKEN"), "NETWORK" without a reply, else "HTTP_" and the status. */
    readonly code: string,
    readonly retryAfterSeconds?: number,
    /** The whole reply, for the few screens that read more of it. */
    readonly details?: Record<string, unknown>,
  ) {
    super(code)
    this.name = 'ApiError'
  }
}

/** Gives the bearer token. `fresh` asks for a newly issued one. */
export type TokenProvider = (fresh: boolean) => Promise<string | null>

let tokenProvider: TokenProvider = async () => null

export function setTokenProvider(provider: TokenProvider) {
  tokenProvider = provider
}

export const currentToken = () => tokenProvider(false)

const PATIENCE_MS = 20_000

/** A phone never gives up by itself: over a connection that died it would wait for ever. */
export function inTime<Answer>(answer: Promise<Answer>, ms = PATIENCE_MS): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new ApiError(0, 'NETWORK')), ms)
    void answer.then(resolve, reject).then(() => clearTimeout(timer))
  })
}

type Outgoing = {
  method: Method
  path: string
  body: unknown
  /** Of what mustn't be done twice. */
  key?: string
  signal: AbortSignal
}

async function send({ method, path, body, key, signal }: Outgoing, fresh = false) {
  const token = await tokenProvider(fresh)
  // Only signed-in calls carry the device's identity: someone who never signs in never gets one.
  const device = token ? await deviceId() : null
  return fetch(API_URL + path, {
    method,
    signal,
    headers: {
      'content-type': 'application/json',
      'x-app-version': APP_VERSION,
      'x-app-platform': 'android',
      ...(token ? { authorization: `Bearer ${token}` } : {}),
      ...(device ? { 'x-zuvo-device': device } : {}),
      ...(key ? { 'idempotency-key': key } : {}),
    },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
}

/** The reply's JSON; null for an empty reply. Fails for anything else, and when the line is cut. */
async function read(response: Response): Promise<unknown> {
  const text = await response.text()
  return text ? parsePlain(text) : null
}

function messageOf(refusal: Refusal | null): string | undefined {
  const first: unknown = Array.isArray(refusal?.message) ? refusal.message[0] : refusal?.message
  return typeof first === 'string' && first ? first : undefined
}

/** `error` holds a code, or only the HTTP reason phrase; then the code stands in `message`. */
const isCode = (error: unknown): error is string =>
  typeof error === 'string' && /^[A-Z_]+$/.test(error)

type Asked = Record<string, string | number | null | undefined>

const queryOf = (asked: Asked) => {
  const values = Object.entries(asked).filter(([, value]) => (value ?? '') !== '')
  const text = values.map(([name, value]) => `${name}=${encodeURIComponent(value ?? '')}`).join('&')
  return text && `?${text}`
}

/**
 * The address of something on the server. Every value in it is encoded, since people type tags and
 * handles, and links bring ids:
 *
 *     at`/tags/${tag}/posts${{ cursor }}`   an object asks for more, without what has no value
 *     at`${splitPath}/members/${id}`        what stands before the first slash is an address already
 */
export const at = (texts: TemplateStringsArray, ...values: (string | number | Asked)[]) =>
  texts.reduce((start, text, index) => {
    const value = values[index - 1] ?? ''
    if (typeof value === 'object') return start + queryOf(value) + text
    return start + (start ? encodeURIComponent(value) : value) + text
  })

type Options = { patienceMs?: number }

/**
 * The app's one road to the server. Gives the parsed reply, and throws an `ApiError` for everything
 * but success. `at` puts its address together.
 *
 * Whatever changes something may answer nothing, or be cut off once it is done: then the reply is
 * null. Where it is needed, `needReply` tells that as a lost connection.
 */
export function api<Reply>(method: 'GET', address: string): Promise<Reply>
export function api<Reply = unknown>(
  method: Exclude<Method, 'GET'>,
  path: string,
  body?: unknown,
  options?: Options,
): Promise<Reply | null>
export async function api(
  method: Method,
  path: string,
  body?: unknown,
  options?: Options,
): Promise<unknown> {
  const { reply } = await request({ method, path, body }, options)
  return reply
}

/** `isWhole` is false when a change was made, but its reply was cut off. */
async function request(
  wanted: Omit<Outgoing, 'signal'>,
  { patienceMs = PATIENCE_MS }: Options = {},
): Promise<{ reply: unknown; isWhole: boolean }> {
  const line = new AbortController()
  const call = { ...wanted, signal: line.signal }
  let response: Response
  try {
    response = await inTime(send(call), patienceMs)
    if (response.status === 401) response = await inTime(send(call, true), patienceMs)
    noteServerDate(response.headers.get('date'))
  } catch {
    // It mustn't arrive later, when the person has been told that it failed and has pressed again.
    line.abort()
    throw new ApiError(0, 'NETWORK')
  }

  let isWhole = true
  const reply = await inTime(read(response), patienceMs).catch(() => {
    line.abort()
    isWhole = false
    // What was asked for is missing, which isn't the same as nothing. A change has been made,
    // whatever its reply looks like.
    if (response.ok && wanted.method === 'GET') throw new ApiError(0, 'NETWORK')
    return null
  })
  if (response.ok) return { reply, isWhole }

  const refusal = reply !== null && typeof reply === 'object' ? (reply as Refusal) : null
  const message = messageOf(refusal)
  if (response.status === 426 && message === 'UPDATE_REQUIRED') {
    markUpdateRequired(refusal?.min_version ?? '')
  }
  const code = isCode(refusal?.error) ? refusal.error : (message ?? `HTTP_${response.status}`)
  const retryAfter = refusal?.retry_after_seconds ?? undefined
  throw new ApiError(response.status, code, retryAfter, refusal ?? undefined)
}

/**
 * Has the server make something new, or take or send money, once: however often this arrives, by a
 * phone that tries again, a second press or the next start of the app, a server that knows keys does
 * it a single time. `useSendOnce`, `createOnce` and `usePaying` hand out its wish.
 */
export async function postOnce<Reply = unknown>(
  path: string,
  body: unknown,
  wish: Wish,
): Promise<Reply | null> {
  const place = typeof wish.place === 'string' ? wish.place : wish.place(path)
  const { key, isAgain } = await openWish(place, wish.what ?? body ?? null)
  const end = () => endWish(place, key)
  const answer = underWay.get(key) ?? request({ method: 'POST', path, body, key })
  underWay.set(key, answer)
  const forget = () => underWay.delete(key)
  answer.then(forget, forget)
  const { reply, isWhole } = await answer.catch((failure: ApiError) => {
    if (wasRefused(failure)) void end()
    throw failure
  })
  if (!isWhole) {
    if (isAgain && wish.mustBeSure) throw new ApiError(0, 'NETWORK')
    return null
  }
  if (isAgain && (await isOver(wish, reply))) {
    await end()
    return postOnce(path, body, wish)
  }
  if (wish.whenHeard) wish.whenHeard(() => void end())
  else void end()
  return reply as Reply
}

/** By key. Not every server knows those: a second press, on another page, waits with the first. */
const underWay = new Map<string, ReturnType<typeof request>>()

/** A server that has failed may have done it. After a refusal it hasn't. */
const wasRefused = (failure: unknown) =>
  failure instanceof ApiError && failure.status > 0 && failure.status < 500

/** Whether what a repeated answer tells of is over. */
const isOver = async (wish: Wish, reply: unknown) => {
  try {
    return (await wish.isOver?.(reply)) ?? false
  } catch (failure) {
    if (wish.mustBeSure && !wasRefused(failure)) throw failure
    return false
  }
}

/** For a call that is no use without its reply. */
export async function needReply<Reply>(call: Promise<Reply | null>): Promise<Reply> {
  const reply = await call
  if (reply === null) throw new ApiError(0, 'NETWORK')
  return reply
}
