/** The sizes that the app asks for, in pixels. */
export const FRAMES = {
  card: { width: 640, height: 360 },
  hero: { width: 900, height: 600 },
  full: { width: 1200, height: 800 },
  thumb: { width: 240, height: 240 },
} as const
export type Frame = keyof typeof FRAMES

export const isFrame = (name: string): name is Frame => name in FRAMES

/** The headers that a drawing is sent with. */
export const AS_PICTURE = {
  'content-type': 'image/svg+xml',
  'cache-control': 'public, max-age=86400',
}

/** Any paper of any place, as it lies on a table. */
export const PAPER_PATH = 'media/paper.svg'

/** Where a place's photos are, below the API's base. */
export const picturePaths = (listingId: string, index: number) =>
  pathsBelow(`media/places/${listingId}/${index}`)

export const activityPicturePaths = (activityId: string, index: number) =>
  pathsBelow(`media/activities/${activityId}/${index}`)

export function pathsBelow(folder: string): Record<Frame, string> {
  const path = (frame: Frame) => `${folder}/${frame}.svg`
  return { card: path('card'), hero: path('hero'), full: path('full'), thumb: path('thumb') }
}
