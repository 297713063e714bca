import { StyleSheet, View } from 'react-native'

import { colors, radius, space } from '@/core/ui/theme'

const BLOCKS = [1, 2, 3]

/** Holds the room of a list of places while it loads. */
export const ListingSkeleton = () => (
  <View accessible aria-label="Loading places" style={styles.list}>
    {BLOCKS.map((block) => (
      <View key={block} style={styles.block}>
        <View style={styles.photo} />
        <View style={[styles.bar, { width: '70%', height: 14 }]} />
        <View style={[styles.bar, { width: '45%', height: 12 }]} />
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  list: { gap: 20 },
  block: { gap: space.sm },
  photo: { height: 190, borderRadius: radius.md, backgroundColor: colors.border },
  bar: { borderRadius: radius.sm, backgroundColor: colors.border },
})
