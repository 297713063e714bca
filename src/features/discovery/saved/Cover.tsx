import { StyleSheet, Text, View } from 'react-native'

import { Picture } from '@/core/ui/Picture'
import { colors, emoji, radius } from '@/core/ui/theme'

/** A list's picture, or a heart while nothing in it has one. */
export const Cover = ({ path, size }: { path?: string | null; size: number }) => (
  <View style={[styles.cover, { width: size, height: size }]}>
    {path ? (
      <Picture path={path} style={StyleSheet.absoluteFill} />
    ) : (
      <Text style={[styles.heart, emoji(Math.min(40, size / 2))]}>♡</Text>
    )}
  </View>
)

const styles = StyleSheet.create({
  cover: {
    borderRadius: radius.md,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.page,
  },
  heart: { color: colors.muted },
})
