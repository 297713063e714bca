import type { RefObject } from 'react'
import type { View } from 'react-native'

/** How wide something has to be drawn to give a picture of so many pixels as it is, not enlarged. */
export const pointsFor = (widthPx: number) => widthPx

/** Draws a view as a PNG of this width and gives it as a data address. */
export async function captureView(view: RefObject<View | null>, widthPx: number): Promise<string> {
  const drawn = view.current as unknown as HTMLElement | null
  if (!drawn) throw new Error('There is nothing to capture yet.')
  // Letters come when they are first needed.
  await document.fonts.ready
  const { default: html2canvas } = await import('html2canvas')
  const canvas = await html2canvas(drawn, {
    scale: widthPx / drawn.offsetWidth,
    useCORS: true,
    // It draws a copy of the page, which would measure the texts in other letters.
    onclone: (copy) => document.fonts.forEach((font) => copy.fonts.add(font)),
  })
  return canvas.toDataURL('image/png')
}
