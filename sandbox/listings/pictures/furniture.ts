import type { Dice } from '../dice'
import type { Stage } from './stage'
import type { Vec } from './vector'

/** Things that stand in rooms and gardens; sizes in metres. */

export function table(stage: Stage, x: number, z: number, [w, h, d]: Vec, colour: string) {
  stage.box({ x, z, y: h - 0.05 }, [w, 0.05, d], colour)
  for (const dx of [-1, 1]) {
    for (const dz of [-1, 1]) {
      stage.box(
        { x: x + dx * (w / 2 - 0.06), z: z + dz * (d / 2 - 0.06) },
        [0.05, h - 0.06, 0.05],
        '#5d5a55',
      )
    }
  }
}

/** Turned by 0 its back is towards the one who looks. */
export function chair(stage: Stage, x: number, z: number, colour: string, turn = 0) {
  const at = stage.placed({ x, z, turn })
  const [bx, , bz] = at([0, 0, -0.2])
  stage.box({ x, z, turn }, [0.08, 0.42, 0.08], '#55585c')
  stage.box({ x, z, turn, y: 0.42 }, [0.46, 0.07, 0.46], colour)
  stage.box({ x: bx, z: bz, turn, y: 0.5 }, [0.44, 0.42, 0.05], colour)
}

const SCREENS = ['#7fc4d9', '#9ad0a0', '#f0c26b', '#e5e9ec']

export function desk(stage: Stage, dice: Dice, x: number, z: number, top = '#c99b66') {
  table(stage, x, z, [1.4, 0.74, 0.7], top)
  chair(stage, x, z - 0.62, dice.pick(['#38424a', '#d86f45', '#4c7a86', '#e0b44c']))
  stage.box({ x, z, y: 0.74 }, [0.36, 0.02, 0.25], '#9ba3a8')
  stage.box({ x, z: z + 0.13, y: 0.75 }, [0.36, 0.24, 0.02], '#30363b', () => [
    { x: 0, y: 0.02, w: 0.32, h: 0.2, colour: dice.pick(SCREENS), lit: true },
  ])
  if (dice.chance(0.5)) stage.round({ x: x + 0.45, z, y: 0.74 }, [0.04, 0.1, 0.045], '#f2efe8')
}

export function pendant(stage: Stage, x: number, z: number, y = 2.1, colour = '#3d3a36') {
  stage.box({ x, z, y: y + 0.2 }, [0.015, 0.8, 0.015], '#55514b')
  stage.round({ x, z, y }, [0.2, 0.18, 0.06], colour)
  stage.glow([x, y, z], stage.lampsOn ? 0.8 : 0.35, stage.lampsOn ? 0.9 : 0.6)
}

export function sofa(stage: Stage, x: number, z: number, colour: string) {
  stage.box({ x, z }, [2.1, 0.42, 0.85], colour)
  stage.box({ x, z: z + 0.36, y: 0.42 }, [2.1, 0.42, 0.16], colour)
  for (const side of [-1, 1]) stage.box({ x: x + side * 1.08, z }, [0.16, 0.6, 0.85], colour)
}

export function bed(stage: Stage, x: number, z: number, cover: string, width = 1.7) {
  stage.box({ x, z: z + 1.02 }, [width + 0.2, 1.15, 0.08], '#8a6444')
  stage.box({ x, z }, [width, 0.34, 2], '#efe9df')
  stage.box({ x, z: z - 0.28, y: 0.34 }, [width + 0.06, 0.12, 1.46], cover)
  for (const side of [-1, 1]) {
    stage.box(
      { x: x + side * width * 0.24, z: z + 0.74, y: 0.36 },
      [width * 0.4, 0.16, 0.38],
      '#fbfaf7',
    )
  }
}

export function floorLamp(stage: Stage, x: number, z: number) {
  stage.box({ x, z }, [0.03, 1.4, 0.03], '#4f4b45')
  stage.round({ x, z, y: 1.35 }, [0.2, 0.26, 0.14], '#f5e3b8')
  stage.glow([x, 1.45, z], 0.8, stage.lampsOn ? 0.95 : 0.4)
}

/** Laid for guests, with chairs around it. */
export function guestTable(stage: Stage, x: number, z: number, cloth: string, seats: string) {
  for (let i = 0; i < 6; i++) {
    const angle = (i / 6) * 2 * Math.PI + 0.3
    chair(
      stage,
      x + 1.15 * Math.cos(angle),
      z + 1.15 * Math.sin(angle),
      seats,
      Math.PI / 2 - angle + Math.PI,
    )
  }
  stage.round({ x, z }, [0.86, 0.74, 0.8], cloth)
  stage.ball([x, 0.92, z], 0.13, '#e58fa2')
  stage.ball([x + 0.12, 0.88, z], 0.1, '#f4d06f')
}

export function parasol(stage: Stage, x: number, z: number, colour: string) {
  stage.box({ x, z }, [0.05, 2.3, 0.05], '#d8d2c6')
  stage.round({ x, z, y: 2.1 }, [1.5, 0.5, 0], colour)
}
