import { shade } from '../colour'
import { cyclist, sitter, walker } from '../people'
import { acacia, sky, tree, treeLine } from '../scenery'
import { createStage, type Stage } from '../stage'
import type { Vec } from '../vector'
import type { Scene, View } from './scene'

const FAR = 6000
const GRASS = ['#7f9a4c', '#93a557', '#6f8f4a'] as const
const SHIRTS = ['#c8513a', '#2f7f8c', '#e0a63a', '#6a5acd', '#3f8a4f'] as const

function outdoors({ light, dice }: View, ground: string, eye: Vec = [0, 2.2, -5]) {
  const stage = createStage(light, eye, [0, 2.4, 30])
  stage.rug(0, 0, FAR, FAR, ground)
  return { stage, finish: () => sky(light, stage.horizon, dice) + stage.draw() }
}

/** Hills behind each other, paler the further away. */
function hills(stage: Stage, { own }: View, from = 60, green = '#5f8246') {
  for (let row = 0; row < 3; row++) {
    const z = from + row * 70
    for (let x = -z * 1.1; x < z * 1.1; x += z * 0.5) {
      const height = own.between(10, 22) * (1 + row * 0.7)
      stage.round(
        { x: x + own.between(-9, 9), z },
        [z * 0.42, height, 2],
        shade(green, 1 + row * 0.16),
      )
    }
  }
}

/** A path that winds away between the hills, and those who walk it. */
export const hillPath: Scene = (view) => {
  const { own, dice } = view
  const ground = own.pick(GRASS)
  const { stage, finish } = outdoors(view, ground)
  const middle = (z: number) => Math.sin(z / 9) * (1 + z / 16)
  for (let z = -4; z < 60; z += 2) {
    const [a, b] = [middle(z), middle(z + 2)]
    stage.lay(
      [
        [a - 0.9, 0, z],
        [a + 0.9, 0, z],
        [b + 0.9, 0, z + 2],
        [b - 0.9, 0, z + 2],
      ],
      '#b98d5f',
    )
  }
  hills(stage, view)
  for (let i = 0; i < 5; i++)
    acacia(stage, dice.pick([-1, 1]) * dice.between(7, 24), dice.between(14, 45))
  for (let i = 0; i < 5; i++) {
    const z = 3 + i * 2.6
    walker(stage, { x: middle(z), z, shirt: dice.pick(SHIRTS), nth: i }, dice.pick(SHIRTS))
  }
  return finish()
}

/** A road to the horizon. */
function road(stage: Stage) {
  stage.rug(0, 100, 7, 240, '#5c6166')
  for (let z = -4; z < 90; z += 6) stage.rug(0, z, 0.18, 2.6, '#e8e4d6')
}

export const runners: Scene = (view) => {
  const { stage, finish } = outdoors(view, view.own.pick(GRASS))
  road(stage)
  treeLine(stage, view.dice, 55, 70)
  for (const side of [-1, 1]) for (let z = 6; z < 40; z += 9) tree(stage, view.own, side * 7, z, 6)
  for (let i = 0; i < 7; i++) {
    const at = { x: ((i % 3) - 1) * 1.5 + 0.4, z: 3 + i * 1.7 }
    walker(stage, { ...at, shirt: view.dice.pick(SHIRTS), nth: i })
  }
  return finish()
}

export const riders: Scene = (view) => {
  const ground = view.own.pick(GRASS)
  const { stage, finish } = outdoors(view, ground)
  stage.rug(0, 6, FAR, 6, '#5c6166')
  hills(stage, view)
  for (let x = -20; x < 24; x += 8) acacia(stage, x, 16 + view.dice.between(0, 9))
  for (let i = 0; i < 4; i++) {
    const at = { x: -4.4 + i * 2.9, z: 4.6 + (i % 2) * 1.4 }
    cyclist(stage, { ...at, shirt: view.dice.pick(SHIRTS), nth: i }, '#5c6166')
  }
  return finish()
}

function tent(stage: Stage, x: number, z: number, colour: string) {
  const [w, h, d] = [1.5, 1.5, 1.3]
  const corner = (side: number, away: number): Vec => [x + side * w, 0, z + away * d]
  const ridge = (away: number): Vec => [x, h, z + away * d]
  const faces = [
    { points: [corner(-1, -1), corner(1, -1), ridge(-1)], colour },
    { points: [corner(1, -1), corner(1, 1), ridge(1), ridge(-1)], colour },
    { points: [corner(-1, 1), corner(-1, -1), ridge(-1), ridge(1)], colour },
  ]
  const opening: Vec[] = [
    [x - 0.5, 0, z - d],
    [x + 0.5, 0, z - d],
    [x, 1.1, z - d],
  ]
  stage.stand([x, 0.7, z], stage.solid(faces, [x, 0.4, z]), stage.paint(opening, '#2c2a26'))
}

export const camp: Scene = (view) => {
  const { stage, finish } = outdoors(view, view.own.pick(GRASS))
  hills(stage, view, 70, '#4f7040')
  treeLine(stage, view.dice, 30, 50)
  const colours = ['#d9843b', '#3f7d86', '#c8b03a', '#7c5f9c']
  colours.forEach((colour, i) => tent(stage, -5.4 + i * 3.7, 7 + (i % 2) * 3, colour))
  for (let i = 0; i < 6; i++)
    stage.round({ x: Math.sin(i) * 0.4, z: 2.4 + Math.cos(i) * 0.4 }, [0.1, 0.18, 0.07], '#6d6a64')
  stage.round({ x: 0, z: 2.4 }, [0.22, 0.6, 0.02], '#f39a2d')
  stage.glow([0, 0.4, 2.4], stage.lampsOn ? 3.4 : 1.2)
  for (const [i, x] of [-1.9, 1.8, 2.9].entries()) {
    walker(stage, { x, z: 3.4 + i * 0.5, shirt: view.dice.pick(SHIRTS), nth: i })
  }
  return finish()
}

export const lake: Scene = (view) => {
  const { stage, finish } = outdoors(view, '#4d8fb0')
  hills(stage, view, 90)
  for (let i = 0; i < 26; i++) {
    const [x, z] = [view.dice.between(-30, 30), view.dice.between(2, 60)]
    stage.rug(x, z, 2.4, 0.08, '#9fd0e4', 0.6)
  }
  for (let i = 0; i < 4; i++) {
    const at = { x: -4.2 + i * 2.8, z: 4 + (i % 2) * 3.2 }
    stage.round(at, [0.2, 0.26, 0.5], '#e2533a')
    stage.box({ ...at, y: 0.08 }, [3, 0.2, 0.6], view.own.pick(['#e2533a', '#f0b53a', '#3aa37f']))
    sitter(stage, { ...at, y: 0.16, shirt: view.dice.pick(SHIRTS), nth: i })
    stage.box({ ...at, y: 0.72 }, [2.1, 0.05, 0.05], '#f4ead2')
  }
  return finish()
}

export const crag: Scene = (view) => {
  const { own, dice } = view
  const { stage, finish } = outdoors(view, own.pick(GRASS), [0, 2, -4])
  const rock = own.pick(['#a58a6d', '#9a9188', '#b0704f'])
  treeLine(stage, dice, 40, 60)
  for (let i = 0; i < 9; i++) {
    const size = [3.4, 3.6 + own.between(0, 4), 3] as const
    stage.box(
      { x: -11 + i * 2.7, z: 10 + (i % 3), turn: own.next() * 0.5 },
      size,
      shade(rock, 0.86 + own.next() * 0.3),
    )
  }
  for (const [i, x] of [-3.2, 0.8, 4.1].entries()) {
    const height = 0.6 + i * 0.9
    stage.box({ x, z: 7.9, y: height + 1 }, [0.03, 3.4 - height, 0.03], '#f4ead2')
    walker(stage, { x, z: 7.8, y: height, shirt: dice.pick(SHIRTS), nth: i })
  }
  return finish()
}
