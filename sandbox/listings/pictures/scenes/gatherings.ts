import { sitter, walker } from '../people'
import { createRoom } from '../room'
import { bulbs, sky, skyline, treeLine } from '../scenery'
import { createStage } from '../stage'
import type { Scene } from './scene'

const SHIRTS = ['#c8513a', '#2f7f8c', '#e0a63a', '#6a5acd', '#3f8a4f', '#d98aa0'] as const
const MATS = ['#5f9aa8', '#c77fa0', '#8c7ac0', '#6fa37a'] as const

/** People on mats, with whoever leads them at the front. */
export const mats: Scene = ({ own, dice, light }) => {
  const windows = [-3.4, -1.1, 1.2, 3.5].map((x) => ({
    x,
    y: 0.5,
    w: 1.9,
    h: 2.3,
    colour: light.sky[1],
  }))
  const stage = createRoom(light, dice, {
    width: 10,
    depth: 11,
    height: 3.6,
    wall: own.pick(['#efe8da', '#e2e8e4', '#f0ded2']),
    floor: own.pick(['#c79c6a', '#b98b5b', '#8f7a66']),
    back: windows,
    sideWindows: 3,
  })
  const colour = own.pick(MATS)
  for (const [row, z] of [2.6, 4.9, 7.2].entries()) {
    for (const [nth, x] of [-3, -1, 1, 3].entries()) {
      stage.rug(x, z, 0.8, 1.8, colour)
      if (!dice.chance(0.85)) continue
      sitter(stage, { x, z, shirt: dice.pick(SHIRTS), nth: nth + row })
    }
  }
  walker(stage, { x: 0, z: 9.4, shirt: dice.pick(SHIRTS), nth: 2 })
  return stage.draw()
}

/** A stage with lights, and everybody before it. */
export const concert: Scene = ({ own, dice, light }) => {
  const stage = createStage(light, [0, 2.6, -6], [0, 2.6, 20])
  stage.rug(0, 0, 6000, 6000, own.pick(['#7f9a4c', '#a08a6c']))
  skyline(stage, dice, 110)
  treeLine(stage, dice, 34, 45)
  const drapes = own.pick(['#3a2d5c', '#1f3f4a', '#5a2433'])
  stage.box({ x: 0, z: 15 }, [13, 1.2, 5], '#4a3b2f')
  stage.box({ x: 0, z: 17.6, y: 1.2 }, [13, 5, 0.3], drapes)
  stage.box({ x: 0, z: 15, y: 6.2 }, [13.6, 0.3, 5.4], '#2c2f33')
  for (const x of [-6.6, 6.6]) stage.box({ x, z: 12.6, y: 0 }, [1.1, 5.4, 1], '#1f2226')
  for (const [nth, x] of [-4.5, -1.5, 1.5, 4.5].entries()) {
    const colour = SHIRTS[nth] ?? SHIRTS[0]
    stage.ball([x, 5.9, 12.6], 0.16, '#ffe9a8')
    stage.glow([x, 5.9, 12.6], stage.lampsOn ? 2.6 : 0.9)
    walker(stage, { x: x * 0.7, z: 14.4, y: 1.2, shirt: colour, nth })
  }
  for (let i = 0; i < 34; i++) {
    const z = 2.5 + Math.floor(i / 9) * 2
    const x = ((i % 9) - 4) * 1.35 + dice.next() * 0.6
    walker(stage, { x, z, shirt: dice.pick(SHIRTS), nth: i })
  }
  bulbs(stage, [-9, 9], [9, 9], 5)
  return sky(light, stage.horizon, dice) + stage.draw()
}

/** Easels in a bright room. */
export const easels: Scene = ({ own, dice, light }) => {
  const stage = createRoom(light, dice, {
    width: 8,
    depth: 9,
    height: 3.4,
    wall: own.pick(['#f3eee2', '#e6ebe8']),
    floor: '#b9a488',
    back: [-2.6, 0, 2.6].map((x) => ({ x, y: 1, w: 1.7, h: 1.3, colour: dice.pick(SHIRTS) })),
    sideWindows: 3,
  })
  for (const [nth, x] of [-2.6, -0.8, 1, 2.8].entries()) {
    const z = 4 + (nth % 2) * 1.8
    for (const foot of [-0.3, 0.3]) stage.box({ x: x + foot, z }, [0.05, 1.6, 0.05], '#8a6a45')
    stage.box({ x, z: z - 0.06, y: 0.9 }, [0.86, 0.9, 0.04], '#fdfbf5')
    stage.ball([x + 0.1, 1.4, z - 0.12], 0.18, dice.pick(SHIRTS))
    stage.ball([x - 0.16, 1.2, z - 0.12], 0.12, dice.pick(SHIRTS))
    walker(stage, { x: x + 0.75, z: z - 0.5, shirt: dice.pick(SHIRTS), nth })
  }
  return stage.draw()
}
