import { act } from '@testing-library/react-native'
import { router } from 'expo-router'

import { jump } from '@sandbox/bookings/jumps'

import { wantAgain } from './again'
import type { Aim } from './aims'
import { unexplained } from './books'
import { handOver } from './handover'
import { look } from './look'
import { payersAnswer } from './payers'
import { brokenPromise } from './promises'
import type { Road } from './roads/road'
import { openScene, type Scene } from './scene'
import { screenAt, walkerOn, type Walker } from './walker'
import { STEP_MS } from './weather'

const TURNS = 14
/** Who has what they wanted still comes back to look at it. */
const LOOKS_AFTERWARDS = 3
/** On a calm day that is enough to get there, however the storm left things. */
const CALM_TURNS = 40
/** By then every screen has given up on what never came, and looked again. */
const SETTLED_AFTER_MS = 40_000

/** What befalls people beside their requests. */
const misfortunes = (scene: Scene, { overview, road, isOver, wanted }: Walker) => {
  const { dice, world, person, sandbox, weather, fault } = scene
  return [
    () => {
      const last = dice.pick([scene.address(), overview])
      // Nobody begins anew what they have read to be done.
      const at = isOver() ? overview : last
      fault(`the app is closed, and opened at ${screenAt(at)}`)
      return scene.start(at)
    },
    async () => {
      if (road.onePhone) return
      fault('goes on with the other phone')
      scene.takeOtherPhone()
      await scene.start(overview)
      // There, they look first how things stand.
      await scene.pass(5_000)
    },
    () => {
      if (road.onePhone) return
      const minutes = dice.pick([-120, -15, -2, 10, 90])
      fault(`the phone’s clock is set by ${minutes} minutes`)
      scene.setPhoneClock(minutes)
    },
    () => {
      if (!router.canGoBack()) return
      fault('goes back')
      act(() => router.back())
      wanted.readAnew()
    },
    () => {
      const held = [...world.bookings.values()].findLast(
        ({ renterId, status }) => renterId === person().id && status === 'pending_payment',
      )
      if (!held) return
      fault('the hold ends in 15 seconds')
      act(() => jump(sandbox, held, 'hold_nearly_over'))
    },
    () => act(weather.turnLive),
  ]
}

export type Report = {
  /** How many faults met what. */
  met: Record<Aim, number>
  /** What happened, in order. */
  story: string[]
  /** The first promise that didn't hold. */
  broken: string | null
}

/** One person on one road, with all that can go wrong on it. The same seed is the same storm. */
export async function storm(road: Road, seed: number): Promise<Report> {
  const scene = await openScene(road, seed)
  const broken = await walk(scene).catch((error: Error) => `the app crashed: ${error.message}`)
  scene.end()
  return { ...scene.report(), broken }
}

/** Presses something, and meets what the weather has for it. */
async function goThroughStorm(walker: Walker, scene: Scene) {
  const { dice, weather, pass, comeBack } = scene
  if (!walker.isOver()) await walker.goOn({ isCalm: false })
  for (let step = 0; step < 4 && !weather.isMoneyMoving(); step++) await pass(STEP_MS)
  if (dice.chance(weather.isMoneyMoving() ? 0.3 : 0.06)) {
    await dice.pick(misfortunes(scene, walker))()
  }
  await pass(dice.pick([0, 500, 2_000, 5_000, 20_000, 45_000]))
  payersAnswer(scene, { isCalm: false, isOver: walker.isOver() })
  comeBack()
}

/** Gives the first promise that broke. */
async function walk(scene: Scene): Promise<string | null> {
  const { dice, world, pass, earlier } = scene
  const before = unexplained(world)
  await scene.start((earlier ?? scene.walk).begin)
  await pass(2_000)
  if (earlier) {
    const first = walkerOn(earlier, scene)
    for (let turn = dice.pick([0, 3, 6, 9]); turn > 0; turn--) await goThroughStorm(first, scene)
    const broken = scene.lie() ?? (await handOver(scene, scene.walk))
    if (broken) return broken
  }

  const walker = walkerOn(scene.walk, scene)
  const check = () => brokenPromise(scene, walker, before)
  const goRoad = async () =>
    (await goAsFarAsTheStormLets(walker, scene, check)) ?? (await goToTheEnd(walker, scene, check))
  const broken = await goRoad()
  if (broken || !walker.wanted.canBeAgain() || dice.chance(0.5)) return broken
  return (await wantAgain(scene, walker)) ?? (await goRoad())
}

type Check = () => string | null

/** Until they have what they wanted, or patience ends. Some want it again at once. */
async function goAsFarAsTheStormLets(
  walker: Walker,
  scene: Scene,
  check: Check,
): Promise<string | null> {
  const { dice, weather, note, pass } = scene
  weather.storm()
  const lull = dice.between(1, 2 * TURNS)
  let looks = 0
  for (let turn = 0; turn < TURNS && looks < LOOKS_AFTERWARDS; turn++) {
    if (walker.isOver()) looks++
    if (turn === lull) {
      note('A lull')
      weather.clear()
      await pass(SETTLED_AFTER_MS)
      const broken = check()
      if (broken) return broken
      weather.storm()
    }
    await goThroughStorm(walker, scene)
    if (scene.lie()) return scene.lie()
    if (!walker.wanted.canBeAgain() || dice.chance(0.8)) continue
    const broken = await wantAgain(scene, walker)
    if (broken) return broken
    looks = turn = 0
  }
  return null
}

/** On a calm day, which is to show how things stand, and to lead on. */
async function goToTheEnd(walker: Walker, scene: Scene, check: Check): Promise<string | null> {
  const { weather, note, pass, comeBack, address } = scene
  note('The storm is over')
  weather.clear()
  const calmDown = async (ms: number) => {
    payersAnswer(scene, { isCalm: true, isOver: walker.isOver() })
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
  return `nothing leads on from ${screenAt(address())}: ${look().texts.join(' | ')}`
}
