/** Chance that falls the same way at every start: all of it follows from a name. */
export type Dice = {
  /** From 0 up to, but not including, 1. */
  next: () => number
  /** A whole number, both ends possible. */
  between: (low: number, high: number) => number
  pick: <T>(choices: readonly T[]) => T
  chance: (share: number) => boolean
}

/** Looked up once: within tests each look costs more than the sum itself. */
const { floor, imul } = Math

export function diceFor(name: string): Dice {
  let state = 0x811c9dc5
  for (let i = 0; i < name.length; i++) state = imul(state ^ name.charCodeAt(i), 0x01000193)

  // Names that differ in one letter start close together; the mixing drives them apart.
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    next,
    between: (low, high) => low + floor(next() * (high - low + 1)),
    pick: (choices) => {
      const choice = choices[floor(next() * choices.length)]
      if (choice === undefined) throw new Error('nothing to pick from')
      return choice
    },
    chance: (share) => next() < share,
  }
}
