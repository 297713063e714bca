import type { TextProps } from 'react-native'

import { Prose } from './Prose'
import { type } from './theme'

type HeadingProps = Omit<TextProps, 'role'> & {
  size?: 'h1' | 'h2' | 'h3' | 'title' | 'label'
}

/** Names a page or a part of one. Screen readers jump from one heading to the next. */
export const Heading = ({ size = 'h3', style, ...text }: HeadingProps) => (
  <Prose {...text} role="heading" style={[type[size], style]} />
)
