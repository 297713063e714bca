import { act } from '@testing-library/react-native'
import { router, type Href } from 'expo-router'

import { look, type Button, type Spot } from './look'
import { DETOURS } from './roads/road'
import type { Scene, Walk } from './scene'
import { wantedOn } from './wanted'

/** After that many looks at a screen without anything to press, people look elsewhere. */
const PATIENCE = 3

const WALLET = 'Use my ZUVO wallet'
/** Leads to where another number can be typed. */
const CHANGE = /^Change( number)?$/

/** "/book/…" */
export const screenAt = (address: string) => address.replace(/\?.*|[0-9a-f-]{36}.*/, '…')

export type Walker = ReturnType<typeof walkerOn>

/** The person who goes the road, and knows no more than their screen says. */
export function walkerOn(walk: Walk, scene: Scene) {
  const { road, begin, mind } = walk
  const { dice, address, note, fault, pass, observe } = scene
  const { overview = begin } = road
  let looksInVain = 0
  let hasAgreed = false
  const wanted = wantedOn(walk, scene)

  const aSpot = () => ({ pageX: dice.between(20, 390), pageY: dice.between(60, 860) })
  const touch = (at: Button['tap'], spot: Spot) =>
    act(async () => at({ nativeEvent: { ...spot, timestamp: performance.now() } }))

  const tap = async (button: Button, spot: Spot) => {
    hasAgreed ||= look().isAsked && road.presses.some((wish) => wish.test(button.name))
    await touch(button.tap, spot)
    wanted.noteGone()
  }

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

  /** Fills in what is asked for, and sets the switch as they would have it. */
  const answerForm = async () => {
    const { fields, switches } = look()
    for (const { name, value, type } of fields) {
      const text = road.types?.[name] ?? mind.answerTo(name)
      if (value || !text) continue
      note(`types “${text}” under “${name}”`)
      await act(async () => type(text))
    }
    for (const { name, isOn, flip } of switches) {
      if (name !== WALLET || isOn === mind.paysFromWallet) continue
      note(`switches “${WALLET}” ${isOn ? 'off' : 'on'}`)
      await act(async () => flip())
    }
  }

  return {
    road,
    overview,
    wanted,
    /** They have read that it is theirs, or that it can't be had any more. */
    isOver: () => wanted.isDone() || look().texts.some((text) => road.lost?.test(text) ?? false),
    /** They have said yes to a question about it. */
    hasAgreed: () => hasAgreed,

    /** One step on: presses what leads there, or now and then something else. */
    goOn: async ({ isCalm }: { isCalm: boolean }) => {
      await answerForm()
      observe()
      const { buttons, waysOut } = look()
      if (waysOut.length > 0 && !isCalm && dice.chance(0.15)) {
        note('puts the question away')
        return touch(dice.pick(waysOut), aSpot())
      }
      const own = mind.paysFromOther ? [CHANGE, ...road.presses] : road.presses
      const wishes = !isCalm && dice.chance(0.2) ? DETOURS : own
      const button = wishes
        .map((wish) => buttons.findLast(({ name }) => wish.test(name)))
        .find(Boolean)
      if (!button) {
        if (++looksInVain === PATIENCE) lookElsewhere()
        return
      }
      looksInVain = 0
      note(`presses “${button.name}”`)
      const spot = aSpot()
      await tap(button, spot)
      if (!isCalm && dice.chance(0.15)) await tapOn(button, buttons, spot)
    },
  }
}
