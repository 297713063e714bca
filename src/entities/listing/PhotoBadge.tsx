import { StyleSheet, Text, View } from 'react-native'

import { lightShadow } from '@/core/ui/shadow'
import { colors, radius, space, type } from '@/core/ui/theme'

type PhotoBadgeProps = { text: string; tone?: 'plain' | 'offer' }

/** The one fact that matters most, over the top left corner of a photo. */
export const PhotoBadge = ({ text, tone = 'plain' }: PhotoBadgeProps) => (
  <View style={[styles.badge, tone === 'offer' && styles.offer]}>
    <Text numberOfLines={1} style={[styles.text, tone === 'offer' && styles.offerText]}>
      {text}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 10,
    left: 10,
    // Clear of the heart in the other corner.
    maxWidth: '70%',
    paddingHorizontal: space.sm,
    paddingVertical: 3,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
    ...lightShadow,
  },
  offer: { backgroundColor: colors.success },
  text: type.tag,
  offerText: { color: colors.white },
})
