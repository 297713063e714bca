import type { Dice } from '../dice'
import { mix } from './colour'
import type { Light } from './light'
import { HEIGHT, WIDTH, type Patch, type Stage } from './stage'
import { upright } from './vector'

/** What pictures share: skies, trees, houses, lamps. */

export function sky({ sky: [top, bottom], lampsOn }: Light, horizon: number, dice: Dice): string {
  const ground = Math.min(HEIGHT, Math.max(40, Math.round(horizon)))
  const sunX = dice.between(120, WIDTH - 120)
  const sunY = Math.round(ground * (0.3 + dice.next() * 0.5))
  const clouds = Array.from({ length: lampsOn ? 0 : dice.between(1, 4) }, () => {
    const [x, y, size] = [dice.between(0, WIDTH), dice.between(20, ground), dice.between(30, 70)]
    return [
      [0, 0, 1.9, 0.5],
      [-0.8, 0.1, 1.1, 0.4],
      [0.9, -0.1, 1.2, 0.45],
    ].map(
      ([dx = 0, dy = 0, rx = 1, ry = 1]) =>
        `<ellipse cx="${Math.round(x + dx * size)}" cy="${Math.round(y + dy * size)}" rx="${Math.round(rx * size)}" ry="${Math.round(ry * size)}" fill="#fff" opacity=".35"/>`,
    )
  })
  const stars = Array.from(
    { length: lampsOn ? 24 : 0 },
    () =>
      `<circle cx="${dice.between(0, WIDTH)}" cy="${dice.between(0, ground)}" r="1.5" fill="#fff" opacity=".6"/>`,
  )
  return [
    `<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>`,
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="${bottom}"/>`,
    `<rect width="${WIDTH}" height="${ground}" fill="url(#sky)"/>`,
    lampsOn ? '' : `<circle cx="${sunX}" cy="${sunY}" r="150" fill="url(#glow)" opacity=".8"/>`,
    ...stars,
    ...clouds.flat(),
  ].join('')
}

const GREENS = ['#4f7f3a', '#5f9144', '#3f7040', '#6d9a4b']

export function tree(stage: Stage, dice: Dice, x: number, z: number, height = 6) {
  const leaves = dice.chance(0.18) ? '#9a7bc8' : dice.pick(GREENS)
  const crown = height * 0.3
  stage.round({ x, z }, [0.22, height * 0.55, 0.14], '#6e5238')
  for (const [dx, dy, size] of [
    [0, 0.72, 1],
    [-0.75, 0.6, 0.72],
    [0.75, 0.62, 0.76],
    [0.1, 0.92, 0.66],
  ] as const) {
    stage.ball([x + dx * crown, dy * height, z - 0.1], crown * size, leaves)
  }
}

/** Flat-topped, as on the plains. */
export function acacia(stage: Stage, x: number, z: number, height = 5) {
  stage.round({ x, z }, [0.2, height, 0.1], '#6b5137')
  stage.round({ x, z, y: height * 0.86 }, [height * 0.62, height * 0.2, height * 0.36], '#6f8f3f')
}

export function pot(stage: Stage, dice: Dice, x: number, z: number) {
  stage.round({ x, z }, [0.18, 0.42, 0.26], dice.pick(['#c9744b', '#e5e1d8', '#4b5a63']))
  for (const [dx, y, r] of [
    [0, 0.78, 0.3],
    [-0.17, 1.02, 0.24],
    [0.16, 1.12, 0.24],
  ] as const) {
    stage.ball([x + dx, y, z], r, '#4d8a4c')
  }
}

const WINDOW_GLOW = '#ffd98a'

/** Rows of windows for a wall this wide. */
export const windows =
  (stage: Stage, dice: Dice, height: number, step = 3) =>
  (wall: number): Patch[] => {
    const columns = Math.max(1, Math.floor((wall - 1) / step))
    const floors = Math.max(1, Math.floor(height / step))
    return Array.from({ length: columns * floors }, (_, i) => {
      const lit = stage.lampsOn && dice.chance(0.5)
      return {
        x: ((i % columns) - (columns - 1) / 2) * step,
        y: Math.floor(i / columns) * step + step * 0.3,
        w: step * 0.55,
        h: step * 0.5,
        colour: lit ? WINDOW_GLOW : '#6f8da3',
        lit,
      }
    })
  }

const WALLS = ['#d9cbb4', '#c7d0d4', '#e3dccf', '#b9a48c', '#aebfc4', '#d4b59a']

/** The city behind everything, `away` metres off; from a rooftop it begins far below. */
export function skyline(stage: Stage, dice: Dice, away = 120, below = 0) {
  for (let x = -away; x < away; x += dice.between(9, 18)) {
    const height = below + (dice.chance(0.25) ? dice.between(22, 42) : dice.between(7, 18))
    const colour = mix(dice.pick(WALLS), '#b8c6d2', 0.45)
    const size = [dice.between(8, 14), height, 8] as const
    const at = { x, z: away + dice.between(0, 25), y: -below }
    stage.box(at, size, colour, windows(stage, dice, height, 4))
  }
}

export function treeLine(stage: Stage, dice: Dice, z: number, halfWidth: number) {
  for (let x = -halfWidth; x < halfWidth; x += dice.between(4, 8)) {
    tree(stage, dice, x, z + dice.between(0, 4), dice.between(5, 9))
  }
}

/** A mast with lamps that burn after sunset. */
export function floodlight(stage: Stage, x: number, z: number, height = 9) {
  stage.box({ x, z }, [0.18, height, 0.18], '#8d979c')
  const colour = stage.lampsOn ? '#fffbe6' : '#cfd6d9'
  stage.box({ x, z, y: height }, [1.5, 0.7, 0.25], colour)
  if (stage.lampsOn) {
    stage.glow([x, height + 0.3, z], 4.2)
    stage.glow([x, height + 0.3, z], 1.1)
  }
}

/** Bulbs on a string, hanging through a little. */
export function bulbs(
  stage: Stage,
  from: readonly [number, number],
  to: readonly [number, number],
  y = 3,
) {
  const count = 9
  for (let i = 0; i <= count; i++) {
    const share = i / count
    const sag = Math.sin(share * Math.PI) * 0.6
    const at = [
      from[0] + (to[0] - from[0]) * share,
      y - sag,
      from[1] + (to[1] - from[1]) * share,
    ] as const
    stage.ball(at, 0.06, '#ffe9a8')
    if (stage.lampsOn) stage.glow(at, 0.45, 0.9)
  }
}

/** Walls that see through: wire on posts. */
export function fence(stage: Stage, halfWidth: number, z: number, height = 3) {
  stage.pane(upright([halfWidth, z], [-halfWidth, z], 0, height), '#dfe7ea', 0.22)
  for (let x = -halfWidth; x <= halfWidth; x += 4)
    stage.box({ x, z }, [0.1, height, 0.1], '#7f8b90')
}
