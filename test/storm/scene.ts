import { act } from '@testing-library/react-native'
import { AppState } from 'react-native'

import { MINUTE_MS } from '@/rules'
import { diceFor } from '@sandbox/listings/dice'
import { personId, type Role } from '@sandbox/people/seed'
import { readToken } from '@sandbox/people/signIns'
import { createSandbox } from '@sandbox/sandbox'
import { appWith, beforeAllBookings, tuesdayAt } from '@sandbox/testClient'
import type { Person } from '@sandbox/world'

import type { Aim } from './aims'
import { falseClaim } from './claims'
import { leftBehind } from './handover'
import { look } from './look'
import { mindOf, type Mind } from './minds'
import { endApp, phoneWith, startApp, tokenOn } from './phone'
import type { Road } from './roads/road'
import { STEP_MS, weatherOver } from './weather'

export type Scene = Awaited<ReturnType<typeof openScene>>

/** Somebody who wants something, and where in the app they begin. */
export type Walk = { road: Road; person: Person; begin: string; mind: Mind }

/** No message leaves the screen sooner. */
const LOOK_EVERY_MS = 3_000

/** A sandbox, a person with two phones, and the weather between them, all as the seed has it. */
export async function openScene(road: Road, seed: number) {
  jest.useFakeTimers({ now: tuesdayAt('10:00') })
  // They remember every call, with all that it was given.
  jest.clearAllMocks()
  const dice = diceFor(`${road.name} ${seed}`)
  /** How far the sandbox's clock is ahead of the phone's. */
  let aheadMs = 0
  const sandbox = createSandbox({ now: () => Date.now() + aheadMs })
  const { world } = sandbox
  world.controls.promptsWait = true
  world.controls.olderServer = dice.chance(0.3)
  // Of a company, only what they do themselves moves any money.
  beforeAllBookings(world)
  const personOf = (role: Role) => {
    const person = world.people.get(personId(role))
    if (!person) throw new Error(`nobody is ${role}`)
    return person
  }
  const appOf = (role: Role) => appWith(sandbox, personOf(role))

  const walkOn = async (road: Road): Promise<Walk> => {
    const person = personOf(road.as)
    const begin = await road.begin({ sandbox, world, person, dice, personOf, appOf })
    return { road, person, begin, mind: mindOf(person, dice) }
  }
  const earlier = road.after && (await walkOn(road.after))
  const walk = await walkOn(road)

  const startedAt = world.now()
  const story: string[] = []
  /** How many faults met what. */
  const met: Record<Aim, number> = { money: 0, outcome: 0, other: 0 }
  const note = (what: string) => {
    const seconds = Math.round((world.now() - startedAt) / 1000)
    story.push(`${String(seconds).padStart(5)} s  ${what}`)
  }
  if (world.controls.olderServer) note('The server is an older one, which knows no keys')
  const fault = (what: string, aim: Aim) => {
    met[aim]++
    note(`  ⚡ ${what}`)
  }

  const weather = weatherOver(sandbox, dice, { note, fault })
  let { person } = earlier ?? walk
  const phoneOf = (owner: Person) => phoneWith(sandbox.tokenOf(owner))
  let inHand = phoneOf(person)
  let other = phoneOf(person)
  let address = () => ''

  /** All that stood on the screen on the way. */
  const shown = new Set<string>()
  let lie: string | null = null
  let lookedAt = 0
  const observe = () => {
    lookedAt = world.now()
    const { texts, buttons } = look()
    for (const text of [...texts, ...buttons.map(({ name }) => name)]) shown.add(text)
    lie ??= falseClaim(texts, { world, address }, { isSettled: false })
    if (earlier && person !== earlier.person) lie ??= leftBehind(texts, address(), earlier)
  }

  return {
    dice,
    sandbox,
    world,
    weather,
    startedAt,
    earlier,
    walk,
    shown,
    note,
    /** Whose app it is now. */
    person: () => person,
    /** Where the app is now. */
    address: () => address(),
    /** Takes in all that stands on the screen. */
    observe,
    /** The first thing that was said on the way and wasn't so. */
    lie: () => lie,
    /** Something befalls the person or their phone. It counts by what it interrupts. */
    fault: (what: string) => fault(what, weather.isMoneyMoving() ? 'money' : 'other'),
    report: () => ({ met, story }),

    /** Starts the app on the phone in the person's hand; what ran before is over. */
    start: async (at: string) => {
      weather.hangUp()
      address = startApp(at, inHand, weather.sandbox)
      await act(async () => {})
    },
    takeOtherPhone: () => {
      ;[inHand, other] = [other, inHand]
    },
    /** Somebody else has the phone now, and one of their own at home. */
    handTo: (next: Person) => {
      person = next
      other = phoneOf(next)
    },
    isSignedIn: ({ id }: Person) => readToken(tokenOn(inHand))?.personId === id,
    setPhoneClock: (minutes: number) => {
      jest.setSystemTime(Date.now() + minutes * MINUTE_MS)
      aheadMs -= minutes * MINUTE_MS
    },
    end: () => {
      endApp()
      weather.hangUp()
    },

    /** Lets time go by, the same way on a fast machine and on a slow one. */
    pass: async (ms: number) => {
      for (let left = ms; left > 0; left -= STEP_MS) {
        await act(async () => {
          await weather.quiet()
          await jest.advanceTimersByTimeAsync(Math.min(left, STEP_MS))
        })
        if (world.now() >= lookedAt + LOOK_EVERY_MS) observe()
      }
    },

    /** The person is back from M-Pesa, a card page or another app. */
    comeBack: () =>
      act(() => {
        const { calls, results } = jest.mocked(AppState.addEventListener).mock
        calls.forEach(([, change], index) => {
          const { remove } = results[index]?.value as { remove: jest.Mock }
          if (remove.mock.calls.length > 0) return
          change('background')
          change('active')
        })
      }),
  }
}
