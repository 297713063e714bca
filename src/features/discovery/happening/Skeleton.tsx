import { StyleSheet, View } from 'react-native'

import { colors, radius, space } from '@/core/ui/theme'

/** Stands where cards will, while the first ones are on their way. */
export const Skeleton = () => (
  <View aria-label="Loading" role="progressbar" style={styles.list}>
    {[1, 0.8, 0.6, 0.4].map((opacity) => (
      <View key={opacity} style={[styles.card, { opacity }]}>
        <View style={styles.thumb} />
        <View style={styles.bars}>
          <View style={[styles.bar, { width: '30%' }]} />
          <View style={[styles.bar, styles.tall, { width: '85%' }]} />
          <View style={[styles.bar, { width: '60%' }]} />
        </View>
      </View>
    ))}
  </View>
)

/**
 * Thumb size, padding and gap repeat those of HappeningCard. Keep them in step, or the content
 * will jump when real cards take over.
 */
const styles = StyleSheet.create({
  list: { gap: space.md, paddingHorizontal: space.lg, paddingTop: space.sm },
  card: { flexDirection: 'row', gap: space.md, padding: space.md },
  thumb: { width: 80, height: 80, borderRadius: radius.md, backgroundColor: colors.page },
  bars: { flex: 1, justifyContent: 'center', gap: space.sm },
  bar: { height: 10, borderRadius: radius.sm, backgroundColor: colors.page },
  tall: { height: 16 },
})
