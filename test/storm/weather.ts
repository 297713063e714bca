import type { Dice } from '@sandbox/listings/dice'

import type { TestSandbox } from '../sandboxConnection'
import { aimWith, pathOf, type Aim } from './aims'
import { channelsTo } from './channels'

/** Some phones do, when the line breaks before the answer. Only a server that knows keys can tell. */
const AGAIN = 'is done, then sent again by the phone'

const MISHAPS = [
  'never arrives',
  'meets a server error',
  // Taken back by then, it never goes out.
  'waits on the phone',
  // Nobody can take it back: it arrives though the app has given up, or has been closed.
  'arrives late',
  'arrives late',
  'seems lost, but arrives later',
  'is done, but the answer gets lost',
  'is done, but the answer gets lost',
  'is done, but the answer is cut off',
  'is done, but answered by an error page',
  'is answered late',
  'is never answered',
  AGAIN,
] as const

/** An answer never takes less: by then the sandbox is done, however busy this machine is. */
export const STEP_MS = 500

/** More than the app waits for an answer. */
const LONGEST_MS = 45_000

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
const forEver = () => new Promise<never>(() => {})
const lineLost = () => new TypeError('Network request failed')

const errorPage = () => new Response('<h1>502 Bad Gateway</h1>', { status: 502 })
const serverError = () => Response.json({ message: 'Internal server error' }, { status: 500 })

/** Half of the answer, whose headers have promised all of it. */
const cutOff = (text: string, { status, headers }: Response) =>
  new Response(text.slice(0, text.length / 2), { status, headers })

/** Fails once the app has given up on a request. */
const givenUp = ({ signal }: Request) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(lineLost())))

export type Weather = ReturnType<typeof weatherOver>

type Listener = {
  note: (what: string) => void
  fault: (what: string, met: Aim) => void
}

/** What lies between the phone and the sandbox while it storms. */
export function weatherOver(sandbox: TestSandbox, dice: Dice, { note, fault }: Listener) {
  const { now, controls } = sandbox.world
  const mishaps = MISHAPS.filter((mishap) => mishap !== AGAIN || !controls.olderServer)
  let stormy = true
  const aimAt = aimWith(now)
  /** How likely something happens to each kind of request. */
  const risks = { money: dice.pick([0.5, 0.7, 0.9]), outcome: dice.pick([0.05, 0.3]), other: 0.005 }
  const channels = channelsTo(sandbox)
  const atWork = new Set<Promise<unknown>>()
  /** Of calls that move money, those that the app still waits for. */
  const moving = new Set<Request>()
  /** What the app was answered to its calls. */
  const heard: string[] = []
  /** What was asked for, each once, however often it was sent. */
  const wishes = new Set<string>()
  let hasSurprised = false
  let wasForgotten = false
  /** Grows when the app is ended: what it waited for has nobody to come back to. */
  let life = 0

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

  /** By the sandbox's clock, since the phone's may be set and its app be closed meanwhile. */
  let underWay: { until: number; arrive: () => void }[] = []
  const serveLater = (request: Request, ms: number) =>
    new Promise<Awaited<ReturnType<typeof serve>>>((done) => {
      const arrive = () => {
        if (request.method !== 'GET' && !moving.has(request)) hasSurprised = true
        done(serve(request))
      }
      underWay.push({ until: now() + ms, arrive })
    })

  type Trouble = { mishap?: (typeof MISHAPS)[number]; ms?: number }

  async function send(request: Request, { mishap, ms = 0 }: Trouble): Promise<Response> {
    if (mishap === 'waits on the phone') {
      await wait(ms)
      if (request.signal.aborted) throw lineLost()
    }
    if (mishap === 'never arrives' || mishap === 'meets a server error') {
      await wait(STEP_MS)
      if (mishap === 'never arrives') throw lineLost()
      return serverError()
    }
    if (mishap === AGAIN) await serve(request.clone())
    const isLate = mishap === 'arrives late' || mishap === 'seems lost, but arrives later'
    const served = isLate ? serveLater(request, ms) : serve(request)
    if (mishap === 'is never answered') return forEver()
    if (mishap === 'arrives late') {
      const askedIn = life
      await served
      if (askedIn !== life) return forEver()
    }
    await wait(mishap === 'is answered late' ? ms : STEP_MS)
    if (mishap === 'seems lost, but arrives later') throw lineLost()
    const { answer, text } = await served
    if (mishap === 'is done, but the answer gets lost') throw lineLost()
    if (mishap === 'is done, but answered by an error page') return errorPage()
    if (mishap === 'is done, but the answer is cut off') return cutOff(text, answer)
    const { status, headers } = answer
    if (request.method !== 'GET' && !request.signal.aborted) heard.push(text)
    return new Response(text || null, { status, headers })
  }

  async function fetch(request: Request): Promise<Response> {
    const aim = aimAt(request)
    const isHit = stormy && dice.chance(risks[aim])
    const trouble = isHit ? { mishap: dice.pick(mishaps), ms: dice.between(1_000, LONGEST_MS) } : {}
    const name = `${request.method} ${pathOf(request)}`
    if (isHit) fault(`${name} ${trouble.mishap}`, aim)
    else if (aim === 'money') note(`  ${name}`)
    if (aim === 'money') {
      moving.add(request)
      const phone = request.headers.get('x-zuvo-device')
      wishes.add(`${phone} ${pathOf(request)} ${await request.clone().text()}`)
    }
    try {
      return await Promise.race([send(request, trouble), givenUp(request)])
    } finally {
      moving.delete(request)
    }
  }

  return {
    /** The sandbox as the app finds it. */
    sandbox: { ...sandbox, fetch, hub: channels.hub },
    /** A call that moves money is under way. */
    isMoneyMoving: () => moving.size > 0,
    /** The app knows of it, such as of a card page. */
    hasTold: (id: string) => heard.some((text) => text.includes(id)),
    /** A call has arrived that the app had given up on. */
    hasSurprised: () => hasSurprised,
    /** The app was ended after it had asked for something: the next one has only its keys. */
    wasForgotten: () => wasForgotten,
    /**
     * In how many ways something was asked for: with another amount, by another kind of payment, or
     * from another phone, whose wishes have keys of their own.
     */
    waysTried: () => wishes.size,
    /** Takes the live channel down, or brings it back. */
    turnLive: () => {
      channels.setLive(!channels.isLive())
      if (channels.isLive()) note('  the live channel is back')
      else fault('the live channel goes down', 'other')
    },
    /** The app was ended, and its channels with it. */
    hangUp: () => {
      life++
      wasForgotten ||= wishes.size > 0
      moving.clear()
      channels.hangUp()
    },
    clear: () => {
      stormy = false
      channels.setLive(true)
    },
    storm: () => {
      stormy = true
    },
    /** Until the sandbox has done all that has arrived there. */
    quiet: async () => {
      const isThere = ({ until }: { until: number }) => until <= now()
      const arriving = underWay.filter(isThere)
      underWay = underWay.filter((one) => !isThere(one))
      for (const { arrive } of arriving) arrive()
      while (atWork.size > 0) await Promise.all(atWork)
    },
  }
}
