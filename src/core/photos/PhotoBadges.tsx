import { StyleSheet, Text, View } from 'react-native'

import { lightShadow } from '@/core/ui/shadow'
import { colors, radius, space, type } from '@/core/ui/theme'

/** White on the colour of offers, for a discount. */
export const OFFER_LOOK = { color: colors.white, fill: colors.good } as const

export type PhotoBadge = { text: string; color?: string; fill?: string }

/** The few facts that matter most, over the top left corner of a photo. */
export const PhotoBadges = ({ badges }: { badges: readonly PhotoBadge[] }) => (
  <View style={styles.corner}>
    {badges.map(({ text, color = colors.ink, fill = colors.white }) => (
      <View key={text} style={[styles.badge, { backgroundColor: fill }]}>
        {/* On a narrow tile there is no room for letters that grow in full. */}
        <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[styles.text, { color }]}>
          {text}
        </Text>
      </View>
    ))}
  </View>
)

const styles = StyleSheet.create({
  corner: {
    position: 'absolute',
    top: 10,
    left: 10,
    // Clear of the heart in the other corner.
    right: 40,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: space.xs,
  },
  badge: {
    maxWidth: '100%',
    paddingHorizontal: space.sm,
    paddingVertical: 3,
    borderRadius: radius.pill,
    ...lightShadow,
  },
  text: type.tag,
})
