import { shade } from '../colour'
import { bed, floorLamp, table } from '../furniture'
import { createRoom } from '../room'
import { pot } from '../scenery'
import type { Stage } from '../stage'
import type { Scene } from './scene'

const WALLS = ['#f0e3d6', '#dfe8e3', '#efdcd9', '#e3dfec'] as const
const ACCENTS = ['#c8694a', '#3f7d86', '#b5577a', '#7c5f9c', '#2f3a40'] as const

function barberChair(stage: Stage, x: number, z: number, colour: string) {
  stage.round({ x, z }, [0.3, 0.06, 0.3], '#b9bfc4')
  stage.round({ x, z }, [0.07, 0.45, 0.07], '#9aa2a7')
  stage.box({ x, z, y: 0.45 }, [0.6, 0.16, 0.6], colour)
  stage.box({ x, z: z - 0.28, y: 0.6 }, [0.56, 0.72, 0.12], colour)
  for (const side of [-0.34, 0.34])
    stage.box({ x: x + side, z, y: 0.72 }, [0.08, 0.07, 0.5], '#b9bfc4')
}

/** Mirrors and chairs; with bulbs round the mirrors for makeup. */
const mirrors =
  (withBulbs: boolean): Scene =>
  ({ dice, own, light }) => {
    const accent = own.pick(ACCENTS)
    const places = [-1.8, 0, 1.8]
    const back = places.flatMap((x) => [
      { x, y: 0.95, w: 1.16, h: 1.5, colour: withBulbs ? '#fdf6e6' : '#a9774a' },
      { x, y: 1.02, w: 0.98, h: 1.36, colour: '#bcd3da' },
      { x: x - 0.2, y: 1.02, w: 0.1, h: 1.36, colour: '#d3e3e8' },
    ])
    const look = {
      width: 5.8,
      depth: 4.8,
      wall: own.pick(WALLS),
      floor: own.pick(['#c7c1b4', '#b98b5b']),
    }
    const stage = createRoom(light, dice, { ...look, back, sideWindows: 1 })
    for (const x of places) {
      stage.box({ x, z: 4.5, y: 0.74 }, [1.2, 0.08, 0.45], '#f7f5ef')
      for (let i = 0; i < 4; i++) {
        const colour = own.pick(['#e58fa2', '#3f4a50', '#e0b44c', '#8fc0b4'])
        stage.round({ x: x - 0.4 + i * 0.25, z: 4.5, y: 0.82 }, [0.04, 0.16, 0.035], colour)
      }
      barberChair(stage, x, 3.3, accent)
      if (withBulbs)
        for (const side of [-0.54, 0.54])
          for (const y of [1.2, 1.6, 2, 2.4]) stage.glow([x + side, y, 4.7], 0.16)
      else stage.glow([x, 2.75, 4.5], 0.6, 0.8)
    }
    pot(stage, own, -2.6, 4.3)
    return stage.draw()
  }

export const salon = mirrors(false)
export const makeup = mirrors(true)

export const treatment: Scene = ({ dice, own, light }) => {
  const towel = own.pick(['#e9c9a6', '#9fc0b4', '#d9a7a0', '#c2b3d6'])
  const back = [-1.6, 0, 1.6].map((x) => ({
    x,
    y: 0,
    w: 1.5,
    h: 3,
    colour: shade('#c99b66', x ? 1 : 1.08),
  }))
  const look = { width: 5, depth: 4.8, wall: own.pick(WALLS), floor: '#a7764b' }
  const stage = createRoom(light, dice, { ...look, back })
  bed(stage, 0, 3, towel, 1)
  for (const y of [0.46, 0.56, 0.66])
    stage.box({ x: 0, z: 2.5, y }, [0.5, 0.09, 0.32], y > 0.5 ? '#fbfaf7' : towel)
  stage.box({ x: 1.8, z: 3.8 }, [0.7, 0.7, 0.5], '#8b5e3c')
  for (const [x, height] of [
    [1.6, 0.18],
    [1.8, 0.26],
    [2, 0.14],
  ] as const) {
    stage.round({ x, z: 3.8, y: 0.7 }, [0.05, height, 0.05], '#fbf3df')
    stage.glow([x, 0.76 + height, 3.8], 0.3)
  }
  stage.round({ x: -1.7, z: 4 }, [0.3, 0.55, 0.36], '#d8cbb4')
  floorLamp(stage, -2.1, 4.3)
  pot(stage, own, 2.2, 4.5)
  return stage.draw()
}

/** A camera on its stand, before what it looks at. */
export const camera: Scene = ({ dice, own, light }) => {
  const paper = own.pick(['#e7d3c3', '#b9d3d6', '#f1c987', '#d8cfe6'])
  const look = { width: 5.4, depth: 4.8, height: 3.2, wall: '#767d80', floor: '#a9a59b' }
  const back = [{ x: 0, y: 0, w: 3.2, h: 2.8, colour: paper }]
  const stage = createRoom(light, dice, { ...look, back })
  stage.rug(0, 3.6, 3.2, 2.4, shade(paper, 0.95))
  table(stage, 0.2, 3.9, [1, 0.7, 0.6], '#c99b66')
  stage.round({ x: 0.1, z: 3.9, y: 0.7 }, [0.1, 0.34, 0.06], own.pick(['#c8694a', '#3f7d86']))
  stage.ball([0.12, 1.16, 3.9], 0.16, '#e58fa2')
  stage.box({ x: -0.9, z: 1.4 }, [0.05, 1.15, 0.05], '#24282b')
  stage.box({ x: -0.9, z: 1.4, y: 1.15 }, [0.34, 0.24, 0.16], '#1f2326')
  stage.round({ x: -0.9, z: 1.4, y: 1.39 }, [0.06, 0.05, 0.05], '#3a4045')
  for (const side of [-1, 1]) {
    stage.box({ x: side * 1.95, z: 3 }, [0.05, 1.9, 0.05], '#2c3033')
    stage.box({ x: side * 1.9, z: 3.1, y: 1.7, turn: side * -0.7 }, [0.8, 0.65, 0.25], '#fffbe9')
    stage.glow([side * 1.85, 2, 3], 1, 0.85)
  }
  return stage.draw()
}
