import { StyleSheet } from 'react-native'

import { colors, radius, space } from '@/core/ui/theme'

/** What holds something that was said: on the right where the reader said it. */
export const bubble = (mine: boolean) => [styles.bubble, mine ? styles.mine : styles.theirs]

const styles = StyleSheet.create({
  bubble: {
    maxWidth: '82%',
    marginTop: space.sm,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
    borderRadius: radius.lg,
  },
  mine: {
    alignSelf: 'flex-end',
    backgroundColor: colors.forest,
    borderTopRightRadius: space.xs,
  },
  theirs: {
    alignSelf: 'flex-start',
    backgroundColor: colors.white,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    borderTopLeftRadius: space.xs,
  },
})
