import { Children } from 'react'
import { Text, type TextProps } from 'react-native'

import { withWholeAmounts } from '@/core/format/lines'

const isPlain = (part: unknown) => typeof part === 'string' || typeof part === 'number'

/** A text in which amounts, dates and the like stay on one line, however it wraps. */
export function Prose({ children, ...text }: TextProps) {
  const parts = Children.toArray(children)
  return (
    <Text {...text}>
      {parts.every(isPlain)
        ? withWholeAmounts(parts.join(''))
        : Children.map(children, (part) =>
            typeof part === 'string' ? withWholeAmounts(part) : part,
          )}
    </Text>
  )
}
