import { act } from '@testing-library/react-native'
import { router } from 'expo-router'

import { jump } from '@sandbox/bookings/jumps'

import { unexplained } from './books'
import { payersAnswer } from './payers'
import { look } from './phone'
import { brokenPromise, falseClaim } from './promises'
import type { Road } from './roads/road'
import { openScene, type Scene } from './scene'
import { screenAt, walkerOn } from './walker'

const TURNS = 14
/** On a calm day that is enough to get there, however the storm left things. */
const CALM_TURNS = 40
/** By then every screen has given up on what never came, and looked again. */
const SETTLED_AFTER_MS = 40_000

/** What befalls people beside their requests. */
const misfortunes = (scene: Scene, overview: string) => {
  const { dice, world, person, sandbox, weather, fault } = scene
  return [
    () => {
      const at = dice.pick([scene.address(), overview])
      fault(`the app is closed, and opened at ${screenAt(at)}`)
      return scene.start(at)
    },
    () => {
      fault('goes on with the other phone')
      scene.takeOtherPhone()
      return scene.start(overview)
    },
    () => {
      const minutes = dice.pick([-120, -15, -2, 10, 90])
      fault(`the phone’s clock is set by ${minutes} minutes`)
      scene.setPhoneClock(minutes)
    },
    () => {
      if (!router.canGoBack()) return
      fault('goes back')
      act(() => router.back())
    },
    () => {
      const held = [...world.bookings.values()].findLast(
        ({ renterId, status }) => renterId === person.id && status === 'pending_payment',
      )
      if (!held) return
      fault('the hold ends in 15 seconds')
      act(() => jump(sandbox, held, 'hold_nearly_over'))
    },
    () => act(weather.turnLive),
    () => act(weather.turnLive),
  ]
}

export type Report = {
  faults: number
  /** What happened, in order. */
  story: string[]
  /** The first promise that didn't hold. */
  broken: string | null
}

/** One person on one road, with all that can go wrong on it. The same seed is the same storm. */
export async function storm(road: Road, seed: number): Promise<Report> {
  const scene = await openScene(road, seed)
  const broken = await walk(road, scene).catch(
    (error: Error) => `the app crashed: ${error.message}`,
  )
  scene.end()
  return { ...scene.report(), broken }
}

/** Gives the first promise that broke. */
async function walk(road: Road, scene: Scene): Promise<string | null> {
  const { dice, world, weather, note, pass, comeBack } = scene
  const walker = walkerOn(road, scene)
  const befall = misfortunes(scene, walker.overview)
  const before = unexplained(world)
  const check = () => brokenPromise(road, scene, { shown: walker.shown, before })

  await scene.start(scene.begin)
  await pass(2_000)
  const lull = dice.between(1, 2 * TURNS)
  for (let turn = 0; turn < TURNS; turn++) {
    if (turn === lull) {
      note('A lull')
      weather.clear()
      await pass(SETTLED_AFTER_MS)
      const broken = check()
      if (broken) return broken
      weather.storm()
    }
    if (dice.chance(0.35)) await dice.pick(befall)()
    // Who has what they wanted still comes back to look at it.
    if (!walker.isOver()) await walker.goOn({ isCalm: false })
    await pass(dice.pick([500, 2_000, 5_000, 20_000, 45_000]))
    const lie = falseClaim(scene, { isSettled: false })
    if (lie) return lie
    payersAnswer(scene, { isCalm: false })
    comeBack()
  }

  note('The storm is over')
  weather.clear()
  const calmDown = async (ms: number) => {
    payersAnswer(scene, { isCalm: true })
    comeBack()
    await pass(ms)
  }
  // What was on its way may still arrive, and ask somebody for money.
  await calmDown(20_000)
  await calmDown(SETTLED_AFTER_MS)
  const broken = check()
  if (broken || walker.isOver()) return broken

  for (let turn = 0; turn < CALM_TURNS && !walker.isOver(); turn++) {
    await walker.goOn({ isCalm: true })
    await calmDown(5_000)
  }
  await calmDown(SETTLED_AFTER_MS)
  if (walker.isOver()) return check()
  return `nothing leads on from ${screenAt(scene.address())}: ${look().texts.join(' | ')}`
}
