import { look } from './look'
import type { Scene, Walk } from './scene'

/** What somebody wants, how often, and whether their screen says that they have it. */
export function wantedOn({ road, person }: Walk, { world }: Pick<Scene, 'world'>) {
  const { done, presses, had, again } = road
  let times = 1
  let againAt = Infinity
  const isAgain = () => againAt < Infinity

  const isDoneAgain = again?.news ?? (again?.counts ? undefined : done)
  const readsNews = () => {
    const news = isAgain() ? isDoneAgain : done
    return look().texts.some((text) => news?.test(text))
  }
  /** What stands there has told them of the last one. */
  let isKnown = false
  const noteGone = () => {
    isKnown &&= readsNews()
  }

  const isDone = (): boolean => {
    const { texts, buttons } = look()
    if (!done) {
      return had(world, person) >= times && !buttons.some(({ name }) => presses[0]?.test(name))
    }
    noteGone()
    if (readsNews() && !isKnown) return true
    return isAgain() && (again?.counts?.(texts, person, world) ?? 0) >= times
  }

  return {
    /** The screen says that they have it. */
    isDone,
    /** To be called when they come back to a page, which may still tell of the last one. */
    readAnew: () => {
      isKnown = isAgain() && again?.news !== undefined
    },
    /** To be called after a press: what comes up after that is news. */
    noteGone,

    /** How often they want it in all, less what they gave up. */
    times: () => times,
    /** When they began to want it again, which they do once in a storm; Infinity before that. */
    againAt: () => againAt,
    /** They have it, and can have it again. Nobody wants that who has it twice by mistake. */
    canBeAgain: () => again !== undefined && !isAgain() && isDone() && had(world, person) === 1,
    /** From now on they want another one. */
    again: () => {
      againAt = world.now()
      isKnown = true
      if (!again?.undo) times++
    },
  }
}
