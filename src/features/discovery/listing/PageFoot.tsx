import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { ErrorText } from '@/core/ui/ErrorText'
import { colors, space, type } from '@/core/ui/theme'

type PageFootProps = {
  price: string
  /** What the price is for, and what it includes. */
  caption: string
  /** What stands in the way of going on. */
  problem?: string
  /** The way in. */
  children?: ReactNode
}

/** At the foot of a place's page, always in sight: its price and what can be done. */
export const PageFoot = ({ price, caption, problem, children }: PageFootProps) => (
  <View style={styles.foot}>
    {problem ? <ErrorText>{problem}</ErrorText> : null}
    <View style={styles.row}>
      <View aria-live="polite" style={styles.words}>
        {price ? <Text style={styles.price}>{price}</Text> : null}
        <Text numberOfLines={2} style={type.caption}>
          {caption}
        </Text>
      </View>
      {children}
    </View>
  </View>
)

const styles = StyleSheet.create({
  foot: {
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1, gap: space.xs / 2 },
  price: { ...type.h2, fontVariant: ['tabular-nums'] },
})
