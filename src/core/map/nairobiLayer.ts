import L from 'leaflet'

import { font } from '@/core/ui/theme'

import { ground } from './mapStyle'
import { lakes, parks, places, rivers, roads, type Point } from './nairobi'

/** Pixels of a point: on the whole world at zoom 0, or inside the tile being drawn. */
type Pixel = { x: number; y: number }

const TILE_PX = 256
/** Tiles overlap by this much: at zooms between two whole ones a gap would show. */
const OVERLAP_PX = 1
/** A text that starts outside the tile can reach this far into it. */
const TEXT_REACH_PX = 120

const toWorld = ([lat, lng]: Point): Pixel => L.CRS.EPSG3857.latLngToPoint(L.latLng(lat, lng), 0)

const middleOf = (pixels: readonly Pixel[]): Pixel => ({
  x: pixels.reduce((sum, { x }) => sum + x, 0) / pixels.length,
  y: pixels.reduce((sum, { y }) => sum + y, 0) / pixels.length,
})

const worldParks = parks.map(({ name, label, outline }) => {
  const pixels = outline.map(toWorld)
  const xs = pixels.map(({ x }) => x)
  return {
    name,
    outline: pixels,
    label: label ? toWorld(label) : middleOf(pixels),
    width: Math.max(...xs) - Math.min(...xs),
  }
})
const worldLakes = lakes.map(({ outline }) => outline.map(toWorld))
const worldRivers = rivers.map((path) => path.map(toWorld))
const worldRoads = roads.map((road) => ({ ...road, path: road.path.map(toWorld) }))
const worldPlaces = places.map((place) => ({ ...place, at: toWorld(place.at) }))

const EDGE_COLOR = { highway: '#E4CFA3', main: '#E3DFD6', street: '#E9E5DD' } as const
/** Width in pixels at zoom 12. Roads grow more slowly than the land under them. */
const ROAD_PX = { highway: 3.6, main: 2.6, street: 1.6 } as const
const FIRST_ZOOM = { highway: 0, main: 10, street: 12 } as const

const SIDE_STREETS_FROM_ZOOM = 14
const HOUSES_FROM_ZOOM = 16
const HOUSE_COLOR = '#ECE8DF'
/** Side of a made-up block, in pixels of the world at zoom 0: some 200 m. */
const BLOCK = 42 / 2 ** 15
/** The made-up blocks lie a little askew, as the real ones do. */
const TILT_RAD = 0.21

/** The same number between 0 and 1 for the same block, whichever tile asks. */
function chance(column: number, row: number) {
  const wave = Math.sin(column * 127.1 + row * 311.7) * 43_758.5453
  return wave - Math.floor(wave)
}

/** One tile being drawn. */
class Sheet {
  private readonly scale: number

  constructor(
    private readonly pen: CanvasRenderingContext2D,
    private readonly tile: L.Coords,
  ) {
    this.scale = 2 ** tile.z
  }

  private place({ x, y }: Pixel): Pixel {
    return {
      x: x * this.scale - this.tile.x * TILE_PX + OVERLAP_PX,
      y: y * this.scale - this.tile.y * TILE_PX + OVERLAP_PX,
    }
  }

  /** A soft curve through every point, so that roads that share a point still meet. */
  private trace(path: readonly Pixel[], closed: boolean) {
    const points = path.map((point) => this.place(point))
    const count = points.length
    const at = (index: number) =>
      points.at(closed ? index % count : Math.min(Math.max(index, 0), count - 1)) ?? { x: 0, y: 0 }

    this.pen.beginPath()
    this.pen.moveTo(at(0).x, at(0).y)
    for (let i = 0; i < (closed ? count : count - 1); i++) {
      const [before, from, to, after] = [at(i - 1), at(i), at(i + 1), at(i + 2)]
      this.pen.bezierCurveTo(
        from.x + (to.x - before.x) / 6,
        from.y + (to.y - before.y) / 6,
        to.x - (after.x - from.x) / 6,
        to.y - (after.y - from.y) / 6,
        to.x,
        to.y,
      )
    }
  }

  private fill(outline: readonly Pixel[], color: string) {
    this.trace(outline, true)
    this.pen.fillStyle = color
    this.pen.fill()
  }

  private line(path: readonly Pixel[], color: string, width: number) {
    this.trace(path, false)
    this.pen.strokeStyle = color
    this.pen.lineWidth = width
    this.pen.stroke()
  }

  private text(words: string, at: Pixel, color: string, face: string, angle = 0) {
    const { x, y } = this.place(at)
    const reach = TILE_PX + TEXT_REACH_PX
    if (x < -TEXT_REACH_PX || y < -TEXT_REACH_PX || x > reach || y > reach) return
    this.pen.save()
    this.pen.translate(x, y)
    this.pen.rotate(angle)
    this.pen.font = face
    this.pen.strokeStyle = 'rgba(255, 255, 255, 0.9)'
    this.pen.lineWidth = 3
    this.pen.strokeText(words, 0, 0)
    this.pen.fillStyle = color
    this.pen.fillText(words, 0, 0)
    this.pen.restore()
  }

  private widthOf(kind: keyof typeof ROAD_PX) {
    return ROAD_PX[kind] * 2 ** ((this.tile.z - 12) * 0.5)
  }

  /** Without them a close-up would be an empty sheet, and nobody could tell that it moves. */
  private drawSideStreets() {
    const { z } = this.tile
    if (z < SIDE_STREETS_FROM_ZOOM) return
    const side = BLOCK * this.scale
    const [cos, sin] = [Math.cos(TILT_RAD), Math.sin(TILT_RAD)]
    const [left, top] = [this.tile.x * TILE_PX - OVERLAP_PX, this.tile.y * TILE_PX - OVERLAP_PX]
    const corners = [0, TILE_PX + 2].flatMap((dx) =>
      [0, TILE_PX + 2].map((dy) => ({
        column: ((left + dx) * cos + (top + dy) * sin) / side,
        row: ((top + dy) * cos - (left + dx) * sin) / side,
      })),
    )
    const columns = corners.map(({ column }) => column)
    const rows = corners.map(({ row }) => row)
    const [firstColumn, lastColumn] = [Math.floor(Math.min(...columns)) - 1, Math.max(...columns)]
    const [firstRow, lastRow] = [Math.floor(Math.min(...rows)) - 1, Math.max(...rows)]

    const point = (column: number, row: number): [number, number] => [
      (column * cos - row * sin) * side - left,
      (column * sin + row * cos) * side - top,
    ]
    const cornerOf = (column: number, row: number) => column + 0.7 * chance(column, row)
    const streets = new Path2D()
    const houses = new Path2D()
    for (let row = firstRow; row <= lastRow; row++) {
      streets.moveTo(...point(firstColumn, row))
      streets.lineTo(...point(lastColumn + 1, row))
      for (let column = firstColumn; column <= lastColumn; column++) {
        const corner = cornerOf(column, row)
        streets.moveTo(...point(corner, row))
        streets.lineTo(...point(corner, row + 1))

        if (z < HOUSES_FROM_ZOOM) continue
        const nextCorner = cornerOf(column + 1, row)
        for (let from = corner + 0.1; from + 0.2 < nextCorner; from += 0.26) {
          for (const front of [row + 0.14, row + 0.56]) {
            const [right, back] = [from + 0.16, front + 0.16 + 0.14 * chance(from, front)]
            houses.moveTo(...point(from, front))
            houses.lineTo(...point(right, front))
            houses.lineTo(...point(right, back))
            houses.lineTo(...point(from, back))
            houses.closePath()
          }
        }
      }
    }
    this.pen.strokeStyle = ground.road
    this.pen.lineWidth = 1.4 * 2 ** ((z - SIDE_STREETS_FROM_ZOOM) * 0.6)
    this.pen.stroke(streets)
    this.pen.fillStyle = HOUSE_COLOR
    this.pen.fill(houses)
  }

  private drawRoads() {
    const shown = worldRoads.filter(({ kind }) => this.tile.z >= FIRST_ZOOM[kind])
    for (const { kind, path } of shown) {
      this.line(path, EDGE_COLOR[kind], this.widthOf(kind) + 1.6)
    }
    for (const kind of ['street', 'main', 'highway'] as const) {
      const color = kind === 'highway' ? ground.highway : ground.road
      for (const road of shown) {
        if (road.kind === kind) this.line(road.path, color, this.widthOf(kind))
      }
    }
  }

  /** A road's name stands along each stretch that is long enough for it. */
  private drawRoadNames() {
    if (this.tile.z < 13) return
    for (const { name, path, kind } of worldRoads) {
      if (!name || this.tile.z < FIRST_ZOOM[kind] + 1) continue
      path.forEach((from, index) => {
        const to = path[index + 1]
        if (!to || Math.hypot(to.x - from.x, to.y - from.y) * this.scale < name.length * 6 + 60)
          return
        const [start, end] = from.x <= to.x ? [from, to] : [to, from]
        const angle = Math.atan2(end.y - start.y, end.x - start.x)
        this.text(
          name,
          middleOf([from, to]),
          ground.label,
          `10px ${font.medium}, sans-serif`,
          angle,
        )
      })
    }
  }

  private drawNames() {
    const { z } = this.tile
    for (const { name, label, width } of worldParks) {
      if (!name || z < 11 || width * this.scale < name.length * 5) continue
      this.text(name, label, '#6E8F62', `11px ${font.medium}, sans-serif`)
    }
    for (const { name, at, fromZoom } of worldPlaces) {
      if (z < fromZoom) continue
      const size = fromZoom <= 11 ? 13 : 12
      this.text(name, at, ground.label, `${size}px ${font.semibold}, sans-serif`)
    }
  }

  draw() {
    const whole = TILE_PX + 2 * OVERLAP_PX
    this.pen.fillStyle = ground.land
    this.pen.fillRect(0, 0, whole, whole)
    this.pen.lineCap = 'round'
    this.pen.lineJoin = 'round'
    this.pen.textAlign = 'center'
    this.pen.textBaseline = 'middle'

    this.drawSideStreets()
    for (const { outline } of worldParks) this.fill(outline, ground.park)
    for (const path of worldRivers) this.line(path, ground.water, this.widthOf('street'))
    for (const outline of worldLakes) this.fill(outline, ground.water)
    this.drawRoads()
    this.drawRoadNames()
    this.drawNames()
  }
}

/** Draws the ground tile by tile, as a map server would send it. */
export class NairobiLayer extends L.GridLayer {
  protected createTile(coords: L.Coords, done: L.DoneCallback): HTMLElement {
    const side = TILE_PX + 2 * OVERLAP_PX
    // Half as fine again as the screen: a tile is enlarged by up to that much between two zooms.
    const fineness = window.devicePixelRatio * 1.5
    const canvas = document.createElement('canvas')
    canvas.width = canvas.height = Math.round(side * fineness)
    Object.assign(canvas.style, {
      position: 'absolute',
      left: `${-OVERLAP_PX}px`,
      top: `${-OVERLAP_PX}px`,
      width: `${side}px`,
      height: `${side}px`,
    })
    const tile = document.createElement('div')
    tile.append(canvas)
    // One at a time, so that the map goes on moving while a dozen are drawn.
    setTimeout(() => {
      const pen = canvas.getContext('2d')
      pen?.scale(fineness, fineness)
      if (pen) new Sheet(pen, coords).draw()
      done(undefined, tile)
    })
    return tile
  }
}
