import type { Scene, Walk } from './scene'
import { walkerOn } from './walker'

const TURNS_IN_A_STORM = 8
const CALM_TURNS = 20

/** What somebody does in between, without detours. Gives whether they got there. */
export async function runErrand(scene: Scene, errand: Walk, isThere: () => boolean) {
  const { weather, pass } = scene
  const { goOn } = walkerOn(errand, scene)
  weather.storm()
  for (let turn = 0; !isThere(); turn++) {
    if (turn === TURNS_IN_A_STORM) weather.clear()
    if (turn === CALM_TURNS) return false
    await goOn({ isCalm: true })
    await pass(2_000)
  }
  weather.storm()
  return true
}
