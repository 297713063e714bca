import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { withWholeAmounts } from '@/core/format'

import { colors, space, type } from './theme'

/**
 * What went wrong, which a screen reader announces when it appears; nothing while there is nothing to
 * say.
 */
export function ErrorText({ children }: { children?: ReactNode }) {
  if (!children) return null
  return (
    <View aria-live="polite">
      <Text style={styles.text}>
        ⚠️ {typeof children === 'string' ? withWholeAmounts(children) : children}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  text: { ...type.bodyS, color: colors.error, marginTop: space.xs },
})
