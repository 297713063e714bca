import { HeaderHeightContext } from 'expo-router/react-navigation'
import { useContext, useEffect, useState, type ReactNode } from 'react'
import {
  Keyboard,
  KeyboardAvoidingView,
  StyleSheet,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native'

import { useBottomInset } from './bottomInset'

type KeyboardViewProps = {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
  /** Keeps the content clear of the system navigation area while the keyboard is down. */
  safeBottom?: boolean
}

/** Keeps its content above the software keyboard. Wrap a form's `Screen` or list in it. */
export function KeyboardView({ children, style, safeBottom = false }: KeyboardViewProps) {
  // A context, not useHeaderHeight(): that one throws on screens without a header.
  const headerHeight = useContext(HeaderHeightContext) ?? 0
  const bottom = useBottomInset()
  const keyboardShown = useKeyboardShown()

  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={headerHeight}
      style={[styles.fill, style]}
    >
      {children}
      {safeBottom && !keyboardShown && <View style={{ height: bottom }} />}
    </KeyboardAvoidingView>
  )
}

function useKeyboardShown(): boolean {
  const [shown, setShown] = useState(false)
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setShown(false)),
    ]
    return () => listeners.forEach((listener) => listener.remove())
  }, [])
  return shown
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
