import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { useKeyboardHeight } from './keyboardHeight'

type KeyboardViewProps = {
  children: ReactNode
  /** False for what is covered anyway, which needn't be laid out again. */
  inFront?: boolean
}

/**
 * Keeps all in it above the keyboard. It has to reach the foot of the window. Each screen of a stack
 * and each sheet stands in one already.
 */
export function KeyboardView({ children, inFront = true }: KeyboardViewProps) {
  const height = useKeyboardHeight()
  return <View style={[styles.fill, { paddingBottom: inFront ? height : 0 }]}>{children}</View>
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
