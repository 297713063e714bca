/** Metres: right, up, away from the one who looks. */
export type Vec = readonly [x: number, y: number, z: number]

export const minus = (a: Vec, b: Vec): Vec => [a[0] - b[0], a[1] - b[1], a[2] - b[2]]
export const dot = (a: Vec, b: Vec): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
export const cross = (a: Vec, b: Vec): Vec => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
]
export const times = (a: Vec, factor: number): Vec => [a[0] * factor, a[1] * factor, a[2] * factor]
export const unit = (a: Vec): Vec => times(a, 1 / (Math.hypot(...a) || 1))
export const between = (a: Vec, b: Vec, share: number): Vec => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
]
export const middleOf = (points: readonly Vec[]): Vec =>
  times(
    points.reduce<Vec>((sum, p) => [sum[0] + p[0], sum[1] + p[1], sum[2] + p[2]], [0, 0, 0]),
    1 / points.length,
  )

type OnGround = readonly [x: number, z: number]

/** The corners of a wall between two points on the ground. */
export const upright = (
  [ax, az]: OnGround,
  [bx, bz]: OnGround,
  from: number,
  to: number,
): Vec[] => [
  [ax, from, az],
  [bx, from, bz],
  [bx, to, bz],
  [ax, to, az],
]

/** The corners of a level rectangle, by its middle. */
export const level = (x: number, z: number, width: number, depth: number, y = 0): Vec[] => [
  [x - width / 2, y, z - depth / 2],
  [x + width / 2, y, z - depth / 2],
  [x + width / 2, y, z + depth / 2],
  [x - width / 2, y, z + depth / 2],
]
