import { useRef, useState, type ReactNode, type RefObject } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { useBottomInset } from './bottomInset'
import { Locked } from './locked'
import { PullToRefresh } from './PullToRefresh'
import { colors, space } from './theme'
import { useToastsAbove } from './toast'

type Part = { children: ReactNode }

/** A page whose button stays in sight: `BarContent` scrolls, a `BottomBar` below it doesn't. */
export const BarPage = ({ children }: Part) => <View style={styles.page}>{children}</View>

type BarContentProps = Part & {
  /** Shows its end when the bar grows, for a bar that belongs to what somebody has pressed there. */
  showsEnd?: boolean
  /** While a form is sent whose page goes with it. */
  locked?: boolean
  /** For pages that lead to a part of theirs. */
  scroll?: RefObject<ScrollView | null>
  /** Loads the page anew when it is pulled. */
  onRefresh?: () => Promise<unknown>
}

export function BarContent({
  children,
  showsEnd = false,
  locked = false,
  scroll,
  onRefresh,
}: BarContentProps) {
  const own = useRef<ScrollView>(null)
  const page = scroll ?? own
  return (
    <ScrollView
      ref={page}
      onLayout={() => showsEnd && page.current?.scrollToEnd()}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
      refreshControl={onRefresh && <PullToRefresh onRefresh={onRefresh} />}
    >
      <Locked value={locked}>{children}</Locked>
    </ScrollView>
  )
}

/** Stays in reach while the content scrolls: the button that goes on, and what is wrong with it. */
export function BottomBar({ children }: Part) {
  const [height, setHeight] = useState(0)
  useToastsAbove(height)
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.bar, { paddingBottom: space.sm + useBottomInset() }]}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  content: { gap: space.lg, padding: space.lg, paddingBottom: space.xxl },
  bar: {
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingTop: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
})
