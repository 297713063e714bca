import type { ReactNode } from 'react'
import { Modal, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { KeyboardView } from './KeyboardView'
import { Pressable } from './Pressable'
import { tapsStay } from './tapsStay'
import { colors, radius, space } from './theme'

type SlideUpProps = {
  visible: boolean
  /** The backdrop and the phone's back button call it. */
  onClose: () => void
  /** What a screen reader says of the backdrop. */
  closeLabel?: string
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** What all sheets share: a white panel that comes up from below, over a dimmed screen. */
export function SlideUp({ visible, onClose, closeLabel = 'Close', style, children }: SlideUpProps) {
  const { top } = useSafeAreaInsets()
  return (
    <Modal
      visible={visible}
      transparent
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <KeyboardView>
        <Pressable
          role="button"
          aria-label={closeLabel}
          onPress={onClose}
          style={[styles.backdrop, { minHeight: top + space.xxxl }]}
        />
        <View {...tapsStay} style={[styles.sheet, style]}>
          {children}
        </View>
      </KeyboardView>
    </Modal>
  )
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(17,24,20,0.45)' },
  sheet: {
    flexShrink: 1,
    // Over the backdrop, which shows in the rounded corners.
    marginTop: -radius.lg,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
    backgroundColor: colors.white,
  },
})
