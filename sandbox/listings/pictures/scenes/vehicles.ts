/*
 * Draws vehicles for sale and places to park them, each as one SVG string. A scene sets up a stage
 * with its own camera, puts ground and things on it, and joins the sky to what the stage draws.
 * Single vehicles share one path that picks the surroundings and sets the camera by size, while
 * the title settles paint, body or load. Ground must go down from the bottom layer up, since it is
 * painted in call order; standing things are sorted by distance when drawn.
 */
import type { Dice } from '../../dice'
import { acacia, sky, skyline, tree, treeLine, windows } from '../scenery'
import { createStage, type Stage } from '../stage'
import { bodyOf, car, lorry, motorbike, paintOf } from '../vehicles'
import type { Scene, View } from './scene'

/**
 * Side of the square of ground, in metres. With its middle at FAR / 2 - 200 it runs from z -200,
 * well behind the eye, to z 5800.
 */
const FAR = 6000

/** In a yard before a wall, on the road with the city behind, or out on the plains. */
function backdrop(stage: Stage, dice: Dice) {
  const where = dice.pick(['yard', 'road', 'plains'] as const)
  const earth = { yard: '#8fa36c', road: '#94a56f', plains: '#c9b271' }[where]
  stage.rug(0, FAR / 2 - 200, FAR, FAR, earth)
  if (where === 'yard') {
    stage.rug(0, 2, 40, 15, '#c9bda9')
    for (let x = -20; x <= 20; x += 2) stage.rug(x, 2, 0.05, 15, '#b3a793')
    stage.box({ x: 0, z: 9.5 }, [44, 2.4, 0.3], dice.pick(['#e9dcc2', '#d9c0a0', '#cfd6d3']))
    stage.box({ x: dice.between(-7, 7), z: 9.3 }, [4.4, 2.7, 0.2], '#46535a')
    for (let x = -20; x < 20; x += dice.between(4, 7)) tree(stage, dice, x, 12, dice.between(5, 8))
  } else if (where === 'road') {
    stage.rug(0, 1, 400, 9, '#70777b')
    for (let x = -60; x < 60; x += 4) stage.rug(x, 4.2, 2, 0.14, '#f0eee6')
    stage.rug(0, 6, 400, 0.8, '#c9c3b6')
    treeLine(stage, dice, 11, 50)
    skyline(stage, dice, 90)
  } else {
    stage.rug(0, 0.5, 400, 7, '#c58f5e')
    for (let i = 0; i < 9; i++)
      acacia(stage, dice.between(-50, 50), dice.between(14, 70), dice.between(4, 7))
    for (const x of [-260, -90, 120, 280]) {
      stage.round({ x, z: 520 }, [dice.between(90, 170), dice.between(28, 60), 12], '#8e9fb0')
    }
  }
}

/** From all round: the first photo shows most of the nose. */
function onShow(view: View, size: number, put: (stage: Stage, turn: number) => void) {
  const { dice, light } = view
  const turn = dice.pick([-0.6, -0.5, 0.45, 0.6, 2.5, 3.7, 0.1]) + dice.next() * 0.25
  // The eye moves back in step with size, so a lorry and a motorbike fill about the same share of
  // the paper: what is size metres wide at z 0 takes about 1180 / 1.75, or 674, of its 1200 units.
  // A car's 4.8 puts the eye 8.4 m back.
  const eye = [0, size * (0.28 + dice.next() * 0.2), -size * 1.75] as const
  const stage = createStage(light, eye, [(dice.next() - 0.5) * 0.6, size * 0.16, 0], 1180)
  backdrop(stage, dice)
  // Colours are toned at the moment a thing is put on the stage. The backdrop is put there outside
  // this call and takes the full tint; the vehicle takes 0.3 of it when the lamps are on.
  stage.lampLit(() => put(stage, turn))
  return sky(light, stage.horizon, dice) + stage.draw()
}

export const oneCar: Scene = (view) =>
  onShow(view, 4.8, (stage, turn) =>
    car(stage, { x: 0, z: 0, turn }, paintOf(view.title), bodyOf(view.title)),
  )

export const oneLorry: Scene = (view) => {
  const load = /tipper/i.test(view.title)
    ? 'tipper'
    : /flatbed/i.test(view.title)
      ? 'flatbed'
      : 'box'
  return onShow(view, 7.4, (stage, turn) =>
    lorry(stage, { x: 0, z: 0, turn }, paintOf(view.title), load),
  )
}

export const oneMotorbike: Scene = (view) =>
  onShow(view, 2.2, (stage, turn) =>
    motorbike(stage, { x: 0, z: 0, turn }, paintOf(view.title), /scooter/i.test(view.title)),
  )

const PARKED = ['#c3c9ce', '#f1f2ef', '#2a2d31', '#c73a32', '#2f62a8', '#7b838a'] as const

/** Rows of bays, some taken. */
const bays =
  (rows: number): Scene =>
  ({ dice, light }) => {
    const wide = rows > 1
    const eye = [dice.between(-6, 6), wide ? dice.between(6, 11) : 3.2, wide ? -17 : -10] as const
    const stage = createStage(light, eye, [dice.between(-2, 2), 0, wide ? 4 : 1], 880)
    stage.rug(0, FAR / 2 - 200, FAR, FAR, '#8fa36c')
    stage.lampLit(() => {
      const ground = dice.pick(['#7b8286', '#a99f90', '#8d8f8c'])
      stage.rug(0, 4, 34, rows * 8 + 8, ground)
      for (let row = 0; row < rows; row++) {
        const z = row * 8
        const half = wide ? 12 : 4.2
        // Lines are 2.8 m apart. One row has them at -4.2, -1.4, 1.4 and 4.2, which makes three
        // bays; in two rows they run from -12 to 10.4, which makes eight bays a row.
        for (let x = -half; x <= half; x += 2.8) {
          stage.rug(x, z, 0.12, 5, '#f5f3ea')
          // The last line only closes the bay before it. At x 4.2 the next line would be at 7,
          // beyond half, so no car goes there.
          const taken = x + 2.8 <= half && dice.chance(wide ? 0.62 : 0.34)
          const body = dice.pick(['saloon', 'hatchback', 'wagon', 'offroad'] as const)
          if (taken) car(stage, { x: x + 1.4, z, turn: Math.PI / 2 }, dice.pick(PARKED), body)
        }
      }
    })
    const back = rows * 8 - 1
    stage.box({ x: 0, z: back }, [34, 2.2, 0.3], dice.pick(['#dccfb6', '#b9705a', '#cfd6d3']))
    stage.box(
      { x: dice.between(-10, 10), z: back + 7 },
      [12, 9, 8],
      '#cdbfa8',
      windows(stage, dice, 9),
    )
    treeLine(stage, dice, back + 3, 40)
    skyline(stage, dice)
    return sky(light, stage.horizon, dice) + stage.draw()
  }

export const parkingBay = bays(1)
export const carPark = bays(2)

/** The way in: a barrier and the guard's hut. */
export const parkingGate: Scene = ({ dice, light }) => {
  const stage = createStage(light, [dice.between(-4, 4), 2.2, -11], [0, 1.2, 2], 900)
  stage.rug(0, FAR / 2 - 200, FAR, FAR, '#8fa36c')
  stage.rug(0, 4, 7, 60, '#7b8286')
  stage.lampLit(() => {
    stage.box({ x: 4.8, z: 1 }, [2, 2.5, 2], dice.pick(['#e9dcc2', '#3f6a58', '#cfd6d3']), () => [
      {
        x: 0,
        y: 1,
        w: 1.1,
        h: 0.8,
        colour: stage.lampsOn ? '#ffd98a' : '#6f8da3',
        lit: stage.lampsOn,
      },
    ])
    stage.box({ x: 4.8, z: 1, y: 2.5 }, [2.5, 0.15, 2.5], '#4a5358')
    stage.box({ x: 3.4, z: 0 }, [0.3, 1.1, 0.3], '#e2b33a')
    // A box has one colour, so the striped bar is eight boxes end to end, from x 3.4 at the post
    // to -3.
    for (let i = 0; i < 8; i++) {
      stage.box({ x: 3 - i * 0.8, z: 0, y: 0.95 }, [0.8, 0.12, 0.08], i % 2 ? '#f5f3ea' : '#c8372d')
    }
  })
  for (const side of [-1, 1]) stage.box({ x: side * 16, z: 3 }, [20, 2.2, 0.3], '#dccfb6')
  car(stage, { x: -0.6, z: 9, turn: Math.PI / 2 }, dice.pick(PARKED), 'saloon')
  treeLine(stage, dice, 24, 50)
  skyline(stage, dice)
  return sky(light, stage.horizon, dice) + stage.draw()
}
