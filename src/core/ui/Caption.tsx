import { StyleSheet } from 'react-native'

import { Heading } from './Heading'
import { colors, type } from './theme'

/** The small line in capitals that names a card. */
export function Caption({ children, color = colors.muted }: { children: string; color?: string }) {
  return <Heading style={[styles.caption, { color }]}>{children}</Heading>
}

const styles = StyleSheet.create({
  caption: type.capitals,
})
