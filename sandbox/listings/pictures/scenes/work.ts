/*
 * Draws rooms to work in: offices, meeting rooms, studios and a lounge. The offices, the table
 * rooms and the lounge get their room from office, which picks wall and floor and puts a window
 * onto the town in the back wall; the studios describe rooms of their own. Flat things such as
 * screens, foam and mirrors are patches given with the room, so they must be ready before it is
 * created. Furniture is added afterwards, and each scene ends by returning what the stage draws.
 */
import { shade } from '../colour'
import { chair, desk, floorLamp, pendant, sofa, table } from '../furniture'
import { createRoom, type RoomLook } from '../room'
import { pot } from '../scenery'
import type { Patch } from '../stage'
import type { Scene, View } from './scene'

const WALLS = ['#e8e4da', '#dfe7e5', '#e9ddcb', '#d5dcd3', '#e6e1ea'] as const
const FLOORS = ['#b98b5b', '#a9adab', '#c9a877', '#8f7a66'] as const

/** A window at the far end, with the town outside. */
export function townWindow(
  { dice, light }: View,
  x: number,
  width: number,
  y = 0.9,
  height = 1.6,
): Patch[] {
  const [top, bottom] = light.sky
  // Houses stand 0.5 m apart and are 0.42 m wide, which leaves a narrow gap. A window 4.2 m wide
  // around x 0 gets round(8.4), or eight, with middles from -1.85 to 1.65.
  const houses = Array.from({ length: Math.round(width * 2) }, (_, i): Patch => {
    // With dice.next between 0 and 1, a house takes 0.2 to 0.7 of the window's height, so sky is
    // left above it. The lowest in a window of 1.6 m is 0.32 m, and its lit pane ends at 0.192 +
    // 0.12, or 0.312 m, just under the roof.
    const h = height * (0.2 + dice.next() * 0.5)
    return {
      x: x - width / 2 + 0.25 + i * 0.5,
      y,
      w: 0.42,
      h,
      colour: light.lampsOn ? '#39406b' : '#a5b4be',
    }
  })
  // By day the test stops at lampsOn, so the dice are not asked and no pane is lit.
  const lit = houses.filter(() => light.lampsOn && dice.chance(0.7))
  return [
    { x, y: y - 0.06, w: width + 0.12, h: height + 0.12, colour: '#f7f5ef' },
    { x, y, w: width, h: height, colour: light.lampsOn ? top : bottom },
    ...houses,
    ...lit.map((house) => ({ ...house, y: y + house.h * 0.6, w: 0.1, h: 0.12, colour: '#ffd98a' })),
    { x, y, w: 0.06, h: height, colour: '#f7f5ef' },
  ]
}

/**
 * The caller's patches come after the window in the list, so a screen is painted over the town and
 * not behind it.
 */
const office = (
  view: View,
  size: Pick<RoomLook, 'width' | 'depth'>,
  back: readonly Patch[] = [],
) => {
  const { dice, own, light } = view
  return createRoom(light, dice, {
    ...size,
    wall: own.pick(WALLS),
    floor: own.pick(FLOORS),
    back: [...townWindow(view, 0, size.width * 0.7), ...back],
    sideWindows: 2,
  })
}

export const deskRows: Scene = (view) => {
  const { dice, own } = view
  const stage = office(view, { width: 8.4, depth: 9 })
  const top = own.pick(['#c99b66', '#f0ede6', '#a9774a'])
  for (const z of [2, 4.4, 6.8]) {
    for (const x of [-2.6, 0, 2.6]) desk(stage, dice, x, z, top)
    // The lamps hang between the columns of desks. Their colour is picked inside the loop, so it
    // can differ from lamp to lamp, while the desks share the one top picked above.
    for (const x of [-1.6, 1.6])
      pendant(stage, x, z, 2.2, own.pick(['#3d3a36', '#e0b44c', '#d86f45']))
  }
  for (const x of [-3.8, 3.8]) pot(stage, dice, x, 8.4)
  return stage.draw()
}

export const ownDesk: Scene = (view) => {
  const { dice, own } = view
  const stage = office(view, { width: 4.6, depth: 5 })
  desk(stage, dice, dice.between(-1, 1) * 0.6, 3.4, own.pick(['#c99b66', '#f0ede6']))
  // The box calls this once for each of its four walls, so own is asked sixteen times, four for
  // each wall. Any later pick from own would come after all of these.
  stage.box({ x: 1.7, z: 4.5 }, [0.8, 1.9, 0.35], '#a9774a', () =>
    [0.2, 0.65, 1.1, 1.5].map((y) => ({
      x: 0,
      y,
      w: 0.66,
      h: 0.28,
      colour: own.pick(['#d86f45', '#4c7a86', '#e0b44c']),
    })),
  )
  pot(stage, dice, -1.8, 4.3)
  pendant(stage, 0, 3, 2.2)
  return stage.draw()
}

export const privateOffice: Scene = (view) => {
  const { dice, own } = view
  const stage = office(view, { width: 6, depth: 6.4 })
  for (const x of [-1.6, 1.6]) for (const z of [3, 5]) desk(stage, dice, x, z)
  sofa(stage, 0, 1.4, own.pick(['#4c7a86', '#8a5a44', '#57705a']))
  pot(stage, dice, 2.6, 5.8)
  pendant(stage, 0, 4)
  return stage.draw()
}

/** One long table; the longer the room, the more people. */
const tableRoom =
  (seats: number): Scene =>
  (view) => {
    const { dice, own } = view
    // Seats are counted for one side, so 4 means eight chairs. That gives a table of 3 m in a room
    // 6 m deep, with its near end at z 1.6 and its far end at 4.6.
    const length = seats * 0.75
    const screen = [
      { x: 0, y: 1, w: 2, h: 1.15, colour: '#23282c' },
      { x: 0, y: 1.06, w: 1.88, h: 1.03, colour: own.pick(['#5fa8bf', '#e8b04a', '#6fa37a']) },
    ]
    const stage = office(view, { width: 5.6, depth: length + 3 }, screen)
    const middle = 1.6 + length / 2
    const colour = own.pick(['#38424a', '#8a5a44', '#4c7a86'])
    stage.box(
      { x: 0, z: middle, y: 0.7 },
      [1.4, 0.07, length],
      own.pick(['#8b5e3c', '#d9c3a0', '#50443b']),
    )
    for (const side of [-0.4, 0.4])
      stage.box({ x: 0, z: middle + side * length }, [0.7, 0.7, 0.1], '#4a4743')
    for (let i = 0; i < seats; i++) {
      // Spreads the chairs evenly from 0.3 m inside one end of the table to 0.2 m inside the
      // other: four seats fall between z 1.9 and 4.4. It divides by seats - 1, so there must be at
      // least two.
      const z = 1.9 + i * ((length - 0.5) / (seats - 1))
      // The two sides get opposite quarter turns, so that the chairs mirror each other across the
      // table.
      for (const side of [-1, 1]) chair(stage, side * 1.05, z, colour, (side * Math.PI) / -2)
      if (dice.chance(0.4)) stage.box({ x: 0.4, z, y: 0.77 }, [0.22, 0.02, 0.3], '#f7f5ef')
    }
    for (let z = 2; z < length + 1; z += 1.6) pendant(stage, 0, z, 2.1)
    pot(stage, dice, 2.3, length + 2.4)
    return stage.draw()
  }

export const meetingRoom = tableRoom(4)
export const boardroom = tableRoom(7)

const photoStudio: Scene = ({ dice, own, light }) => {
  const paper = own.pick(['#e7d3c3', '#b9d3d6', '#f1c987', '#d8cfe6', '#e9e7e2'])
  const back = [{ x: 0, y: 0, w: 3.6, h: 3, colour: paper }]
  const stage = createRoom(light, dice, {
    width: 7,
    depth: 6.4,
    height: 3.6,
    wall: '#6a7074',
    floor: '#8b8f90',
    back,
  })
  // The paper seems to run down the wall and on across the floor: this piece is as wide as the
  // patch behind it and reaches from z 2.8 to the back wall at 6.4. The slightly darker shade
  // marks the bend.
  stage.rug(0, 4.6, 3.6, 3.6, shade(paper, 0.96))
  stage.round({ x: 0, z: 4.8 }, [0.2, 0.62, 0.22], '#8a5a3b')
  for (const side of [-1, 1]) {
    stage.box({ x: side * 2.3, z: 3.6 }, [0.05, 2, 0.05], '#2c3033')
    stage.box({ x: side * 2.2, z: 3.7, y: 1.8, turn: side * -0.7 }, [0.95, 0.75, 0.3], '#fffbe9')
    stage.glow([side * 2.1, 2.2, 3.6], 1.3, 0.9)
  }
  stage.box({ x: 0.4, z: 1.6 }, [0.06, 1.2, 0.06], '#2c3033')
  stage.box({ x: 0.4, z: 1.6, y: 1.2 }, [0.26, 0.18, 0.16], '#1f2326')
  return stage.draw()
}

const soundStudio: Scene = ({ dice, own, light }) => {
  const foam = own.pick(['#37647a', '#7a3d4a', '#4d5b3c', '#5a4a7d'])
  // Seven columns and three rows, counted from the bottom left. Adding the row to i gives each
  // column one tone: i 0, 7 and 14 become 0, 8 and 16, all even.
  const panels = Array.from({ length: 21 }, (_, i) => ({
    x: ((i % 7) - 3) * 0.66,
    y: 0.7 + Math.floor(i / 7) * 0.66,
    w: 0.58,
    h: 0.58,
    colour: (i + Math.floor(i / 7)) % 2 ? foam : shade(foam, 1.22),
  }))
  const stage = createRoom(light, dice, {
    width: 5,
    depth: 4.6,
    wall: '#3f4548',
    floor: '#8f6a48',
    back: panels,
  })
  table(stage, 0, 3, [2.4, 0.76, 0.9], '#b98555')
  for (const x of [-0.7, 0.7]) {
    chair(stage, x, 3.9, '#2f353a', Math.PI)
    stage.box({ x, z: 3.1, y: 0.76 }, [0.03, 0.36, 0.03], '#202427')
    stage.ball([x, 1.18, 3.08], 0.09, '#c9ced1')
  }
  stage.box({ x: 0, z: 2.9, y: 0.76 }, [0.6, 0.07, 0.34], '#22272b', () => [
    { x: 0, y: 0.02, w: 0.4, h: 0.03, colour: '#66d39a', lit: true },
  ])
  floorLamp(stage, -2, 4.1)
  pendant(stage, 0, 3, 2.2, '#d9a92f')
  return stage.draw()
}

const danceStudio: Scene = (view) => {
  const { dice, own, light } = view
  // One mirror with three thin seams, which divide its 7.4 m into four panels of 1.85 m.
  const back = [
    { x: 0, y: 0.2, w: 7.4, h: 2.3, colour: '#bcd0d6' },
    ...[-1.85, 0, 1.85].map((x) => ({ x, y: 0.2, w: 0.04, h: 2.3, colour: '#93a9b1' })),
  ]
  const stage = createRoom(light, dice, {
    width: 8.4,
    depth: 9,
    height: 3.4,
    wall: own.pick(WALLS),
    floor: '#d3a067',
    back,
    sideWindows: 4,
  })
  stage.box({ x: 0, z: 8.7, y: 1 }, [7.4, 0.05, 0.05], '#8a5a3b')
  // The height of its middle equals its radius, so the ball rests on the floor.
  stage.ball([-2.4, 0.32, 6], 0.32, own.pick(['#e2673f', '#4c9f8a']))
  for (const x of [-1, 0.4, 1.8])
    stage.box({ x, z: 4.6 }, [0.7, 0.03, 1.8], own.pick(['#7c6fb0', '#4c9f8a', '#d98aa0']))
  for (const z of [3, 6]) stage.glow([0, 3.3, z], 1, 0.8)
  return stage.draw()
}

/** Whatever the studio's name says is made there. */
export const studio: Scene = (view) => {
  // Photo is tested before dance, so it wins when a title has both; a title with neither gets the
  // sound studio.
  if (/photo/i.test(view.title)) return photoStudio(view)
  return /dance/i.test(view.title) ? danceStudio(view) : soundStudio(view)
}

export const lounge: Scene = (view) => {
  const { dice, own } = view
  const stage = office(view, { width: 6.4, depth: 6 })
  stage.rug(0, 3.4, 3.4, 2.2, own.pick(['#d9b38a', '#8fb0a8', '#c98a72']))
  sofa(stage, 0, 4.6, own.pick(['#4c7a86', '#b5654a', '#57705a']))
  stage.round({ x: 0, z: 3.3 }, [0.36, 0.4, 0.45], '#8b5e3c')
  stage.box({ x: -2.5, z: 4.8 }, [0.9, 0.95, 1.6], '#a9774a')
  // The cabinet is 0.95 m high, and the same number as y sets these on its top.
  for (const z of [4.4, 5]) stage.round({ x: -2.5, z, y: 0.95 }, [0.09, 0.22, 0.11], '#e9e5dc')
  floorLamp(stage, 1.7, 4.8)
  pot(stage, dice, 2.7, 5.3)
  return stage.draw()
}
