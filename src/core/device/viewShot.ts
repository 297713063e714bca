import type { RefObject } from 'react'
import { PixelRatio, type View } from 'react-native'
import { captureRef } from 'react-native-view-shot'

/** How wide something has to be drawn to give a picture of so many pixels as it is, not enlarged. */
export const pointsFor = (widthPx: number) => widthPx / PixelRatio.get()

/**
 * Saves a drawn view as a PNG of this width and gives the file's address. The view needs
 * `collapsable={false}`, or there may be nothing to capture.
 */
export async function captureView(view: RefObject<View | null>, widthPx: number): Promise<string> {
  const drawn = view.current
  if (!drawn) throw new Error('There is nothing to capture yet.')
  const size = await new Promise<{ width: number; height: number }>((resolve) => {
    drawn.measure((_x, _y, width, height) => resolve({ width, height }))
  })
  return captureRef(view, {
    format: 'png',
    quality: 1,
    result: 'tmpfile',
    // Without a height, too, the width is ignored.
    width: widthPx,
    height: Math.round((widthPx * size.height) / size.width),
  })
}
