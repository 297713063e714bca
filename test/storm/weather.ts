import type { Dice } from '@sandbox/listings/dice'

import type { TestSandbox } from '../sandboxConnection'

type Mishap =
  | 'never arrives'
  | 'arrives late'
  | 'is done, but the answer gets lost'
  | 'is done, but the answer is cut off'
  | 'is done, but answered by an error page'
  | 'meets a server error'
  | 'is answered late'
  | 'is never answered'

const MISHAPS: readonly Mishap[] = [
  'never arrives',
  'arrives late',
  'is done, but the answer gets lost',
  'is done, but the answer gets lost',
  'is done, but the answer is cut off',
  'is done, but answered by an error page',
  'meets a server error',
  'is answered late',
  'is answered late',
  'is never answered',
]

/** An answer never takes less: by then the sandbox is done, however busy this machine is. */
export const STEP_MS = 500

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
const lineLost = () => new TypeError('Network request failed')

const errorPage = () => new Response('<h1>502 Bad Gateway</h1>', { status: 502 })
const serverError = () => Response.json({ message: 'Internal server error' }, { status: 500 })

/** Half of the answer, whose headers have promised all of it. */
const cutOff = (text: string, { status, headers }: Response) =>
  new Response(text.slice(0, text.length / 2), { status, headers })

export type Weather = ReturnType<typeof weatherOver>

/** What lies between the phone and the sandbox while it storms. `tell` hears of each fault. */
export function weatherOver(sandbox: TestSandbox, dice: Dice, tell: (fault: string) => void) {
  let stormy = true
  const calm = dice.pick([0.65, 0.45, 0.3])
  const atWork = new Set<Promise<unknown>>()

  /** Has the sandbox do it, and reads the answer to its end. */
  function serve(request: Request) {
    const work = (async () => {
      const answer = await sandbox.fetch(request)
      return { answer, text: await answer.text() }
    })()
    atWork.add(work)
    void work.finally(() => atWork.delete(work))
    return work
  }

  async function fetch(request: Request): Promise<Response> {
    const isFree = !stormy || dice.chance(calm)
    const mishap = isFree ? null : dice.pick(MISHAPS)
    const name = `${request.method} ${new URL(request.url).pathname.replace(/^\/v1|\/[0-9a-f-]{36}/g, '')}`
    if (mishap) tell(`${name} ${mishap}`)
    const takesMs = mishap === 'is answered late' ? dice.between(3_000, 25_000) : STEP_MS

    if (mishap === 'never arrives' || mishap === 'meets a server error') {
      await wait(takesMs)
      if (mishap === 'never arrives') throw lineLost()
      return serverError()
    }
    if (mishap === 'arrives late') {
      await wait(dice.between(3_000, 60_000))
      // The app has given up on it, and taken it back.
      if (request.signal.aborted) throw lineLost()
    }
    const served = serve(request)
    if (mishap === 'is never answered') return new Promise(() => {})
    await wait(takesMs)
    const { answer, text } = await served
    if (mishap === 'is done, but the answer gets lost') throw lineLost()
    if (mishap === 'is done, but answered by an error page') return errorPage()
    if (mishap === 'is done, but the answer is cut off') return cutOff(text, answer)
    const { status, headers } = answer
    return new Response(text || null, { status, headers })
  }

  // The live channels of the app that runs now
  type Hub = TestSandbox['hub']
  type Line = {
    open: () => ReturnType<Hub['connect']>
    connection: ReturnType<Hub['connect']>
    deliver: Parameters<Hub['connect']>[2]
  }
  const lines = new Set<Line>()
  let isLive = true
  const connect: Hub['connect'] = (channel, token, deliver) => {
    const hear = (event: string, payload?: unknown) => {
      if (isLive) deliver(event, payload)
    }
    const open = () => sandbox.hub.connect(channel, token, hear)
    const line: Line = { open, deliver, connection: isLive ? open() : null }
    lines.add(line)
    return line.connection
  }
  const setLive = (on: boolean) => {
    if (on === isLive) return
    isLive = on
    for (const line of lines) {
      if (on) line.connection ??= line.open()
      line.deliver(on ? 'connect' : 'disconnect')
    }
  }

  return {
    /** The sandbox as the app finds it. */
    sandbox: { ...sandbox, fetch, hub: { ...sandbox.hub, connect } },
    /** Takes the live channel down, or brings it back. */
    turnLive: () => {
      setLive(!isLive)
      tell(`the live channel ${isLive ? 'is back' : 'goes down'}`)
    },
    /** The app was ended, and its channels with it. */
    hangUp: () => {
      for (const { connection } of lines) connection?.close()
      lines.clear()
    },
    clear: () => {
      stormy = false
      setLive(true)
    },
    storm: () => {
      stormy = true
    },
    /** Until the sandbox has done all that it was asked. */
    quiet: async () => {
      while (atWork.size > 0) await Promise.all(atWork)
    },
  }
}
