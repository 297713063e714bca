import { StyleSheet } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { colors, font } from '@/core/ui/theme'

/** What a header has room for, also with large letters. */
const SHORT = 16

/** The options of a screen whose header names a place: a long one takes two lines. */
export const longTitle = (title: string) => ({
  title,
  ...(title.length > SHORT && {
    headerTitle: () => (
      <Heading numberOfLines={2} maxFontSizeMultiplier={1.3} style={styles.title}>
        {title}
      </Heading>
    ),
  }),
})

const styles = StyleSheet.create({
  title: { fontFamily: font.heading, fontSize: 16, lineHeight: 20, color: colors.ink },
})
