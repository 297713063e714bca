/** Width ÷ height of the places that show listing photos. */
export const FRAMES = { card: 16 / 9, hero: 1.5, thumb: 1 } as const

/** How far a photo's shape may be from its frame's and still fill it. */
const FITTING_FACTOR = 1.2

type Pixels = number | null | undefined

/** Whether a photo fills the frame without losing much. One of unknown size is taken to. */
export function fitsFrame(width: Pixels, height: Pixels, ratio: number): boolean {
  if (!width || !height) return true
  return Math.abs(Math.log(width / height / ratio)) < Math.log(FITTING_FACTOR)
}

export function isPortrait(width: Pixels, height: Pixels): boolean {
  return Boolean(width && height && height > 1.05 * width)
}
