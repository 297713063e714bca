import type { ReactNode, RefObject } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { SafeAreaView, type Edge } from 'react-native-safe-area-context'

import { useBottomInset } from './bottomInset'
import { PullToRefresh } from './PullToRefresh'
import { colors, space } from './theme'

type ScreenProps = {
  children?: ReactNode
  /** False for content that scrolls by itself, such as a list. */
  scroll?: boolean
  padded?: boolean
  /** The edges kept clear of the system bars. Under a navigation header leave out "top". */
  edges?: readonly Edge[]
  background?: string
  /** For pages that lead to a part of theirs. */
  page?: RefObject<ScrollView | null>
  /** Loads the page anew when it is pulled. */
  onRefresh?: () => Promise<unknown>
}

export function Screen({
  children,
  scroll = true,
  padded = true,
  edges = ['top', 'bottom'],
  background = colors.white,
  page,
  onRefresh,
}: ScreenProps) {
  const bottom = useBottomInset()
  const paddingBottom = edges.includes('bottom') ? bottom : 0
  return (
    <SafeAreaView
      edges={edges.filter((edge) => edge !== 'bottom')}
      style={[styles.fill, { backgroundColor: background, paddingBottom }]}
    >
      {scroll ? (
        <ScrollView
          ref={page}
          style={styles.fill}
          contentContainerStyle={[styles.grow, padded && styles.padded]}
          keyboardShouldPersistTaps="handled"
          refreshControl={onRefresh && <PullToRefresh onRefresh={onRefresh} />}
        >
          {children}
        </ScrollView>
      ) : (
        <View style={[styles.fill, padded && styles.padded]}>{children}</View>
      )}
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  grow: { flexGrow: 1 },
  padded: { paddingHorizontal: space.lg, paddingTop: space.xl, paddingBottom: space.lg },
})
