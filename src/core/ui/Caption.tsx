import { StyleSheet, Text } from 'react-native'

import { colors, font, type } from './theme'

/** The small line in capitals that names a card. */
export function Caption({ children, color = colors.muted }: { children: string; color?: string }) {
  return (
    <Text accessibilityRole="header" style={[styles.caption, { color }]}>
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  caption: { ...type.caption, fontFamily: font.bold, letterSpacing: 0.5 },
})
