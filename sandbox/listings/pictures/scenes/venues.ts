/*
 * Draws places to hire for an event: halls and dining rooms indoors, parties and buildings on
 * grass, and a roof terrace. Indoor scenes describe a room, furnish it and return what its stage
 * draws. Those on grass start from lawn, which sets the camera and lays the ground, and they join
 * the sky before the drawing, because SVG paints in the order of its text. Furniture put on inside
 * lampLit keeps more of its own colour when the lamps are on; trees and skylines stay outside it.
 * The call to draw comes last, as it returns only what has been put on so far.
 */
import { shade } from '../colour'
import { chair, guestTable, parasol, pendant, sofa, table } from '../furniture'
import { createRoom } from '../room'
import { bulbs, pot, sky, skyline, tree, treeLine } from '../scenery'
import { createStage, type Stage } from '../stage'
import { level, upright, type Vec } from '../vector'
import { house } from './home'
import type { Scene, View } from './scene'

const FAR = 6000
const CLOTHS = ['#fbf8f1', '#f1dfc8', '#dfe7e3', '#f3d9d4'] as const
const ACCENTS = ['#c8694a', '#3f7d86', '#d9a441', '#7c5f9c', '#5f7a4f'] as const

/** Rows of chairs before a stage. */
export const hall: Scene = ({ dice, own, light }) => {
  const accent = own.pick(ACCENTS)
  const arches = [-3, 3].flatMap((x) => [
    { x, y: 1.5, w: 1, h: 2, colour: light.sky[1] },
    { x, y: 1.5, w: 0.06, h: 2, colour: '#f7f5ef' },
  ])
  const stage = createRoom(light, dice, {
    width: 10,
    depth: 14,
    height: 5,
    wall: own.pick(['#ece2cf', '#dde4df', '#e6d6c4']),
    floor: own.pick(['#b98b5b', '#b9b4a8']),
    back: [{ x: 0, y: 0.7, w: 4.4, h: 3.2, colour: accent }, ...arches],
    sideWindows: 4,
  })
  stage.box({ x: 0, z: 12.6 }, [7, 0.7, 2.4], '#8b5e3c')
  stage.box({ x: -1.2, z: 12.2, y: 0.7 }, [0.6, 1.1, 0.4], '#a9774a')
  // Seven rows, from z 2 to 9.8, with six chairs on each side from x 0.9 to 4.3. Starting at 0.9
  // on both sides leaves the aisle free.
  for (let z = 2; z < 10; z += 1.3) {
    for (let x = 0.9; x < 4.4; x += 0.68)
      for (const side of [-1, 1]) chair(stage, side * x, z, accent)
  }
  for (const z of [4, 8]) for (const x of [-2.4, 2.4]) stage.glow([x, 4.7, z], 1.1, 0.85)
  return stage.draw()
}

function chandelier(stage: Stage, x: number, z: number, y: number) {
  stage.box({ x, z, y: y + 0.5 }, [0.03, 1.2, 0.03], '#b9954f')
  stage.round({ x, z, y }, [0.3, 0.5, 0.75], '#f3dfa4')
  stage.glow([x, y + 0.3, z], 1.9)
}

const dining =
  (grand: boolean): Scene =>
  ({ dice, own, light }) => {
    const cloth = own.pick(CLOTHS)
    const seats = own.pick(ACCENTS)
    // Each window is followed by two strips of curtain centred on its edges, so that half of each
    // strip lies over the glass. They also reach past it above and below: in the grand room the
    // glass runs from 0.4 to 4 m and the curtain from 0.2 to 4.2.
    const curtains = [-4, -2, 0, 2, 4].flatMap((x) => [
      { x, y: 0.4, w: 1.2, h: grand ? 3.6 : 2, colour: light.sky[light.lampsOn ? 0 : 1] },
      { x: x - 0.6, y: 0.2, w: 0.34, h: grand ? 4 : 2.3, colour: seats },
      { x: x + 0.6, y: 0.2, w: 0.34, h: grand ? 4 : 2.3, colour: seats },
    ])
    const stage = createRoom(light, dice, {
      width: grand ? 12 : 9,
      depth: grand ? 13 : 9,
      height: grand ? 5.4 : 3.2,
      wall: own.pick(['#efe3cb', '#e4dccf', '#d9c7b0']),
      floor: grand ? '#8f5f4a' : own.pick(['#b98b5b', '#8f7a66']),
      back: curtains,
    })
    const xs = grand ? [-3.9, 0, 3.9] : [-2.4, 1.6]
    for (const z of grand ? [3, 6.8, 10.4] : [2.6, 6]) {
      for (const x of xs) {
        guestTable(stage, x, z, cloth, grand ? '#e6cf9a' : seats)
        if (!grand) pendant(stage, x, z, 2)
      }
      if (grand) chandelier(stage, 0, z, 4)
    }
    if (!grand) for (const x of [-4, 4]) pot(stage, own, x, 8.2)
    return stage.draw()
  }

export const ballroom = dining(true)
export const restaurant = dining(false)

export const conference: Scene = ({ dice, own, light }) => {
  const accent = own.pick(['#2f5a7a', '#3f7d86', '#5a4a7d', '#7a3d4a'])
  // Each screen is a dark patch with a smaller one over it, which leaves a rim of 0.06 m all
  // round. The middle screen has x 0, which counts as false, so it alone gets a picked colour.
  const screens = [-3.4, 0, 3.4].flatMap((x) => [
    { x, y: 1.6, w: 2.9, h: 1.8, colour: '#23282c' },
    {
      x,
      y: 1.66,
      w: 2.78,
      h: 1.68,
      colour: x ? '#dfe7ea' : own.pick(['#e8b04a', '#5fa8bf', '#6fa37a']),
    },
  ])
  const look = { width: 12, depth: 14, height: 4.4, wall: '#dcdfe0', floor: accent, back: screens }
  const stage = createRoom(light, dice, look)
  stage.box({ x: 0, z: 12.8 }, [9, 0.4, 1.8], '#6b4a35')
  stage.box({ x: 2.6, z: 12.3, y: 0.4 }, [0.6, 1.1, 0.4], '#a9774a')
  for (let z = 2; z < 11; z += 1.9) {
    for (const side of [-1, 1]) {
      table(stage, side * 2.7, z + 0.6, [4, 0.74, 0.5], '#e9dfcc')
      // The floor has the accent colour itself, so the chairs take a darker shade of it to stand
      // out.
      for (let x = 1; x < 4.6; x += 0.8) chair(stage, side * x, z, shade(accent, 0.8))
    }
  }
  for (const z of [3, 6, 9]) for (const x of [-3, 3]) stage.glow([x, 4.2, z], 0.9, 0.8)
  return stage.draw()
}

/**
 * Sets up the outdoor stage and its mown grass for the caller to fill. The faint white stripes are
 * 2 m wide and 4 m apart from middle to middle, and must be laid after the green or it would cover
 * them.
 */
function lawn({ dice, own, light }: View, high = 3) {
  const stage = createStage(
    light,
    [dice.between(-6, 6), high, -14],
    [0, 1.2, 2],
    dice.between(820, 960),
  )
  stage.rug(0, FAR / 2 - 200, FAR, FAR, own.pick(['#7fa656', '#8bae5e', '#75994f']))
  for (let x = -24; x < 24; x += 4) stage.rug(x, 4, 2, 40, '#ffffff', 0.06)
  return stage
}

/** Chairs on both sides of an aisle that leads to an arch of flowers. */
const wedding: Scene = (view) => {
  const { dice, own, light } = view
  const stage = lawn(view)
  const flower = own.pick(['#e58fa2', '#f4efe4', '#c79ad6', '#f0b35c'])
  stage.rug(0, 0, 1.6, 16, '#f7f2e6')
  stage.lampLit(() => {
    for (let z = -5; z < 4; z += 1.2) {
      for (let x = 1.4; x < 5; x += 0.7)
        for (const side of [-1, 1]) chair(stage, side * x, z, '#fbf8f1')
    }
    // Fifteen balls follow a half circle, both feet included: i 0 is at x 1.5 and 0.6 m up, i 7 at
    // the top at 2.8 m, and i 14 at x -1.5. Every third one, starting with the first, is a leaf
    // green.
    for (let i = 0; i <= 14; i++) {
      const angle = (i / 14) * Math.PI
      const at: Vec = [1.5 * Math.cos(angle), 0.6 + 2.2 * Math.sin(angle), 6.5]
      stage.ball(at, 0.28, i % 3 ? flower : '#5f9144')
    }
  })
  bulbs(stage, [-9, 5], [0, 8], 4)
  bulbs(stage, [0, 8], [9, 5], 4)
  for (const x of [-11, -8.5, 9, 12]) tree(stage, dice, x, dice.between(3, 8), dice.between(6, 10))
  treeLine(stage, dice, 17, 50)
  return sky(light, stage.horizon, dice) + stage.draw()
}

const gardenParty: Scene = (view) => {
  const { dice, own, light } = view
  const stage = lawn(view, 3.6)
  const [cloth, shadeColour] = [
    own.pick(CLOTHS),
    own.pick(['#f4efe4', '#e8795a', '#3f8f86', '#f2c14e']),
  ]
  stage.lampLit(() => {
    for (const z of [-3, 2, 7]) {
      for (const x of [-6, 0, 6]) {
        // The remainder keeps the sign of z, so the rows at -3, 2 and 7 shift by -1, 0 and 1 m and
        // the tables do not line up from front to back.
        guestTable(stage, x + (z % 2), z, cloth, '#fbf8f1')
        if (dice.chance(0.6)) parasol(stage, x + (z % 2), z + 0.2, shadeColour)
      }
    }
  })
  for (const z of [0, 5]) bulbs(stage, [-10, z], [10, z], 4.2)
  for (const x of [-13, -10, 11, 14]) tree(stage, dice, x, dice.between(2, 9), dice.between(6, 10))
  treeLine(stage, dice, 17, 50)
  return sky(light, stage.horizon, dice) + stage.draw()
}

/**
 * The two garden scenes ask own the same question and answer it the opposite way round. Given the
 * same answer, one shows the wedding and the other the party, so a change to the odds or the order
 * here must be made in both.
 */
export const garden: Scene = (view) => (view.own.chance(0.5) ? wedding(view) : gardenParty(view))
export const gardenAgain: Scene = (view) =>
  view.own.chance(0.5) ? gardenParty(view) : wedding(view)

export const marquee: Scene = (view) => {
  const { dice, light } = view
  const stage = lawn(view)
  const canvas = '#fbf8f1'
  // The tent is two square-cornered roofs side by side. Here w is the width of one roof, but d is
  // half the depth, so the whole covers 13 by 10 m around z 3.
  const [w, d, eaves, top] = [6.5, 5, 3, 5.6]
  const peak = (x: number): Vec => [x, top, 3]
  stage.lampLit(() => {
    for (const x of [-w / 2, w / 2]) {
      const corners = level(x, 3, w, d * 2, eaves)
      // Each edge of the eaves makes a triangle with the peak, and the remainder by 4 joins the
      // last corner to the first.
      const sides = corners.map((corner, i) => ({
        points: [corner, corners[(i + 1) % 4] ?? corner, peak(x)],
        colour: canvas,
      }))
      // The roof is sorted by its front edge at z -2, not by its middle at z 3, so that it counts
      // as nearer than the tables under it. The second point tells solid which way is out, and
      // must stay inside the roof, between 3 and 5.6 m up.
      stage.stand([x, 4, 3 - d], stage.solid(sides, [x, eaves + 0.3, 3]))
    }
    for (const x of [-w, 0, w])
      for (const z of [3 - d, 3 + d]) stage.box({ x, z }, [0.14, eaves, 0.14], '#d8cfbc')
    stage.pane(upright([-w, 3 + d], [w, 3 + d], 0, eaves), canvas, 0.8)
    stage.rug(0, 3, w * 2, d * 2, '#c39a68')
    for (const x of [-4, 0, 4])
      for (const z of [1, 5]) guestTable(stage, x, z, '#ffffff', '#e6cf9a')
  })
  for (const x of [-4, 0, 4]) stage.glow([x, 2.9, 3], 1.6, stage.lampsOn ? 1 : 0.3)
  treeLine(stage, dice, 17, 50)
  return sky(light, stage.horizon, dice) + stage.draw()
}

export const rooftop: Scene = ({ dice, own, light }) => {
  const eye = [dice.between(-4, 4), 2.4, -9] as const
  // The city goes down behind the deck, so it is a picture of its own, drawn first.
  const city = createStage(light, eye, [0, 1.2, 4], 860)
  // Eye, target and zoom must match the city's, or the two pictures would no longer share a
  // horizon.
  const stage = createStage(light, eye, [0, 1.2, 4], 860)
  stage.rug(0, 0, 18, 18, own.pick(['#b98b5b', '#b9b4a8', '#a7764b']))
  for (let x = -9; x < 9; x += 0.6) stage.rug(x, 0, 0.04, 18, '#7d6248')
  const accent = own.pick(ACCENTS)
  stage.lampLit(() => {
    for (const x of [-5, 1.5]) {
      sofa(stage, x, 5, accent)
      stage.round({ x, z: 3.6 }, [0.4, 0.4, 0.48], '#e9e5dc')
    }
    for (const x of [-3, 3]) guestTable(stage, x, 0, '#fbf8f1', accent)
    for (const x of [-8, -1.8, 5, 8]) pot(stage, dice, x, 7.6)
  })
  stage.pane(upright([-9, 9], [9, 9], 0, 1.1), '#d5e6ec', 0.35)
  stage.box({ x: 0, z: 9, y: 1.1 }, [18, 0.07, 0.1], '#3f474c')
  for (const z of [1, 5]) bulbs(stage, [-9, z], [9, z], 3.8)
  skyline(city, dice, 55, 24)
  skyline(city, dice, 100, 24)
  // One stage paints all that stands after all that is laid, so buildings on the deck's own stage
  // could cover its floor. Joined in this order, the deck goes over the city.
  return sky(light, stage.horizon, dice) + city.draw() + stage.draw()
}

function railwayCoach(stage: Stage, colour: string) {
  stage.rug(0, 2, 60, 3.4, '#a39a8c')
  for (let x = -24; x < 24; x += 0.9) stage.rug(x, 2, 0.3, 2.6, '#6b5138')
  for (const z of [1.2, 2.8]) stage.rug(0, z, 60, 0.1, '#5d6468')
  for (const x of [-5.5, -4.3, 4.3, 5.5]) stage.box({ x, z: 1.1 }, [0.8, 0.8, 0.2], '#2f3437')
  // The callback runs once for each wall with that wall's length. A long side of 14 m gets
  // floor(14 / 1.5), or nine windows, from x -6 to 6; an end of 2.8 m gets one, in its middle.
  stage.box({ x: 0, z: 2, y: 0.7 }, [14, 2.6, 2.8], colour, (wall) => [
    { x: 0, y: 0.9, w: wall, h: 0.16, colour: '#f0dfae' },
    ...Array.from({ length: Math.floor(wall / 1.5) }, (_, i) => ({
      x: (i - (Math.floor(wall / 1.5) - 1) / 2) * 1.5,
      y: 1.25,
      w: 0.95,
      h: 0.85,
      colour: stage.lampsOn ? '#ffd98a' : '#8fb2c4',
      lit: stage.lampsOn,
    })),
  ])
  stage.box({ x: 0, z: 2, y: 3.3 }, [14.3, 0.28, 3.1], '#d8d2c4')
}

function glasshouse(stage: Stage) {
  for (const x of [-3, 0, 3]) guestTable(stage, x, 3, '#fbf8f1', '#7a5136')
  for (let x = -6; x <= 6; x += 2) {
    for (const z of [0, 6]) stage.box({ x, z }, [0.1, 3, 0.1], '#3f5a50')
    // A pane is painted whichever way it faces, unlike the side of a solid, so every gable shows
    // through the ones before it.
    stage.pane(
      [
        [x, 3, 0],
        [x, 5, 3],
        [x, 3, 6],
      ],
      '#d5ecef',
      0.16,
    )
  }
  stage.pane(upright([-6, 0], [6, 0], 0, 3), '#d5ecef', 0.22)
  stage.pane(
    [
      [-6, 3, 0],
      [6, 3, 0],
      [6, 5, 3],
      [-6, 5, 3],
    ],
    '#d5ecef',
    0.42,
  )
  for (const x of [-3, 0, 3]) stage.glow([x, 2.6, 3], 1, stage.lampsOn ? 1 : 0.2)
}

export const unusual: Scene = (view) => {
  const { dice, own, title, light } = view
  const stage = lawn(view)
  stage.lampLit(() => {
    // The first word that matches wins, and a title with neither word gets the house.
    if (/coach/i.test(title)) railwayCoach(stage, own.pick(['#8a2f2f', '#2f5a4a', '#2f4f7a']))
    else if (/glasshouse/i.test(title)) glasshouse(stage)
    else
      house(stage, 0, 3, { size: [8.5, 3, 6], roofHeight: 2.8, wall: '#a5402f', roof: '#6b7378' })
  })
  bulbs(stage, [-8, -2], [8, -2], 3.6)
  for (const x of [-12, -9.5, 10, 13]) tree(stage, dice, x, dice.between(1, 7), dice.between(6, 10))
  treeLine(stage, dice, 15, 50)
  return sky(light, stage.horizon, dice) + stage.draw()
}
