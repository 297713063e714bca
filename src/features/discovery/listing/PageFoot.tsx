import { useState, type ReactNode } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { inNarrowLines } from '@/core/format/lines'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useToastsAbove } from '@/core/ui/toast'

/** "KES 34,700/day" on one line. */
const PRICE_WIDTH = 140

type PageFootProps = {
  price: string
  /** What the price is for, and what it includes. */
  caption: string
  /** What stands in the way of going on. */
  problem?: string
  /** A tap anywhere, also on the grey button: leads to what is still to be chosen. */
  onPress?: () => void
  /** The way in. */
  children?: ReactNode
}

/** At the foot of a place's page, always in sight: its price and what can be done. */
export function PageFoot({ price, caption, problem, onPress, children }: PageFootProps) {
  const [height, setHeight] = useState(0)
  useToastsAbove(height)
  const { fontScale } = useWindowDimensions()
  return (
    <Pressable
      accessible={false}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      onPress={onPress}
      style={styles.foot}
    >
      <ErrorText>{problem}</ErrorText>
      <View style={styles.row}>
        <Live style={[styles.words, { minWidth: PRICE_WIDTH * fontScale }]}>
          {price ? <Prose style={styles.price}>{inNarrowLines(price)}</Prose> : null}
          <Prose style={type.caption}>{caption}</Prose>
        </Live>
        {children}
      </View>
    </Pressable>
  )
}

type BarButtonProps = {
  title: string
  loading?: boolean
  disabled?: boolean
  onPress?: () => void
}

/** The way in, beside the price. */
export function BarButton({ title, disabled, ...button }: BarButtonProps) {
  const t = useT()
  return (
    <Button
      title={t(title)}
      disabled={disabled}
      // A browser's disabled button would keep the tap from the bar.
      style={[styles.button, disabled && { pointerEvents: 'none' }]}
      {...button}
    />
  )
}

const styles = StyleSheet.create({
  // As wide as most of its titles, so that it keeps its size while it is busy.
  button: { minWidth: 104, marginLeft: 'auto', paddingHorizontal: space.lg },
  foot: {
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
  // Beside large letters there is no room for the button: it goes below them.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md },
  words: { flex: 1, gap: space.xs / 2 },
  price: { ...type.h2, fontVariant: ['tabular-nums'] },
})
