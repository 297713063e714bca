import type { Listing } from '@/core/api/records/listing'

import { diceFor } from '../dice'
import { anyLight } from './light'
import { FRAMES, type Frame } from './paths'
import { pitch } from './scenes/sports'
import { HEIGHT, WIDTH } from './stage'

const GLOW =
  '<radialGradient id="glow"><stop offset="0" stop-color="#fff6d5" stop-opacity=".95"/><stop offset=".35" stop-color="#ffe6a0" stop-opacity=".4"/><stop offset="1" stop-color="#ffe6a0" stop-opacity="0"/></radialGradient>'

/** One of a place's photos, as SVG: always the same for the same place and number. */
export function drawPhoto({ id, title }: Listing, index: number, frame: Frame): string {
  const dice = diceFor(`${id} ${index}`)
  const drawing = pitch({ title, dice, light: anyLight(dice) })
  const { width, height } = FRAMES[frame]
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${WIDTH} ${HEIGHT}" preserveAspectRatio="xMidYMid slice"><defs>${GLOW}</defs>${drawing}</svg>`
}
