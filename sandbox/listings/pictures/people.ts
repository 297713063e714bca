import { shade } from './colour'
import type { Stage } from './stage'
import type { Vec } from './vector'

const SKINS = ['#5b3a26', '#6f4a30', '#8a5a3a'] as const

type Figure = { x: number; z: number; y?: number; shirt: string; nth?: number }

/** Somebody on their feet, seen from some way off; with a rucksack when they carry one. */
export function walker(stage: Stage, { x, z, y = 0, shirt, nth = 0 }: Figure, rucksack?: string) {
  const skin = SKINS[nth % SKINS.length] ?? SKINS[0]
  for (const side of [-0.11, 0.11]) stage.round({ x: x + side, z, y }, [0.08, 0.8, 0.1], '#2f3a44')
  stage.round({ x, z, y: y + 0.78 }, [0.2, 0.62, 0.24], shirt)
  stage.ball([x, y + 1.6, z], 0.15, skin)
  if (rucksack) stage.box({ x, z: z - 0.24, y: y + 0.85 }, [0.34, 0.5, 0.2], rucksack)
}

/** Somebody who sits on the ground, legs crossed. */
export function sitter(stage: Stage, { x, z, y = 0, shirt, nth = 0 }: Figure) {
  stage.round({ x, z, y }, [0.42, 0.16, 0.3], '#39424c')
  stage.round({ x, z, y: y + 0.14 }, [0.2, 0.5, 0.22], shirt)
  stage.ball([x, y + 0.84, z], 0.15, SKINS[nth % SKINS.length] ?? SKINS[0])
}

/** A disc that stands upright and turns its flat side to the one who looks. */
const disc = ([x, y, z]: Vec, radius: number): Vec[] =>
  Array.from({ length: 16 }, (_, i) => {
    const angle = (i / 16) * 2 * Math.PI
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle), z]
  })

export function cyclist(stage: Stage, { x, z, shirt, nth = 0 }: Figure, ground: string) {
  for (const side of [-0.5, 0.5]) {
    const hub: Vec = [x + side, 0.34, z]
    const wheel = [stage.paint(disc(hub, 0.34), stage.tone('#23282c')), disc(hub, 0.29)] as const
    stage.stand(hub, wheel[0], stage.paint(wheel[1], stage.tone(shade(ground, 1.05))))
  }
  stage.box({ x, z, y: 0.5 }, [0.9, 0.06, 0.06], shirt)
  stage.round({ x: x + 0.05, z, y: 0.86 }, [0.16, 0.55, 0.2], shirt)
  stage.ball([x + 0.12, 1.56, z], 0.15, SKINS[nth % SKINS.length] ?? SKINS[0])
  stage.ball([x + 0.12, 1.64, z], 0.15, '#e9eef0')
}
