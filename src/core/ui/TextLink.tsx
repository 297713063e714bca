import { StyleSheet, Text } from 'react-native'

import { Pressable } from './Pressable'
import { colors, font } from './theme'

/** A small press beside a field, such as "Show password". */
export const TextLink = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" hitSlop={12} onPress={onPress}>
    <Text style={styles.link}>{title}</Text>
  </Pressable>
)

const styles = StyleSheet.create({
  link: { fontFamily: font.semibold, fontSize: 14, lineHeight: 20, color: colors.forestLight },
})
