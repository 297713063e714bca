import { act } from '@testing-library/react-native'
import { AppState } from 'react-native'

import { MINUTE_MS } from '@/rules'
import { diceFor } from '@sandbox/listings/dice'
import { personId, type Role } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { appWith, tuesdayAt } from '@sandbox/testClient'

import { emptyMemory, endApp, startApp } from './phone'
import type { Road } from './roads/road'
import { STEP_MS, weatherOver } from './weather'

export type Scene = Awaited<ReturnType<typeof openScene>>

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
  const personOf = (role: Role) => {
    const person = world.people.get(personId(role))
    if (!person) throw new Error(`nobody is ${role}`)
    return person
  }
  const person = personOf(road.as)
  const appOf = (role: Role) => appWith(sandbox, personOf(role))
  const begin = await road.begin({ sandbox, world, person, dice, personOf, appOf })

  const startedAt = world.now()
  const story: string[] = []
  let faults = 0
  const note = (what: string) => {
    const seconds = Math.round((world.now() - startedAt) / 1000)
    story.push(`${String(seconds).padStart(5)} s  ${what}`)
  }
  const fault = (what: string) => {
    faults++
    note(`  ⚡ ${what}`)
  }

  const weather = weatherOver(sandbox, dice, fault)
  const memories = [emptyMemory(), emptyMemory()] as const
  let inHand: 0 | 1 = 0
  let address = () => begin

  return {
    dice,
    sandbox,
    world,
    person,
    weather,
    startedAt,
    /** Where the road begins in the app. */
    begin,
    /** Where the app is now. */
    address: () => address(),
    note,
    fault,
    report: () => ({ faults, story }),

    /** Starts the app on the phone in the person's hand; what ran before is over. */
    start: async (at: string) => {
      weather.hangUp()
      address = startApp(at, { memory: memories[inHand], sandbox: weather.sandbox, person })
      await act(async () => {})
    },
    takeOtherPhone: () => {
      inHand = inHand ? 0 : 1
    },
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
