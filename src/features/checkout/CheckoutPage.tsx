import type { ReactNode } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { KeyboardView } from '@/core/ui/KeyboardView'
import { colors, space } from '@/core/ui/theme'

type Part = { children: ReactNode }

/** A step on the way to a paid booking: `CheckoutContent`, and below it a `CheckoutBar`. */
export const CheckoutPage = ({ children }: Part) => (
  <KeyboardView style={styles.page}>{children}</KeyboardView>
)

export const CheckoutContent = ({ children }: Part) => (
  <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
    {children}
  </ScrollView>
)

/** Stays in reach while the content scrolls: the button that goes on, and what is wrong with it. */
export const CheckoutBar = ({ children }: Part) => (
  <SafeAreaView edges={['bottom']} style={styles.bar}>
    {children}
  </SafeAreaView>
)

const styles = StyleSheet.create({
  page: { backgroundColor: colors.page },
  content: { gap: space.lg, padding: space.lg, paddingBottom: space.xxl },
  bar: {
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingTop: space.md,
    paddingBottom: space.sm,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
})
