import { acacia, sky, treeLine } from '../scenery'
import { createStage, type Face, type Spot, type Stage } from '../stage'
import type { Vec } from '../vector'
import type { Scene, View } from './scene'

const FAR = 6000
const GLASS = '#3a4c5e'

type Ring = readonly [along: number, y: number, radius: number]

/** A round body through these rings, from nose to tail; the first `glassy` stretches are windows. */
function fuselage(
  stage: Stage,
  at: Spot,
  rings: readonly Ring[],
  colour: string,
  stripe: string,
  glassy: number,
) {
  const toStage = stage.placed(at)
  const corners = 12
  const ring = ([along, y, radius]: Ring) =>
    Array.from({ length: corners }, (_, i) => {
      const angle = (i / corners) * 2 * Math.PI
      return toStage([along, y + radius * Math.sin(angle), radius * Math.cos(angle)])
    })
  return rings.slice(1).map((next, stretch) => {
    const [from, to] = [ring(rings[stretch] ?? next), ring(next)]
    const faces = from.flatMap((a, i): Face[] => {
      const j = (i + 1) % corners
      const [b, c, d] = [from[j], to[j], to[i]]
      const isTop = i < corners / 2
      const isStripe = i === 0 || i === corners / 2 - 1 || i === corners - 1 || i === corners / 2
      const paint = stretch < glassy && isTop ? GLASS : isStripe ? stripe : colour
      return b && c && d ? [{ points: [a, b, c, d], colour: paint }] : []
    })
    return stage.solid(faces)
  })
}

/** A thin part, such as a wing, through these corners. */
const fin = (stage: Stage, at: Spot, corners: readonly Vec[], colour: string) =>
  stage.paint(corners.map(stage.placed(at)), stage.tone(colour))

const wheel = (stage: Stage, at: Spot, along: number, side: number) => {
  const [x, , z] = stage.placed(at)([along, 0, side])
  stage.box({ x, z, turn: at.turn }, [0.34, 0.34, 0.12], '#24282b')
  stage.box({ x, z, y: 0.3 }, [0.07, 0.8, 0.07], '#aeb6bb')
}

function plane(stage: Stage, at: Spot, stripe: string, twin: boolean) {
  const wing = (side: number): Vec[] => [
    [0.9, 1.95, side * 0.5],
    [0.7, 2.1, side * 5.6],
    [-0.2, 2.1, side * 5.6],
    [-0.7, 1.95, side * 0.5],
  ]
  const tail = (side: number): Vec[] => [
    [-3.8, 1.55, 0],
    [-4.1, 1.6, side * 1.9],
    [-4.7, 1.6, side * 1.9],
    [-4.8, 1.55, 0],
  ]
  const far = Math.cos(at.turn ?? 0) > 0 ? 1 : -1
  const rings: Ring[] = [
    [2.9, 1.2, 0.12],
    [2.5, 1.25, 0.5],
    [1.5, 1.4, 0.72],
    [0.2, 1.45, 0.75],
    [-1.6, 1.45, 0.6],
    [-4.8, 1.5, 0.14],
  ]
  for (const side of [-0.9, 0.9]) wheel(stage, at, 0, side)
  wheel(stage, at, 2, 0)
  stage.stand(
    stage.placed(at)([0, 1.4, 0]),
    fin(stage, at, wing(far), '#dfe4e6'),
    fin(stage, at, tail(far), '#dfe4e6'),
    ...fuselage(stage, at, rings, '#f6f6f2', stripe, 0).reverse(),
    fin(
      stage,
      at,
      [
        [1.4, 1.7, -far * 0.66],
        [1.1, 2.05, -far * 0.4],
        [-0.9, 2, -far * 0.4],
        [-1, 1.65, -far * 0.6],
      ],
      GLASS,
    ),
    fin(
      stage,
      at,
      [
        [-3.5, 1.7, 0],
        [-4.4, 3.1, 0],
        [-5, 3.1, 0],
        [-4.8, 1.6, 0],
      ],
      stripe,
    ),
    fin(stage, at, tail(-far), '#f6f6f2'),
    fin(stage, at, wing(-far), '#f6f6f2'),
    ...(twin
      ? [
          fin(
            stage,
            at,
            [
              [1.6, 1.75, -far * 2],
              [1.6, 2.2, -far * 2],
              [-0.4, 2.2, -far * 2],
              [-0.4, 1.8, -far * 2],
            ],
            stripe,
          ),
        ]
      : []),
    fin(
      stage,
      at,
      [
        [2.95, 0.25, -0.07],
        [2.95, 2.15, -0.07],
        [2.95, 2.15, 0.07],
        [2.95, 0.25, 0.07],
      ],
      '#33393d',
    ),
  )
}

function helicopter(stage: Stage, at: Spot, colour: string) {
  const rings: Ring[] = [
    [2, 1.15, 0.15],
    [1.6, 1.25, 0.65],
    [0.7, 1.4, 0.92],
    [-0.5, 1.45, 0.9],
    [-1.4, 1.6, 0.5],
    [-4.8, 1.85, 0.13],
  ]
  const blade = (turn: number): Vec[] => {
    const [sin, cos] = [Math.sin(turn), Math.cos(turn)]
    return [
      [-5 * cos - 0.12 * sin, 2.85, -5 * sin + 0.12 * cos],
      [5 * cos - 0.12 * sin, 2.85, 5 * sin + 0.12 * cos],
      [5 * cos + 0.12 * sin, 2.85, 5 * sin - 0.12 * cos],
      [-5 * cos + 0.12 * sin, 2.85, -5 * sin - 0.12 * cos],
    ]
  }
  for (const side of [-0.9, 0.9]) {
    const [x, , z] = stage.placed(at)([0, 0, side])
    stage.box({ x, z, y: 0.08, turn: at.turn }, [3.4, 0.09, 0.09], '#3b4247')
    for (const along of [-0.8, 0.8]) {
      const [px, , pz] = stage.placed(at)([along, 0, side * 0.95])
      stage.box({ x: px, z: pz, y: 0.1 }, [0.07, 0.6, 0.07], '#3b4247')
    }
  }
  stage.stand(
    stage.placed(at)([0, 1.4, 0]),
    ...fuselage(stage, at, rings, colour, '#f6f6f2', 2).reverse(),
    fin(
      stage,
      at,
      [
        [-4.3, 1.9, 0],
        [-4.9, 2.9, 0],
        [-5.3, 2.9, 0],
        [-4.9, 1.8, 0],
      ],
      colour,
    ),
    fin(
      stage,
      at,
      [
        [0.08, 2.2, 0],
        [0.08, 2.9, 0],
        [-0.08, 2.9, 0],
        [-0.08, 2.2, 0],
      ],
      '#3b4247',
    ),
    fin(stage, at, blade(0.5), '#2c3236'),
    fin(stage, at, blade(0.5 + Math.PI / 2), '#2c3236'),
  )
}

const onTheApron =
  (put: (stage: Stage, at: Spot, view: View) => void): Scene =>
  (view) => {
    const { dice, light } = view
    const stage = createStage(light, [dice.between(-3, 3), 2.6, -14], [0, 1.5, 0], 1050)
    stage.rug(0, FAR / 2 - 200, FAR, FAR, '#b9ad6f')
    stage.rug(0, 0, 300, 15, '#8b9194')
    for (let x = -60; x < 60; x += 6) stage.rug(x, 3, 3, 0.25, '#f2efe4')
    stage.lampLit(() => put(stage, { x: 0, z: 0, turn: dice.pick([-0.5, 0.5, 2.6, 3.6]) }, view))
    for (let i = 0; i < 6; i++)
      acacia(stage, dice.between(-50, 50), dice.between(25, 70), dice.between(4, 6))
    if (dice.chance(0.5)) {
      stage.box({ x: dice.pick([-16, 16]), z: 20 }, [18, 6, 10], '#cfd6d9', (w) => [
        { x: 0, y: 0, w: w * 0.7, h: 4.6, colour: '#59646b' },
      ])
    }
    treeLine(stage, dice, 70, 110)
    for (const x of [-240, -60, 130, 290])
      stage.round({ x, z: 560 }, [dice.between(90, 170), dice.between(28, 60), 12], '#8e9fb0')
    return sky(light, stage.horizon, dice) + stage.draw()
  }

const STRIPES = ['#c73a32', '#2f62a8', '#2f7350', '#e08a2e'] as const

export const onePlane = onTheApron((stage, at, { own, title }) =>
  plane(stage, at, own.pick(STRIPES), /twin/i.test(title)),
)
export const oneHelicopter = onTheApron((stage, at, { own }) =>
  helicopter(stage, at, own.pick(STRIPES)),
)
