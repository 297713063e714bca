import type { Dice } from '../../dice'
import { shade } from '../colour'
import { chair, parasol } from '../furniture'
import { createRoom } from '../room'
import { fence, floodlight, pot, sky, skyline, tree, treeLine } from '../scenery'
import { createStage, type Stage } from '../stage'
import { upright } from '../vector'
import type { Scene, View } from './scene'

const LINE = '#f6f8f4'
/** Wide enough to reach the horizon. */
const FAR = 6000

function border(stage: Stage, width: number, depth: number, line: number, x = 0, z = 0) {
  for (const side of [-1, 1]) {
    stage.rug(x, z + (side * depth) / 2, width, line, LINE)
    stage.rug(x + (side * width) / 2, z, line, depth, LINE)
  }
}

function goal(stage: Stage, x: number, facing: 1 | -1) {
  const back = x - facing * 1.2
  for (const z of [-1.8, 1.8]) stage.box({ x, z }, [0.12, 2, 0.12], '#ffffff')
  stage.box({ x, z: 0, y: 2 }, [0.12, 0.12, 3.7], '#ffffff')
  stage.pane(
    [
      [x, 2, -1.8],
      [x, 2, 1.8],
      [back, 0, 1.8],
      [back, 0, -1.8],
    ],
    '#ffffff',
    0.35,
  )
}

/** Outside, with the city behind. */
function openAir(
  { dice, light }: View,
  { high, away }: { high: number; away: number },
  grass = '#93a86b',
) {
  const fromAbove = dice.chance(0.3)
  const stage = createStage(
    light,
    [(dice.next() - 0.5) * away * 1.5, fromAbove ? away : high, fromAbove ? -away : -away * 0.95],
    [(dice.next() - 0.5) * 4, 0, fromAbove ? 0 : away * 0.1],
    dice.between(740, 900),
  )
  stage.rug(0, FAR / 2 - 200, FAR, FAR, grass)
  return stage
}

const finish = (stage: Stage, { dice, light }: View) => {
  skyline(stage, dice)
  return sky(light, stage.horizon, dice) + stage.draw()
}

function footballField(stage: Stage, own: Dice) {
  const turf = own.pick(['#57a34a', '#4f9f58', '#6aab45', '#3f9a5f'])
  stage.rug(0, 0, 40, 26, own.pick(['#3f7f42', '#a9654a', '#7b8f62']))
  for (let i = 0; i < 9; i++) stage.rug(-16 + i * 4, 0, 4, 22, i % 2 ? turf : shade(turf, 0.9))
  border(stage, 35, 21, 0.14)
  stage.rug(0, 0, 0.14, 21, LINE)
  stage.ring(0, 0, 3, 0.14, LINE)
  for (const end of [-1, 1] as const) {
    border(stage, 5, 11, 0.14, end * 15)
    goal(stage, end * 17.5, end === 1 ? -1 : 1)
  }
}

export const pitch: Scene = (view) => {
  const { dice, own } = view
  const stage = openAir(view, { high: dice.between(4, 9), away: 23 })
  stage.lampLit(() => footballField(stage, own))
  for (const x of [-19, 19]) for (const z of [-13, 13]) floodlight(stage, x, z)
  fence(stage, 20, 13.2, 3.5)
  treeLine(stage, dice, 18, 60)
  return finish(stage, view)
}

const COURTS = ['#2f6fa8', '#3c8c78', '#b5573c', '#5a5fa8', '#2d7d9a']

function net(stage: Stage, depth: number, height = 1) {
  stage.pane(upright([0, -depth / 2], [0, depth / 2], 0.05, height), '#20262b', 0.35)
  stage.box({ x: 0, z: 0, y: height }, [0.05, 0.07, depth], '#ffffff')
  for (const z of [-depth / 2, depth / 2])
    stage.box({ x: 0, z }, [0.09, height + 0.1, 0.09], '#3b4348')
}

function hoop(stage: Stage, x: number, facing: 1 | -1, board: boolean) {
  stage.box({ x: x - facing * 0.9, z: 0 }, [0.16, 3.2, 0.16], '#3b4348')
  stage.box({ x: x - facing * 0.5, z: 0, y: 3 }, [0.9, 0.08, 0.08], '#3b4348')
  if (board) stage.box({ x, z: 0, y: 2.8 }, [0.05, 1.05, 1.8], '#f4f6f7')
  stage.round({ x: x + facing * 0.35, z: 0, y: 2.7 }, [0.16, 0.35, 0.23], '#e8682f')
}

function ballCourt(stage: Stage, withBoard: boolean) {
  stage.rug(0, 0, 0.09, 10.9, LINE)
  stage.ring(0, 0, 1.8, 0.09, LINE)
  for (const end of [-1, 1] as const) {
    border(stage, 5.8, 4.9, 0.09, end * 9)
    stage.ring(end * 6.1, 0, 1.8, 0.09, LINE)
    hoop(stage, end * 10.7, end === 1 ? -1 : 1, withBoard)
  }
}

function tennisCourt(stage: Stage) {
  for (const side of [-1, 1]) {
    stage.rug(0, side * 4.1, 23.8, 0.07, LINE)
    stage.rug(side * 6.4, 0, 0.07, 8.2, LINE)
  }
  stage.rug(0, 0, 12.8, 0.07, LINE)
  net(stage, 12)
}

const outdoorCourt: Scene = (view) => {
  const { dice, own, title } = view
  const stage = openAir(view, { high: dice.between(3, 6), away: 15 })
  stage.lampLit(() => {
    stage.rug(0, 0, 30, 17, own.pick(['#3f7a55', '#8a4a38', '#47617a']))
    stage.rug(0, 0, 24, 11, own.pick(COURTS))
    border(stage, 23.8, 10.9, 0.09)
    if (/basketball|netball/i.test(title)) ballCourt(stage, /basket/i.test(title))
    else tennisCourt(stage)
  })
  for (const x of [-15, 15]) for (const z of [-8.5, 8.5]) floodlight(stage, x, z, 7)
  fence(stage, 15, 8.8, 3.6)
  treeLine(stage, dice, 13, 45)
  return finish(stage, view)
}

const padelCourt: Scene = (view) => {
  const { dice, own } = view
  const stage = openAir(view, { high: dice.between(4, 7), away: 15 })
  stage.lampLit(() => {
    stage.rug(0, 0, 24, 14, '#6d7c80')
    stage.rug(0, 0, 20, 10, own.pick(['#2c6fb0', '#2f8f6b', '#7a4fa3']))
    for (const side of [-1, 1]) stage.rug(side * 7, 0, 0.08, 10, LINE)
    stage.rug(0, 0, 14, 0.08, LINE)
    net(stage, 10, 0.9)
    for (const end of [-10, 10]) {
      stage.pane(upright([end, -5], [end, 5], 0, 3), '#bfe3ee', 0.32)
      for (const z of [-5, -2.5, 0, 2.5, 5]) stage.box({ x: end, z }, [0.08, 3.6, 0.08], '#2b3338')
      for (const z of [-5, 5]) stage.pane(upright([end, z], [end * 0.6, z], 0, 3), '#bfe3ee', 0.28)
    }
  })
  for (const x of [-6, 6]) for (const z of [-5.4, 5.4]) floodlight(stage, x, z, 6)
  treeLine(stage, dice, 13, 45)
  return finish(stage, view)
}

const badmintonHall: Scene = ({ dice, own, light }) => {
  const look = {
    width: 17,
    depth: 19,
    height: 6.5,
    wall: own.pick(['#d7dfe0', '#cfd8c6', '#d9cfbd']),
    floor: '#c28f56',
  }
  const stage = createRoom(light, dice, { ...look, sideWindows: 4 })
  for (const x of [-4.2, 4.2]) {
    stage.rug(x, 8, 6.1, 13.4, own.pick(['#2f8a62', '#2b74a8']))
    border(stage, 5.9, 13.2, 0.06, x, 8)
    stage.rug(x, 8, 0.05, 13.2, LINE)
    for (const z of [6, 10]) stage.rug(x, z, 5.9, 0.05, LINE)
    stage.pane(upright([x + 3, 8], [x - 3, 8], 0.8, 1.55), '#f1f3f0', 0.45)
    for (const side of [-3, 3]) stage.box({ x: x + side, z: 8 }, [0.06, 1.55, 0.06], '#39444a')
  }
  for (const z of [3, 8, 13]) for (const x of [-4.2, 4.2]) stage.glow([x, 6.3, z], 1.1, 0.9)
  return stage.draw()
}

const squashCourt: Scene = ({ dice, light }) => {
  const red = '#c8402f'
  const stage = createRoom(light, dice, {
    width: 6.4,
    depth: 9.7,
    height: 5.6,
    wall: '#eef0ec',
    floor: dice.pick(['#d3a46a', '#c9945a']),
    back: [
      { x: 0, y: 0, w: 6.4, h: 0.48, colour: '#b9bfbd' },
      { x: 0, y: 0.46, w: 6.4, h: 0.06, colour: red },
      { x: 0, y: 1.78, w: 6.4, h: 0.06, colour: red },
      { x: 0, y: 4.5, w: 6.4, h: 0.06, colour: red },
    ],
  })
  stage.rug(0, 4.2, 6.4, 0.06, red)
  stage.rug(0, 1.1, 0.06, 6.2, red)
  stage.glow([0, 5.4, 5], 1.4)
  stage.ball([dice.between(-2, 2), 0.05, dice.between(3, 7)], 0.05, '#22282c')
  return stage.draw()
}

/** Whatever the court's name says is played there. */
export const court: Scene = (view) => {
  if (/badminton/i.test(view.title)) return badmintonHall(view)
  if (/squash/i.test(view.title)) return squashCourt(view)
  return /padel/i.test(view.title) ? padelCourt(view) : outdoorCourt(view)
}

export const pool: Scene = (view) => {
  const { dice, own } = view
  const stage = openAir(view, { high: dice.between(4, 6), away: 15 }, '#84a663')
  stage.rug(0, 0, 31, 18, own.pick(['#e0d3bd', '#d6d2c8', '#d9b99a']))
  stage.rug(0, 0, 25.6, 12.6, '#f3f6f4')
  stage.rug(0, 0, 25, 12, own.pick(['#3fb4d0', '#37a5cf', '#4cc0c4']))
  for (let lane = -2; lane <= 2; lane++) {
    stage.rug(0, lane * 2.4, 22, 0.22, '#2c86ab', 0.7)
    if (lane < 2) stage.rug(0, lane * 2.4 + 1.2, 25, 0.09, '#f2f4ef', 0.9)
  }
  for (let i = 0; i < 46; i++) {
    stage.rug(
      dice.between(-12, 11) + dice.next(),
      dice.between(-6, 5) + dice.next(),
      0.9,
      0.05,
      '#ffffff',
      0.5,
    )
  }
  for (let x = -12; x <= 12; x += 4) {
    stage.box({ x, z: 7.6 }, [0.7, 0.32, 1.9], '#f7f4ec')
    stage.box({ x, z: 8.4, y: 0.3 }, [0.7, 0.5, 0.12], '#f7f4ec')
    if (dice.chance(0.6)) parasol(stage, x + 1.4, 7.8, dice.pick(['#e8795a', '#f2c14e', '#f4efe4']))
  }
  for (let x = -20; x <= 20; x += 5) tree(stage, dice, x, 12, dice.between(5, 8))
  return finish(stage, view)
}

function weights(stage: Stage, x: number, z: number) {
  stage.box({ x, z }, [2.2, 0.85, 0.5], '#2d3236')
  for (let i = 0; i < 8; i++) {
    const colour = ['#e2673f', '#3f4a50', '#c9ced1'][i % 3] ?? '#3f4a50'
    stage.round({ x: x - 0.95 + i * 0.27, z, y: 0.85 }, [0.1, 0.2, 0.1], colour)
  }
}

function rack(stage: Stage, x: number, z: number, plates: string) {
  for (const side of [-0.65, 0.65]) stage.box({ x: x + side, z }, [0.09, 2.2, 0.09], '#30363a')
  stage.box({ x, z, y: 2.15 }, [1.4, 0.09, 0.09], '#30363a')
  stage.box({ x, z: z - 0.1, y: 1.3 }, [2.3, 0.04, 0.04], '#c5cbce')
  for (const side of [-1, 1]) {
    stage.box({ x: x + side * 1, z: z - 0.1, y: 1.1 }, [0.1, 0.44, 0.44], plates)
    stage.box({ x: x + side * 1.1, z: z - 0.1, y: 1.16 }, [0.07, 0.32, 0.32], '#24292c')
  }
  stage.box({ x, z: z - 0.7, y: 0.4 }, [0.34, 0.1, 1.2], '#1f2427')
  stage.box({ x, z: z - 0.7 }, [0.1, 0.4, 0.9], '#50585d')
}

export const gym: Scene = ({ dice, own, light }) => {
  const accent = own.pick(['#e2673f', '#3f9f7a', '#d9a92f', '#3d7fb8'])
  const stage = createRoom(light, dice, {
    width: 11,
    depth: 11,
    height: 3.6,
    wall: own.pick(['#dfe3e2', '#4b555b', '#e5dcc9']),
    floor: '#565d61',
    back: [
      { x: 0, y: 0.4, w: 9.6, h: 2.1, colour: '#b7cbd2' },
      { x: -2, y: 0.4, w: 0.05, h: 2.1, colour: '#8fa5ad' },
      { x: 2, y: 0.4, w: 0.05, h: 2.1, colour: '#8fa5ad' },
      { x: 0, y: 2.8, w: 11, h: 0.25, colour: accent },
    ],
    sideWindows: 3,
  })
  for (const x of [-3.4, 0, 3.4]) weights(stage, x, 10.2)
  for (const x of [-3.2, 0.2, 3.6]) rack(stage, x, 6.8, accent)
  for (const x of [-4, 4]) {
    stage.box({ x, z: 2.6 }, [0.8, 0.22, 1.8], '#2b3135')
    stage.box({ x, z: 3.4, y: 0.2 }, [0.7, 1.2, 0.1], '#3a4247')
  }
  stage.ball([dice.between(-2, 2), 0.34, 3], 0.34, accent)
  for (const z of [3, 7]) for (const x of [-2.6, 2.6]) stage.glow([x, 3.4, z], 0.9, 0.8)
  return stage.draw()
}

export const changingRoom: Scene = ({ dice, own, light }) => {
  const colour = own.pick(['#4c8fa3', '#d28752', '#5f9a6b', '#7c7fb0'])
  const stage = createRoom(light, dice, {
    width: 5.4,
    depth: 6.5,
    wall: '#e4e8e5',
    floor: '#9aa6a8',
  })
  for (let i = 0; i < 9; i++) {
    stage.box(
      { x: -2.2 + i * 0.55, z: 6.2 },
      [0.52, 1.9, 0.5],
      i % 3 ? colour : shade(colour, 1.25),
      () => [
        { x: 0.15, y: 1, w: 0.05, h: 0.16, colour: '#f1f3f2' },
        { x: 0, y: 1.55, w: 0.26, h: 0.03, colour: shade(colour, 0.7) },
      ],
    )
  }
  for (const x of [-1.2, 1.2]) stage.box({ x, z: 4, y: 0.4 }, [0.4, 0.07, 2.4], '#c0905a')
  for (const x of [-1.2, 1.2])
    for (const z of [3, 5]) stage.box({ x, z }, [0.3, 0.4, 0.06], '#596064')
  stage.box({ x: 1.2, z: 4.4, y: 0.47 }, [0.32, 0.22, 0.5], '#e2673f')
  pot(stage, dice, -2.3, 5.2)
  stage.glow([0, 2.9, 4], 1)
  return stage.draw()
}

export const clubhouse: Scene = (view) => {
  const { dice } = view
  const stage = openAir(view, { high: 2.6, away: 13 })
  stage.rug(0, 0, 26, 14, '#cdb99a')
  const wall = dice.pick(['#f0e6d2', '#d9e4e0', '#e8c9a6'])
  stage.box({ x: 0, z: 5 }, [12, 3, 4], wall, (w) => [
    { x: 0, y: 0, w: 1.2, h: 2.2, colour: '#7a5136' },
    ...[-0.34, 0.34].map((at) => ({
      x: at * w,
      y: 1,
      w: 2,
      h: 1.1,
      colour: stage.lampsOn ? '#ffd98a' : '#7f9fb2',
      lit: stage.lampsOn,
    })),
  ])
  stage.box({ x: 0, z: 4.4, y: 3 }, [13.4, 0.25, 6], dice.pick(['#a5502f', '#4c6b5a', '#55636d']))
  for (const x of [-4.5, 4.5]) {
    parasol(stage, x, 0.4, dice.pick(['#e8795a', '#f2c14e', '#3f9f7a']))
    stage.round({ x, z: 0.4 }, [0.6, 0.72, 0.6], '#f4efe4')
    for (const side of [-1, 1]) chair(stage, x + side * 1.1, 0.4, '#f7f4ec', (side * Math.PI) / 2)
  }
  treeLine(stage, dice, 11, 45)
  return finish(stage, view)
}
