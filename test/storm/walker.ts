import { act } from '@testing-library/react-native'
import { router, type Href } from 'expo-router'

import { look, type Button, type Spot } from './phone'
import { DETOURS, type Road } from './roads/road'
import type { Scene } from './scene'

/** After that many looks at a screen without anything to press, people look elsewhere. */
const PATIENCE = 3

/** "/book/…" */
export const screenAt = (address: string) => address.replace(/\?.*|[0-9a-f-]{36}.*/, '…')

/** The screen says that the person has what they wanted. */
export function isDone({ done, presses, had }: Road, { world, person }: Scene): boolean {
  const { texts, buttons } = look()
  if (done) return texts.some((text) => done.test(text))
  return had(world, person) > 0 && !buttons.some(({ name }) => presses[0]?.test(name))
}

/** The person who goes the road, and knows no more than their screen says. */
export function walkerOn(road: Road, scene: Scene) {
  const { dice, begin, address, note, fault, pass } = scene
  const { overview = begin } = road
  /** All that stood on the screen on the way. */
  const shown = new Set<string>()
  let looksInVain = 0

  const tap = (button: Button, spot: Spot) =>
    act(async () => button.tap({ nativeEvent: { ...spot, timestamp: performance.now() } }))

  /** Taps again before they can have seen what the first tap did. */
  const tapOn = async (first: Button, before: readonly Button[], spot: Spot) => {
    await pass(dice.between(100, 400))
    const { buttons } = look()
    const isNew = ({ name }: Button) => before.every((old) => old.name !== name)
    const there = buttons.find(({ name }) => name === first.name) ?? buttons.findLast(isNew)
    if (!there) return
    fault(`taps on, and hits “${there.name}”`)
    await tap(there, spot)
  }

  const lookElsewhere = () => {
    looksInVain = 0
    // On the place's page, or where nothing is known of it, they choose it once more.
    const isToChoose = [overview, '/listing/'].some((start) => address().startsWith(start))
    const next = isToChoose ? begin : overview
    note(`looks at ${screenAt(next)}`)
    act(() => router.push(next as Href))
  }

  return {
    shown,
    overview,
    isOver: () =>
      isDone(road, scene) || look().texts.some((text) => road.lost?.test(text) ?? false),

    /** One step on: presses what leads there, or now and then something else. */
    goOn: async ({ isCalm }: { isCalm: boolean }) => {
      const { texts, buttons } = look()
      for (const text of [...texts, ...buttons.map(({ name }) => name)]) shown.add(text)
      const wishes = !isCalm && dice.chance(0.2) ? DETOURS : road.presses
      const button = wishes
        .map((wish) => buttons.findLast(({ name }) => wish.test(name)))
        .find(Boolean)
      if (!button) {
        if (++looksInVain === PATIENCE) lookElsewhere()
        return
      }
      looksInVain = 0
      note(`presses “${button.name}”`)
      const spot = { pageX: dice.between(20, 390), pageY: dice.between(60, 860) }
      await tap(button, spot)
      if (!isCalm && dice.chance(0.15)) await tapOn(button, buttons, spot)
    },
  }
}
