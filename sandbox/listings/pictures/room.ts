import type { Dice } from '../dice'
import { mix, shade } from './colour'
import { LIGHTS, type Light } from './light'
import { createStage, type Patch, type Stage } from './stage'
import { level, upright, type Vec } from './vector'

export type RoomLook = {
  /** Metres; the one who looks stands at the open near end. */
  width: number
  depth: number
  height?: number
  wall: string
  floor: string
  /** Painted on the wall at the far end, from its foot's middle. */
  back?: readonly Patch[]
  /** How many windows the side walls have. */
  sideWindows?: number
}

/** Rooms have their lamps on, so evening only shows in the windows. */
const indoors = (light: Light): Light =>
  light.lampsOn
    ? { ...light, tint: '#c98a4b', strength: 0.16 }
    : { ...light, strength: light.strength / 2 }

/** A room seen from its door. */
export function createRoom(light: Light, dice: Dice, look: RoomLook): Stage {
  const { width, depth, height = 3, wall, floor, back = [], sideWindows = 0 } = look
  const [w, near] = [width / 2, -2]
  const eye: Vec = [(dice.next() - 0.5) * width * 0.5, height * (0.5 + dice.next() * 0.14), -3.4]
  // The far wall takes up most of the picture, whatever its size.
  const zoom = Math.min(1500, Math.max(700, (740 * (depth - eye[2])) / width))
  const stage = createStage(
    indoors(light),
    eye,
    [(dice.next() - 0.5) * 1.5, height * 0.36, depth],
    zoom,
  )
  const outside = light.lampsOn ? LIGHTS.night.sky[1] : mix(...light.sky, 0.6)

  const [middle, length] = [(near + depth) / 2, depth - near]
  stage.rug(0, middle, width, length, floor)
  for (let x = -w + 0.8; x < w; x += 0.8) stage.rug(x, middle, 0.03, length, shade(floor, 0.86))
  stage.lay(level(0, middle, width, length, height), shade(wall, 1.35))
  for (const side of [-w, w]) {
    stage.lay(upright([side, near], [side, depth], 0, height), shade(wall, side < 0 ? 0.88 : 0.95))
    for (let i = 0; i < sideWindows; i++) {
      const [from, to] = [(depth / sideWindows) * (i + 0.2), (depth / sideWindows) * (i + 0.8)]
      const glass = upright([side, from], [side, to], height * 0.3, height * 0.82)
      stage.lay(glass, outside)
    }
  }
  stage.lay(upright([w, depth], [-w, depth], 0, height), wall)
  for (const { x, y, w: wide, h, colour } of back) {
    stage.lay(upright([x + wide / 2, depth], [x - wide / 2, depth], y, y + h), colour)
  }
  return stage
}
