import { act } from '@testing-library/react-native'
import { router, type Href } from 'expo-router'

import { runErrand } from './errand'
import { look } from './look'
import { payersAnswer } from './payers'
import type { Scene } from './scene'
import type { Walker } from './walker'

/** Whoever has read that it is done wants the same once more. Gives what went wrong before that. */
export async function wantAgain(scene: Scene, walker: Walker): Promise<string | null> {
  const { world, dice, note, pass, address, walk, start } = scene
  const { road, person, begin } = walk
  const { undo, meanwhile } = road.again ?? {}
  // It takes them a moment to read that.
  await pass(2_000)
  // What they have read of has arrived by then, and what they know nothing of comes to nothing.
  payersAnswer(scene, { isCalm: true, isOver: true })
  if (undo) {
    note('Gives it up again')
    const isUndone = () => look().texts.some((text) => undo.done.test(text))
    // Where they have just read that they have it.
    const errand = { ...walk, road: { ...road, ...undo, overview: undefined }, begin: address() }
    if (!(await runErrand(scene, errand, isUndone))) return 'nobody can give it up again'
    if (road.had(world, person) > 0) return 'the screen says that it was given up, but it wasn’t'
  }
  meanwhile?.(world, person)
  note('Wants the same again')
  walker.wanted.again()
  await dice.pick([() => {}, () => act(() => router.push(begin as Href)), () => start(begin)])()
  return null
}
