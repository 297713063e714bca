import { createContext, use } from 'react'
import { Text, type TextStyle } from 'react-native'

import { colors, font } from '@/core/ui/theme'

import { sizeFor } from './fit'

/** All sizes on a card are those of one that is so many points wide. */
export const DESIGN_WIDTH = 360
export const PADDING = 22
export const INSIDE = DESIGN_WIDTH - 2 * PADDING

/** What one of them measures on the card that is being drawn. */
export const Unit = createContext(1)

const LINE_HEIGHT = 1.3

/** `allowFontScaling` is for phones only, a browser has to be told. */
const OWN_SIZE = { textSizeAdjust: '100%' } as object

type LineProps = {
  children: string
  size: number
  /** What it has room in. */
  width?: number
  lines?: number
  face?: keyof typeof font
  color?: string
  align?: TextStyle['textAlign']
  spacing?: number
}

/** Words on a card. They shrink until all of them have room, and the phone's text size is not theirs. */
export function Line({
  children,
  size,
  width = INSIDE,
  lines = 1,
  face = 'medium',
  color = colors.border,
  align = 'center',
  spacing = 0,
}: LineProps) {
  const unit = use(Unit)
  const fontSize = sizeFor([children], { size, width, lines }) * unit
  return (
    <Text
      allowFontScaling={false}
      style={[
        OWN_SIZE,
        {
          fontFamily: font[face],
          fontSize,
          lineHeight: fontSize * LINE_HEIGHT,
          letterSpacing: spacing * unit,
          textAlign: align,
          color,
        },
      ]}
    >
      {children}
    </Text>
  )
}
