import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { withWholeAmounts } from '@/core/format'

import { colors, space, type } from './theme'

/** A message about something that went wrong, which a screen reader announces when it appears. */
export function ErrorText({ children }: { children?: ReactNode }) {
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
