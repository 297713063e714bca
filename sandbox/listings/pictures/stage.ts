import { mix, shade } from './colour'
import type { Light } from './light'
import { between, cross, dot, level, middleOf, minus, unit, upright, type Vec } from './vector'

/** The paper that every picture is drawn on; the sizes are cut out of its middle. */
export const WIDTH = 1200
export const HEIGHT = 800

/** Nearer than this nothing is drawn. */
const NEAR_M = 0.4
const TO_SUN = unit([-0.45, 0.8, -0.5])

/** Something painted on a wall: its foot's middle from the wall's, and its size. */
export type Patch = { x: number; y: number; w: number; h: number; colour: string; lit?: boolean }
export type Face = { points: readonly Vec[]; colour: string; patches?: readonly Patch[] }
/** Where something stands, and how far it is turned, in radians. */
export type Spot = { x: number; z: number; y?: number; turn?: number }

/** A little theatre in perspective: put things on it, and what is near hides what is far. */
export function createStage(light: Light, eye: Vec, target: Vec, zoom = 900) {
  const forward = unit(minus(target, eye))
  const right = unit(cross([0, 1, 0], forward))
  const up = cross(forward, right)

  const laid: string[] = []
  const standing: { distance: number; svg: string }[] = []
  const glows: string[] = []

  const seen = (point: Vec): Vec => {
    const away = minus(point, eye)
    return [dot(away, right), dot(away, up), dot(away, forward)]
  }
  const onPaper = ([x, y, z]: Vec) =>
    [Math.round(WIDTH / 2 + (zoom * x) / z), Math.round(HEIGHT / 2 - (zoom * y) / z)] as const

  /** Cuts off what lies behind the one who looks. */
  const inFront = (points: readonly Vec[]): Vec[] =>
    points.flatMap((point, i) => {
      const next = points[(i + 1) % points.length] ?? point
      const isSeen = point[2] >= NEAR_M
      const kept = isSeen ? [point] : []
      if (isSeen === next[2] >= NEAR_M) return kept
      return [...kept, between(point, next, (NEAR_M - point[2]) / (next[2] - point[2]))]
    })

  const outline = (points: readonly Vec[]) => {
    const visible = inFront(points.map(seen))
    return visible.length < 3 ? '' : `M${visible.map((p) => onPaper(p).join(' ')).join('L')}Z`
  }
  /** Lamps take the evening's colour off what they shine on. */
  let underLamps = false
  const tone = (colour: string) =>
    mix(colour, light.tint, light.strength * (underLamps && light.lampsOn ? 0.3 : 1))

  /** In this very colour, whatever the light. */
  const paint = (points: readonly Vec[], colour: string, opacity = 1) => {
    const path = outline(points)
    const veil = opacity < 1 ? ` opacity="${opacity}"` : ''
    return path && `<path d="${path}" fill="${colour}"${veil}/>`
  }

  function patchOn([from, to]: readonly Vec[], { x, y, w, h, colour, lit }: Patch) {
    if (!from || !to) return { path: '', fill: colour }
    const length = Math.hypot(...minus(to, from))
    const at = (along: number, height: number): Vec => {
      const [px, py, pz] = between(from, to, 0.5 + along / length)
      return [px, py + height, pz]
    }
    const corners = [at(x - w / 2, y), at(x + w / 2, y), at(x + w / 2, y + h), at(x - w / 2, y + h)]
    return { path: outline(corners), fill: lit ? colour : tone(colour) }
  }

  /** What is painted on a wall, all of one colour in one go. */
  function patchesOn(points: readonly Vec[], patches: readonly Patch[]) {
    const byFill = new Map<string, string>()
    for (const patch of patches) {
      const { path, fill } = patchOn(points, patch)
      byFill.set(fill, (byFill.get(fill) ?? '') + path)
    }
    return [...byFill].map(([fill, path]) => path && `<path d="${path}" fill="${fill}"/>`).join('')
  }

  /** The sides of a solid that can be seen, lit by the sun. `inside` is any point within it. */
  const solid = (
    faces: readonly Face[],
    inside = middleOf(faces.flatMap(({ points }) => points)),
  ) =>
    faces
      .map(({ points, colour, patches = [] }) => {
        const [a, b, c] = points
        if (!a || !b || !c) return ''
        const either = unit(cross(minus(b, a), minus(c, a)))
        const outwards = dot(either, minus(a, inside)) < 0 ? -1 : 1
        if (outwards * dot(either, minus(eye, a)) <= 0) return ''
        const sunshine = Math.max(0, outwards * dot(either, TO_SUN))
        const lit = tone(shade(colour, 0.74 + 0.32 * sunshine))
        return paint(points, lit) + patchesOn(points, patches)
      })
      .join('')

  /** One thing made of several drawings, the first at the back. */
  const stand = (at: Vec, ...drawings: string[]) => {
    const svg = drawings.join('')
    if (svg) standing.push({ distance: Math.hypot(...minus(at, eye)), svg })
  }

  /** From a thing's own metres to the stage's. */
  const placed = ({ x, z, y = 0, turn = 0 }: Spot) => {
    const [sin, cos] = [Math.sin(turn), Math.cos(turn)]
    return ([px, py, pz]: Vec): Vec => [x + px * cos + pz * sin, y + py, z - px * sin + pz * cos]
  }

  const circle = (x: number, y: number, z: number, radius: number, corners = 14): Vec[] =>
    Array.from({ length: corners }, (_, i) => {
      const angle = (i / corners) * 2 * Math.PI
      return [x + radius * Math.cos(angle), y, z + radius * Math.sin(angle)]
    })

  /** A ball's place and size on paper, or null behind the one who looks. */
  const spotOf = (point: Vec, radius: number) => {
    const middle = seen(point)
    if (middle[2] < NEAR_M) return null
    const [cx, cy] = onPaper(middle)
    return { cx, cy, r: (zoom * radius) / middle[2] }
  }

  return {
    tone,
    paint,
    solid,
    stand,
    placed,
    circle,
    lampsOn: light.lampsOn,
    /** Where on paper the ground ends. */
    horizon: HEIGHT / 2 + (zoom * forward[1]) / Math.hypot(forward[0], forward[2]),

    /** Flat, over whatever was laid there before, and under all that stands. */
    lay: (points: readonly Vec[], colour: string, opacity = 1) => {
      laid.push(paint(points, tone(colour), opacity))
    },
    /** A rectangle on the ground, given by its middle. */
    rug: (x: number, z: number, width: number, depth: number, colour: string, opacity = 1) => {
      laid.push(paint(level(x, z, width, depth), tone(colour), opacity))
    },
    /** What is put on the stage by `draw` is lit by lamps once it gets dark. */
    lampLit: (draw: () => void) => {
      underLamps = true
      draw()
      underLamps = false
    },
    /** A circle painted on the ground with a line as wide as this. */
    ring: (x: number, z: number, radius: number, line: number, colour: string) => {
      const path =
        outline(circle(x, 0, z, radius, 32)) + outline(circle(x, 0, z, radius - line, 32))
      laid.push(`<path fill-rule="evenodd" d="${path}" fill="${tone(colour)}"/>`)
    },
    /** Upright and thin: a net, a pane of glass, a screen. */
    pane: (points: readonly Vec[], colour: string, opacity = 1, lit = false) =>
      stand(middleOf(points), paint(points, lit ? colour : tone(colour), opacity)),

    box: (
      at: Spot,
      [w, h, d]: Vec,
      colour: string,
      patches: (wall: number) => Patch[] = () => [],
    ) => {
      const [x, z] = [w / 2, d / 2]
      const faces = [
        { points: upright([-x, -z], [x, -z], 0, h), colour, patches: patches(w) },
        { points: upright([x, -z], [x, z], 0, h), colour, patches: patches(d) },
        { points: upright([x, z], [-x, z], 0, h), colour, patches: patches(w) },
        { points: upright([-x, z], [-x, -z], 0, h), colour, patches: patches(d) },
        { points: level(0, 0, w, d, h), colour },
        { points: level(0, 0, w, d), colour },
      ]
      const toStage = placed(at)
      const moved = faces.map((face) => ({ ...face, points: face.points.map(toStage) }))
      stand(toStage([0, h / 2, 0]), solid(moved))
    },
    /** A pot, a table, a parasol: round, with a width of its own at the foot and at the top. */
    round: ({ x, z, y = 0 }: Spot, [foot, height, top]: Vec, colour: string) => {
      const low = circle(x, y, z, foot)
      const high = circle(x, y + height, z, Math.max(top, 0.01))
      const walls = low.flatMap((a, i) => {
        const j = (i + 1) % low.length
        const [b, c, d] = [low[j], high[j], high[i]]
        return b && c && d ? [{ points: foot > 0 ? [a, b, c, d] : [d, c, a], colour }] : []
      })
      const lids = [high, low].map((points) => ({ points, colour: shade(colour, 1.1) }))
      stand([x, y + height / 2, z], solid([...walls, ...lids]))
    },
    ball: (at: Vec, radius: number, colour: string) => {
      const spot = spotOf(at, radius)
      if (!spot) return
      const { cx, cy, r } = spot
      const disc = (dx: number, dy: number, size: number, fill: string) =>
        `<circle cx="${Math.round(cx + dx * r)}" cy="${Math.round(cy + dy * r)}" r="${Math.round(size * r)}" fill="${fill}"/>`
      const [dark, bright] = [tone(shade(colour, 0.8)), tone(colour)]
      stand(at, disc(0, 0, 1, dark), disc(-0.16, -0.2, 0.76, bright))
    },
    /** The halo of a lamp, over everything. */
    glow: (at: Vec, radius: number, opacity = 1) => {
      const spot = spotOf(at, radius)
      if (!spot) return
      const { cx, cy, r } = spot
      glows.push(
        `<circle cx="${cx}" cy="${cy}" r="${Math.round(r)}" fill="url(#glow)" opacity="${opacity}"/>`,
      )
    },
    draw: (): string => {
      standing.sort((a, b) => b.distance - a.distance)
      return [...laid, ...standing.map(({ svg }) => svg), ...glows].join('')
    },
  }
}

export type Stage = ReturnType<typeof createStage>
