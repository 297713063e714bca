/*
 * Draws cars, lorries and two-wheelers on a stage, and reads a paint and a body out of a title. A
 * vehicle is built in its own metres: first number along its length with the nose at plus, second
 * up from the ground, third across. `stage.placed(at)` carries such points to where the vehicle
 * stands. The helpers for bodywork, glass, wheels and lamps each return a string, and `car`,
 * `lorry` and `motorbike` lay a shadow first, then hand those strings to `stage.stand` together
 * with one middle point. Nothing is remembered here between two vehicles.
 */
import { shade } from './colour'
import type { Face, Patch, Spot, Stage } from './stage'
import type { Vec } from './vector'

/** Paint by the name that people give it. */
const PAINTS: Record<string, string> = {
  black: '#2a2d31',
  blue: '#2f62a8',
  green: '#2f7350',
  grey: '#7b838a',
  maroon: '#7c2634',
  red: '#c73a32',
  silver: '#c3c9ce',
  white: '#f1f2ef',
}
export const PAINT_NAMES = Object.keys(PAINTS)

/**
 * Only the start of the title counts: 'Blue hatchback' gives '#2f62a8', while 'Hatchback, blue'
 * finds no name and falls back to silver. No paint's name begins with another's, so their order in
 * the table doesn't matter; a new one that breaks this would have to stand before the shorter
 * name.
 */
export const paintOf = (title: string): string =>
  PAINTS[PAINT_NAMES.find((name) => title.toLowerCase().startsWith(name)) ?? 'silver'] ?? '#c3c9ce'

const GLASS = '#39495a'

/** A body's outline from the side: along its length from the tail, up, and half its width there. */
type Outline = readonly Vec[]
/** `glass` are the outline's stretches that one sees through, by the corner they start at. */
type Hull = { outline: Outline; glass?: readonly number[]; panes?: readonly Patch[] }

/**
 * Outlines run from the tail over the top to the nose, and `hull` closes them underneath. A cabin
 * must keep exactly four corners in the order back, back top, front top, front: `sideGlass` takes
 * them by position, and `car` makes glass of the stretches that start at 0 and 2, the rear window
 * and the windscreen.
 */
const BODIES = {
  saloon: {
    length: 4.4,
    lower: [
      [-2.2, 0.35, 0.84],
      [-2.2, 0.92, 0.84],
      [-1.3, 1, 0.86],
      [0.9, 0.96, 0.86],
      [2.05, 0.78, 0.82],
      [2.2, 0.35, 0.82],
    ],
    cabin: [
      [-1.55, 0.98, 0.8],
      [-0.85, 1.42, 0.64],
      [0.3, 1.44, 0.64],
      [1.05, 0.95, 0.8],
    ],
  },
  hatchback: {
    length: 3.8,
    lower: [
      [-1.9, 0.35, 0.82],
      [-1.9, 0.95, 0.82],
      [0.7, 0.97, 0.84],
      [1.75, 0.8, 0.8],
      [1.9, 0.35, 0.8],
    ],
    cabin: [
      [-1.86, 0.96, 0.78],
      [-1.45, 1.48, 0.64],
      [0.1, 1.5, 0.64],
      [0.85, 0.95, 0.78],
    ],
  },
  wagon: {
    length: 4.5,
    lower: [
      [-2.25, 0.35, 0.84],
      [-2.25, 0.95, 0.84],
      [0.9, 0.97, 0.86],
      [2.1, 0.8, 0.82],
      [2.25, 0.35, 0.82],
    ],
    cabin: [
      [-2.2, 0.96, 0.8],
      [-1.85, 1.46, 0.66],
      [0.25, 1.48, 0.66],
      [1.05, 0.95, 0.8],
    ],
  },
  offroad: {
    length: 4.6,
    lower: [
      [-2.3, 0.55, 0.92],
      [-2.3, 1.2, 0.92],
      [1, 1.2, 0.94],
      [2.2, 1.1, 0.9],
      [2.3, 0.55, 0.9],
    ],
    cabin: [
      [-2.25, 1.2, 0.86],
      [-2.1, 1.85, 0.76],
      [0.35, 1.87, 0.76],
      [0.95, 1.2, 0.86],
    ],
  },
  pickup: {
    length: 5.1,
    lower: [
      [-2.55, 0.55, 0.9],
      [-2.55, 1.12, 0.9],
      [1.2, 1.12, 0.92],
      [2.4, 1.02, 0.88],
      [2.55, 0.55, 0.88],
    ],
    cabin: [
      [-0.95, 1.12, 0.84],
      [-0.75, 1.74, 0.72],
      [0.55, 1.76, 0.72],
      [1.25, 1.12, 0.84],
    ],
  },
  van: {
    length: 4.9,
    lower: [
      [-2.45, 0.4, 0.92],
      [-2.45, 1.15, 0.92],
      [2.1, 1.12, 0.92],
      [2.4, 0.9, 0.88],
      [2.45, 0.4, 0.88],
    ],
    cabin: [
      [-2.44, 1.15, 0.9],
      [-2.36, 2.05, 0.8],
      [1.1, 2.05, 0.8],
      [2.05, 1.12, 0.88],
    ],
  },
} as const satisfies Record<string, { length: number; lower: Outline; cabin: Outline }>
export type Body = keyof typeof BODIES

/**
 * The first match wins, so the order decides for titles with two of these words: a 'wagon,
 * 7-seater' is a wagon, not a van. 'van' is also found inside longer words, which is why it is
 * asked last. A title with none of them becomes a saloon.
 */
export function bodyOf(title: string): Body {
  if (/hatchback/i.test(title)) return 'hatchback'
  if (/wagon/i.test(title)) return 'wagon'
  if (/4×4/.test(title)) return 'offroad'
  if (/pickup/i.test(title)) return 'pickup'
  return /seater|van/i.test(title) ? 'van' : 'saloon'
}

/** A solid with the same outline on its left and right. */
function hull(
  stage: Stage,
  at: Spot,
  { outline, glass = [], panes }: Hull,
  colour: string,
): string {
  const toStage = stage.placed(at)
  const left = outline.map(([along, y, half]) => toStage([along, y, -half]))
  const right = outline.map(([along, y, half]) => toStage([along, y, half]))
  // One strip across the body for each stretch of the outline. The remainder brings the last
  // corner back to the first: with four corners, i = 3 joins corner 3 to corner 0, which is the
  // underside.
  const strips = outline.flatMap((_, i): Face[] => {
    const j = (i + 1) % outline.length
    const [a, b, c, d] = [left[i], left[j], right[j], right[i]]
    // Both sides come from the same outline, so the four corners are there; the test is for the
    // type checker, which sees indexed values as possibly undefined.
    return a && b && c && d
      ? [{ points: [a, b, c, d], colour: glass.includes(i) ? GLASS : colour }]
      : []
  })
  return stage.solid([
    ...strips,
    { points: left, colour, patches: panes },
    { points: right, colour, patches: panes },
  ])
}

/** Side windows: the cabin's own shape, smaller, with posts between. */
function sideGlass(stage: Stage, at: Spot, cabin: Outline): string {
  const toStage = stage.placed(at)
  const [back, backTop, frontTop, front] = cabin
  if (!back || !backTop || !frontTop || !front) return ''
  // A point part of the way up a window post, on one side of the car. The extra centimetre
  // outwards keeps the glass from lying in the same plane as the cabin's side. For the saloon's
  // back post, a share of 0.12 gives -1.55 + 0.7 × 0.12 = -1.466 along and 0.98 + 0.44 × 0.12 =
  // 1.033 up.
  const inner = (low: Vec, high: Vec, share: number, side: number): Vec => {
    const mid = (i: 0 | 1 | 2) => low[i] + (high[i] - low[i]) * share
    return toStage([mid(0), mid(1), side * (mid(2) + 0.01)])
  }
  const faces = [-1, 1].flatMap((side): Face[] => {
    const rear = [inner(back, backTop, 0.12, side), inner(back, backTop, 0.88, side)] as const
    const nose = [inner(front, frontTop, 0.12, side), inner(front, frontTop, 0.88, side)] as const
    // Goes from the rear post towards the front one, along the lower edge (row 0) or the upper
    // (row 1). Its ends have already been through `toStage`, so the result must not be placed
    // again.
    const cut = (share: number, row: 0 | 1): Vec => [
      rear[row][0] + (nose[row][0] - rear[row][0]) * share,
      rear[row][1] + (nose[row][1] - rear[row][1]) * share,
      rear[row][2] + (nose[row][2] - rear[row][2]) * share,
    ]
    // Two panes per side, as shares of the way from rear to front. The gap from 0.5 to 0.54 is the
    // post between them, and what is left at both ends frames them.
    return [
      [0.07, 0.5],
      [0.54, 0.95],
    ].map(([from = 0, to = 1]) => ({
      points: [cut(from, 0), cut(from, 1), cut(to, 1), cut(to, 0)],
      colour: GLASS,
    }))
  })
  return stage.solid(faces, toStage([0, 1.2, 0]))
}

/** The two wheels on either side that can be seen. */
function wheels(
  stage: Stage,
  at: Spot,
  axles: readonly number[],
  radius: number,
  half: number,
): string {
  const toStage = stage.placed(at)
  // A circle of 16 corners. Its centre is at the height of `radius`, not of `r`, so discs of
  // different sizes share one hub. At i = 12 the sine is -1, so a disc of the full radius just
  // touches the ground at 0.
  const disc = (along: number, side: number, r: number, out: number): Vec[] =>
    Array.from({ length: 16 }, (_, i) => {
      const angle = (i / 16) * 2 * Math.PI
      return toStage([
        along + r * Math.cos(angle),
        radius + r * Math.sin(angle),
        side * (half + out),
      ])
    })
  // The smaller a disc, the further out it lies, from 0.005 to 0.05, so each one is in front of
  // the larger one that it would otherwise share a plane with.
  const faces = [-1, 1].flatMap((side) =>
    axles.flatMap((along): Face[] => [
      { points: disc(along, side, radius * 1.16, 0.005), colour: '#17191b' },
      { points: disc(along, side, radius, 0.03), colour: '#26292c' },
      { points: disc(along, side, radius * 0.6, 0.04), colour: '#b9bfc4' },
      { points: disc(along, side, radius * 0.2, 0.05), colour: '#6f767b' },
    ]),
  )
  return stage.solid(faces, toStage([0, radius, 0]))
}

/** Lamps and number plates at both ends. */
function ends(stage: Stage, at: Spot, length: number, half: number, y: number): string {
  const toStage = stage.placed(at)
  const plate = (
    end: number,
    z: number,
    w: number,
    h: number,
    low: number,
    colour: string,
  ): Face => {
    // `end` is 1 at the nose and -1 at the tail. The 0.015 puts the plate just clear of the body:
    // for a length of 4.4 it lies at 2.215, with the bodywork ending at 2.2.
    const along = end * (length / 2 + 0.015)
    const corners: Vec[] = [
      [along, low, z - w],
      [along, low, z + w],
      [along, low + h, z + w],
      [along, low + h, z - w],
    ]
    return { points: corners.map(toStage), colour }
  }
  // `w` is half a width but `h` a whole height. With a half width of 0.84 a lamp reaches from 0.48
  // to 0.8 off the middle. The colours tell the ends apart: pale lamps and plate in front, red
  // lamps and a yellow plate behind.
  const faces = [-1, 1].flatMap((end) => [
    plate(end, -half + 0.2, 0.16, 0.15, y, end > 0 ? '#fff7d8' : '#c22f2a'),
    plate(end, half - 0.2, 0.16, 0.15, y, end > 0 ? '#fff7d8' : '#c22f2a'),
    plate(end, 0, 0.26, 0.12, y - 0.2, end > 0 ? '#f6f6f2' : '#f2c93a'),
  ])
  return stage.solid(faces, toStage([0, y, 0]))
}

/**
 * Lies a centimetre above the ground, so that it doesn't share the ground's plane.
 */
const shadow = (stage: Stage, at: Spot, length: number, width: number) =>
  stage.lay(
    (
      [
        [-length / 2, 0.01, -width / 2],
        [length / 2, 0.01, -width / 2],
        [length / 2, 0.01, width / 2],
        [-length / 2, 0.01, width / 2],
      ] as Vec[]
    ).map(stage.placed(at)),
    '#1c2024',
    0.35,
  )

/** Turned by 0 its nose points to the right. */
export function car(stage: Stage, at: Spot, colour: string, body: Body) {
  const { length, lower, cabin } = BODIES[body]
  const high = body === 'offroad' || body === 'pickup'
  shadow(stage, at, length + 0.4, 2.1)
  const middle = stage.placed(at)([0, 0.8, 0])
  // Bodywork comes first, then what sits on its surface. The cabin is a shade off the body's
  // colour, which sets the two solids apart.
  stage.stand(
    middle,
    hull(stage, at, { outline: lower }, colour),
    hull(stage, at, { outline: cabin, glass: [0, 2] }, shade(colour, 0.97)),
    sideGlass(stage, at, cabin),
    ends(stage, at, length, 0.84, high ? 0.85 : 0.64),
    wheels(stage, at, [-length * 0.3, length * 0.31], high ? 0.4 : 0.32, high ? 0.93 : 0.86),
  )
  if (stage.lampsOn) {
    for (const side of [-0.6, 0.6]) stage.glow(stage.placed(at)([length / 2, 0.7, side]), 0.5, 0.8)
  }
}

/** What a lorry carries behind its cab. */
export function lorry(stage: Stage, at: Spot, colour: string, load: 'box' | 'flatbed' | 'tipper') {
  shadow(stage, at, 7, 2.5)
  const cab: Outline = [
    [1.5, 0.6, 1.05],
    [1.5, 2.35, 1],
    [2.9, 2.35, 1],
    [3.25, 1.4, 1.05],
    [3.25, 0.6, 1.05],
  ]
  // Height of the load's top. Its floor is at 0.95, so the flatbed's 1.02 leaves a board of 7 cm,
  // while the box rises above the cab's 2.35.
  const bed = load === 'box' ? 2.7 : load === 'tipper' ? 1.7 : 1.02
  const rear: Outline = [
    [-3.3, 0.95, 1.12],
    [load === 'tipper' ? -3.6 : -3.3, bed, 1.12],
    [1.35, bed, 1.12],
    [1.35, 0.95, 1.12],
  ]
  // Not drawn as a door itself: `sideGlass` cuts the cab's side windows out of it, so it needs the
  // same four corners in the same order as a cabin.
  const door: Outline = [
    [1.7, 1.4, 1.01],
    [1.7, 2.15, 1.01],
    [2.75, 2.15, 1.01],
    [3, 1.4, 1.01],
  ]
  stage.stand(
    stage.placed(at)([0, 1.2, 0]),
    hull(
      stage,
      at,
      {
        outline: [
          [-3.2, 0.6, 0.5],
          [-3.2, 0.95, 0.5],
          [1.5, 0.95, 0.5],
          [1.5, 0.6, 0.5],
        ],
      },
      '#33383c',
    ),
    hull(
      stage,
      at,
      { outline: rear },
      load === 'box' ? '#e9e7e0' : load === 'tipper' ? '#d08a2e' : '#8d6a48',
    ),
    hull(stage, at, { outline: cab, glass: [2] }, colour),
    sideGlass(stage, at, door),
    ends(stage, at, 6.5, 1, 0.85),
    wheels(stage, at, [-2.5, -1.6, 2.2], 0.46, 1.06),
  )
}

export function motorbike(stage: Stage, at: Spot, colour: string, scooter: boolean) {
  shadow(stage, at, 2, 0.6)
  const part = (outline: Outline, fill: string) => hull(stage, at, { outline }, fill)
  const body: Outline = scooter
    ? [
        [-0.75, 0.4, 0.16],
        [-0.7, 0.75, 0.16],
        [0, 0.72, 0.15],
        [0.05, 0.34, 0.15],
      ]
    : [
        [-0.2, 0.7, 0.12],
        [-0.05, 0.98, 0.15],
        [0.4, 0.96, 0.13],
        [0.45, 0.72, 0.1],
      ]
  // A scooter differs in its body and in the shield before the legs; for a motorbike an empty
  // string takes the shield's place. The last part, the handlebar, is the widest at 0.36 to either
  // side.
  stage.stand(
    stage.placed(at)([0, 0.6, 0]),
    part(
      [
        [0.42, 0.35, 0.04],
        [0.3, 1.08, 0.04],
        [0.37, 1.08, 0.04],
        [0.66, 0.35, 0.04],
      ],
      '#596066',
    ),
    wheels(stage, at, [-0.66, 0.66], 0.31, 0.05),
    part(
      [
        [-0.45, 0.3, 0.13],
        [-0.4, 0.68, 0.13],
        [0.3, 0.7, 0.13],
        [0.25, 0.3, 0.13],
      ],
      '#4a5055',
    ),
    part(body, colour),
    scooter
      ? part(
          [
            [0.25, 0.32, 0.19],
            [0.32, 0.98, 0.19],
            [0.45, 0.98, 0.17],
            [0.5, 0.4, 0.17],
          ],
          colour,
        )
      : '',
    part(
      [
        [-0.78, 0.78, 0.13],
        [-0.75, 0.88, 0.14],
        [-0.05, 0.87, 0.14],
        [-0.05, 0.76, 0.13],
      ],
      '#202427',
    ),
    part(
      [
        [0.27, 1.06, 0.36],
        [0.27, 1.1, 0.36],
        [0.32, 1.1, 0.36],
        [0.32, 1.06, 0.36],
      ],
      '#2c3135',
    ),
  )
}
