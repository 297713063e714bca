import { StyleSheet, View } from 'react-native'

import { colors } from '@/core/ui/theme'

import { DOT } from './pinsWithRoom'

/** A pin that has no room for words at this scale. */
export const MapDot = ({ color }: { color: string }) => (
  <View style={styles.place}>
    <View style={[styles.dot, { backgroundColor: color }]} />
  </View>
)

const styles = StyleSheet.create({
  place: { padding: 6, paddingBottom: 0 },
  dot: { ...DOT, borderWidth: 2, borderColor: colors.white, borderRadius: 7 },
})
