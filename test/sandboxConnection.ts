import type { Channel } from '@sandbox/hub'
import type { createSandbox } from '@sandbox/sandbox'

export type TestSandbox = ReturnType<typeof createSandbox>

let current: TestSandbox | null = null

/** From now on the app's requests and live channels end here. */
export function useSandbox(sandbox: TestSandbox) {
  current = sandbox
  globalThis.fetch = async (input, init) => {
    if (!current) throw new TypeError('Network request failed')
    return current.fetch(new Request(input as RequestInfo, init))
  }
}

/** The server can't be reached, until `useSandbox` is called again. */
export const loseConnection = () => {
  current = null
}

/**
 * The server does what requests to these addresses ask, but the app never hears of it. With a
 * method, only of those.
 */
export function loseAnswers(to: RegExp, method?: string) {
  const { fetch } = globalThis
  globalThis.fetch = async (input, init) => {
    const answer = await fetch(input, init)
    if (to.test(String(input)) && (method ?? init?.method) === init?.method) {
      throw new TypeError('Network request failed')
    }
    return answer
  }
}

/** What these addresses are sent never arrives; they can still be read. */
export function loseSent(to: RegExp) {
  const { fetch } = globalThis
  globalThis.fetch = async (input, init) => {
    if (init?.method !== 'GET' && to.test(String(input))) {
      throw new TypeError('Network request failed')
    }
    return fetch(input, init)
  }
}

/** The next request to these addresses arrives late, unless the app has taken it back by then. */
export function slowDown(to: RegExp, ms: number) {
  const { fetch } = globalThis
  let isSlow = true
  globalThis.fetch = async (input, init) => {
    if (isSlow && to.test(String(input))) {
      isSlow = false
      await new Promise((resolve) => setTimeout(resolve, ms))
      if (init?.signal?.aborted) throw new TypeError('Network request failed')
    }
    return fetch(input, init)
  }
}

/** The line breaks in the middle of the answers from these addresses, once the server is done. */
export function cutAnswers(to: RegExp) {
  const { fetch } = globalThis
  globalThis.fetch = async (input, init) => {
    const answer = await fetch(input, init)
    if (!to.test(String(input))) return answer
    const text = await answer.text()
    return new Response(text.slice(0, text.length / 2), answer)
  }
}

/**
 * The line dies while this is being answered, and stays dead until `useSandbox` is called again.
 * `before` is what still comes over it, as by the live channel.
 */
export function cutDuring(to: RegExp, before?: () => Promise<void>) {
  const { fetch } = globalThis
  globalThis.fetch = async (input, init) => {
    const answer = await fetch(input, init)
    if (!to.test(String(input))) return answer
    await before?.()
    loseConnection()
    throw new TypeError('Network request failed')
  }
}

type Handler = (payload?: unknown) => void

/** A socket of the app, connected to the sandbox by plain calls. */
export function connectToSandbox(
  url: string,
  { auth }: { auth: (send: (answer: { token?: string | null }) => void) => void },
) {
  const handlers = new Map<string, Set<Handler>>()
  const deliver = (event: string, payload?: unknown) =>
    handlers.get(event)?.forEach((handler) => handler(payload))
  let connection: { send: (event: string, payload: unknown) => void; close: () => void } | null =
    null
  /** Whether it would come back by itself: not once the server or the app has ended it. */
  let active = true
  const connect = () =>
    auth(({ token }) => {
      const channel = new URL(url).pathname.slice(1) as Channel
      connection = current?.hub.connect(channel, token, deliver) ?? null
      active = connection !== null || current === null
      deliver(connection ? 'connect' : 'connect_error')
    })
  connect()
  return {
    get connected() {
      return connection !== null
    },
    get active() {
      return active
    },
    connect,
    on: (event: string, handler: Handler) => {
      handlers.set(event, (handlers.get(event) ?? new Set()).add(handler))
    },
    off: (event: string, handler: Handler) => void handlers.get(event)?.delete(handler),
    emit: (event: string, payload: unknown) => connection?.send(event, payload),
    disconnect: () => {
      const wasOpen = connection !== null
      connection?.close()
      connection = null
      active = false
      if (wasOpen) deliver('disconnect')
    },
  }
}
