import type { SVGProps } from 'react'

/** A browser knows all of these by itself, and draws them far sooner than a library would. */
export const Circle = 'circle'
export const ClipPath = 'clipPath'
export const Defs = 'defs'
export const G = 'g'
export const Path = 'path'
export const Rect = 'rect'

type DrawingProps = SVGProps<SVGSVGElement> & {
  accessibilityRole?: 'image'
  accessibilityLabel?: string
}

export const Svg = ({ accessibilityRole: role, accessibilityLabel, ...drawing }: DrawingProps) => (
  <svg {...drawing} role={role && 'img'} aria-label={accessibilityLabel} />
)
