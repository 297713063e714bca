import { shade } from '../colour'
import { bed, chair, floorLamp, pendant, sofa, table } from '../furniture'
import { createRoom } from '../room'
import { pot, sky, skyline, tree, treeLine } from '../scenery'
import { createStage, type Stage } from '../stage'
import { upright, type Vec } from '../vector'
import type { Scene, View } from './scene'
import { townWindow } from './work'

const FAR = 6000
const WALLS = ['#efe6d8', '#dfe6e0', '#e8d8c8', '#dde3ea', '#f0e0cf'] as const
const CLOTHS = ['#c8694a', '#3f7d86', '#d9a441', '#6c7f5a', '#8d6aa0', '#31587d'] as const

const picture = (view: View, x: number) => [
  { x, y: 1.35, w: 0.75, h: 0.95, colour: '#5b4636' },
  { x, y: 1.41, w: 0.63, h: 0.83, colour: view.own.pick(['#e2b25a', '#d7745a', '#6fa3a0']) },
  { x, y: 1.41, w: 0.63, h: 0.3, colour: view.own.pick(['#47704f', '#8a4a38', '#2f5a7a']) },
]

export const bedroom: Scene = (view) => {
  const { dice, own, light } = view
  const side = dice.pick([-1, 1])
  const stage = createRoom(light, dice, {
    width: 4.8,
    depth: 5,
    wall: own.pick(WALLS),
    floor: own.pick(['#b98b5b', '#c9a877', '#a7764b']),
    back: [...townWindow(view, side * 1.5, 1.2), ...picture(view, side * -0.5)],
    sideWindows: 1,
  })
  stage.rug(side * -0.5, 2.6, 2.8, 1.6, own.pick(CLOTHS), 0.6)
  bed(stage, side * -0.5, 3.7, own.pick(CLOTHS))
  for (const x of [-1.2, 1.2]) {
    stage.box({ x: side * -0.5 + x, z: 4.5 }, [0.42, 0.5, 0.4], '#a9774a')
    stage.round({ x: side * -0.5 + x, z: 4.5, y: 0.5 }, [0.06, 0.2, 0.06], '#d8c9ae')
    stage.round({ x: side * -0.5 + x, z: 4.5, y: 0.7 }, [0.15, 0.18, 0.1], '#f7e6bd')
    stage.glow([side * -0.5 + x, 0.8, 4.4], 0.6, light.lampsOn ? 0.95 : 0.3)
  }
  pot(stage, dice, side * 2, 4.3)
  return stage.draw()
}

export const livingRoom: Scene = (view) => {
  const { dice, own, light } = view
  const stage = createRoom(light, dice, {
    width: 6.4,
    depth: 6,
    wall: own.pick(WALLS),
    floor: own.pick(['#b98b5b', '#c9a877']),
    back: [...townWindow(view, 1.3, 2.2), ...picture(view, -1.5)],
    sideWindows: 1,
  })
  stage.rug(-0.3, 3.4, 3.4, 2.4, own.pick(['#d9c4a0', '#a9bfb8', '#d8a48c']))
  sofa(stage, -0.6, 4.9, own.pick(CLOTHS))
  stage.round({ x: -0.5, z: 3.5 }, [0.4, 0.38, 0.48], '#8b5e3c')
  table(stage, 2, 4, [1, 0.74, 1], '#c99b66')
  chair(stage, 2, 3.2, '#5f7a6a')
  chair(stage, 2, 4.8, '#5f7a6a', Math.PI)
  pendant(stage, 2, 4)
  floorLamp(stage, -2.4, 5)
  pot(stage, dice, 2.8, 5.5)
  return stage.draw()
}

export const kitchen: Scene = (view) => {
  const { dice, own, light } = view
  const front = own.pick(['#4f7a70', '#e9e4d8', '#35536b', '#c98a55'])
  const shelf = [-1.4, -0.7, 0].map((x) => ({
    x,
    y: 1.6,
    w: 0.62,
    h: 0.75,
    colour: shade(front, 1.1),
  }))
  const back = [
    ...townWindow(view, 1.4, 1.2, 1.2, 1.1),
    { x: 0, y: 0.9, w: 5, h: 0.3, colour: '#f7f5ef' },
    ...shelf,
  ]
  const stage = createRoom(light, dice, {
    width: 5,
    depth: 4.8,
    wall: own.pick(WALLS),
    floor: '#c7c1b4',
    back,
  })
  const doors = (wall: number) =>
    Array.from({ length: Math.floor(wall / 0.62) }, (_, i) => ({
      x: (i - Math.floor(wall / 0.62) / 2 + 0.5) * 0.62,
      y: 0.1,
      w: 0.55,
      h: 0.7,
      colour: shade(front, 0.92),
    }))
  stage.box({ x: 0, z: 4.5 }, [4.8, 0.88, 0.6], front, doors)
  stage.box({ x: 0, z: 4.45, y: 0.88 }, [4.9, 0.05, 0.68], '#e8e2d4')
  stage.box({ x: 0, z: 2.9 }, [2, 0.88, 0.8], front, doors)
  stage.box({ x: 0, z: 2.9, y: 0.88 }, [2.2, 0.05, 0.95], '#b98555')
  for (const [x, colour] of [
    [-0.6, '#d8563c'],
    [-0.1, '#4a5358'],
    [0.5, '#e0b44c'],
  ] as const) {
    stage.round({ x, z: 2.9, y: 0.93 }, [0.14, 0.16, 0.16], colour)
  }
  stage.round({ x: -1, z: 4.45, y: 0.93 }, [0.17, 0.22, 0.17], '#aab2b6')
  for (const x of [-0.5, 0.5]) pendant(stage, x, 2.9, 1.95, '#d9a92f')
  return stage.draw()
}

/** Flats above each other, each with a balcony. */
export const apartments: Scene = ({ dice, own, light }) => {
  const stage = createStage(light, [dice.between(-12, 12), 3.5, -26], [0, 8, 0], 900)
  const floors = own.between(5, 8)
  const wall = own.pick(['#ead9bf', '#dfe4e2', '#d9b08c', '#cfd8dc'])
  stage.rug(0, FAR / 2 - 200, FAR, FAR, '#8fa76a')
  stage.rug(0, -8, 300, 6, '#70777b')
  stage.box({ x: 0, z: 6, turn: (dice.next() - 0.5) * 0.7 }, [15, floors * 3, 10], wall, (w) =>
    Array.from({ length: floors * 4 }, (_, i) => {
      const [x, y] = [((i % 4) - 1.5) * (w / 4), Math.floor(i / 4) * 3]
      const lit = light.lampsOn && dice.chance(0.55)
      return [
        { x, y: y + 0.3, w: w / 5.5, h: 2.1, colour: lit ? '#ffd98a' : '#6f8da3', lit },
        { x, y: y + 0.1, w: w / 4.6, h: 0.95, colour: shade(wall, 0.8) },
      ]
    }).flat(),
  )
  for (const x of [-13, -10, 11, 14]) tree(stage, dice, x, dice.between(-3, 4), dice.between(5, 9))
  skyline(stage, dice)
  return sky(light, stage.horizon, dice) + stage.draw()
}

type HouseLook = { size: Vec; roofHeight: number; wall: string; roof: string }

/** Four walls, a door, windows and a pitched roof along its length. */
export function house(
  stage: Stage,
  x: number,
  z: number,
  { size, roofHeight, wall, roof }: HouseLook,
) {
  const [w, h, d] = size
  const glass = stage.lampsOn ? '#ffd98a' : '#7f9fb2'
  stage.box({ x, z }, size, wall, (side) => [
    ...[-0.32, 0.32].map((at) => ({
      x: at * side,
      y: h * 0.32,
      w: side * 0.17,
      h: h * 0.42,
      colour: glass,
      lit: stage.lampsOn,
    })),
    ...(side === w ? [{ x: 0, y: 0, w: 1.1, h: Math.min(2.1, h * 0.75), colour: '#7a4b30' }] : []),
  ])
  const [l, r, n, f, top] = [
    x - w / 2 - 0.5,
    x + w / 2 + 0.5,
    z - d / 2 - 0.6,
    z + d / 2 + 0.6,
    h + roofHeight,
  ]
  const ridge: readonly [Vec, Vec] = [
    [l, top, z],
    [r, top, z],
  ]
  const faces = [
    { points: [[l, h, n], [r, h, n], ridge[1], ridge[0]] as Vec[], colour: roof },
    { points: [[l, h, f], [r, h, f], ridge[1], ridge[0]] as Vec[], colour: roof },
    { points: [[l, h, n], [l, h, f], ridge[0]] as Vec[], colour: wall },
    { points: [[r, h, n], [r, h, f], ridge[1]] as Vec[], colour: wall },
  ]
  // A hair nearer than the walls, which it covers.
  stage.stand([x, h + roofHeight / 2, z - d / 2], stage.solid(faces, [x, h + roofHeight / 3, z]))
}

const homeInGarden =
  (look: (view: View) => HouseLook): Scene =>
  (view) => {
    const { dice, own, light } = view
    const wanted = look(view)
    const [width] = wanted.size
    const stage = createStage(
      light,
      [(dice.next() - 0.5) * width * 1.6, 2.8, -width * 1.5],
      [0, 1.7, 0],
      900,
    )
    stage.rug(0, FAR / 2 - 200, FAR, FAR, own.pick(['#7fa656', '#8bae5e', '#75994f']))
    stage.rug(0, -8, 1.6, 14, '#d5c3a3')
    house(stage, 0, 2, wanted)
    if (wanted.size[0] < 9)
      stage.box(
        { x: width * 0.28, z: 2, y: wanted.size[1] },
        [0.7, wanted.roofHeight + 0.8, 0.7],
        '#9a8f80',
      )
    for (let i = 0; i < 14; i++) {
      const x = (i - 6.5) * 0.8
      if (Math.abs(x) > 1)
        stage.ball(
          [x, 0.28, -1.9 - dice.next() * 0.4],
          0.3,
          own.pick(['#e58fa2', '#c7527a', '#f0c04c', '#5f9144']),
        )
    }
    for (const x of [-width, -width * 0.8, width * 0.85, width * 1.1])
      tree(stage, dice, x, dice.between(0, 6), dice.between(5, 9))
    treeLine(stage, dice, 12, 50)
    return sky(light, stage.horizon, dice) + stage.draw()
  }

export const familyHouse = homeInGarden(({ own }) => ({
  size: [13, own.pick([3, 5.6]), 8],
  roofHeight: 2.4,
  wall: own.pick(['#f0e6d4', '#e3d0b4', '#dfe4e0']),
  roof: own.pick(['#a5482f', '#7a4b3a', '#59636b']),
}))

export const cottage = homeInGarden(({ own }) => ({
  size: [7, 2.6, 5],
  roofHeight: 2.2,
  wall: own.pick(['#b9ab97', '#a89c8c', '#c7b79c']),
  roof: own.pick(['#8a6a45', '#7a4b3a', '#5c6b58']),
}))

export const balcony: Scene = (view) => {
  const { dice, own, light } = view
  const eye = [dice.next() * 2 - 1, 1.7, -3.2] as const
  // The city goes down behind the floor, so it is a picture of its own, drawn first.
  const city = createStage(light, eye, [0, 1.3, 4], 820)
  const stage = createStage(light, eye, [0, 1.3, 4], 820)
  stage.rug(0, 1, 7, 9, own.pick(['#c08c5c', '#bfb6a6']))
  for (let z = -3; z < 5.5; z += 0.4) stage.rug(0, z, 7, 0.03, '#8d6a48')
  stage.pane(upright([-3.5, 5.5], [3.5, 5.5], 0, 1), '#d5e6ec', 0.4)
  stage.box({ x: 0, z: 5.5, y: 1 }, [7, 0.07, 0.1], '#3f474c')
  stage.round({ x: 0, z: 3 }, [0.32, 0.7, 0.42], '#e9e5dc')
  chair(stage, -0.95, 3, own.pick(CLOTHS), Math.PI / 2)
  chair(stage, 0.95, 3, own.pick(CLOTHS), -Math.PI / 2)
  for (const x of [-3, -2.4, 3]) pot(stage, dice, x, 4.9)
  skyline(city, dice, 60, 24)
  return sky(light, stage.horizon, dice) + city.draw() + stage.draw()
}
