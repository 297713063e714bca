import { StyleSheet, Text } from 'react-native'

import { colors, radius, space, type } from '@/core/ui/theme'

/** One thing to know about a game. Several stand in a row that wraps. */
export const Fact = ({ icon, text }: { icon: string; text: string }) => (
  <Text numberOfLines={1} style={styles.fact}>
    {`${icon} ${text}`}
  </Text>
)

const styles = StyleSheet.create({
  fact: {
    ...type.caption,
    maxWidth: '100%',
    paddingHorizontal: space.sm,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
    overflow: 'hidden',
    color: colors.ink,
    backgroundColor: colors.page,
  },
})
