import type { ReactNode } from 'react'
import { Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { colors, radius, space } from './theme'

type BottomSheetProps = {
  visible: boolean
  /** The backdrop and the phone's back button call it. */
  onClose: () => void
  /** What a screen reader says of the backdrop. */
  closeLabel?: string
  /** Made anew each time the sheet opens: state in there begins afresh. */
  children: ReactNode
}

/** A panel of the screen's own that slides up over it. For a plain choice take `OptionSheet`. */
export function BottomSheet({
  visible,
  onClose,
  closeLabel = 'Close',
  children,
}: BottomSheetProps) {
  const { top, bottom } = useSafeAreaInsets()
  return (
    <Modal
      visible={visible}
      transparent
      animationType="slide"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <Pressable
        accessibilityRole="button"
        aria-label={closeLabel}
        onPress={onClose}
        style={[styles.backdrop, { minHeight: top + space.xxxl }]}
      />
      <View style={styles.sheet}>
        <View style={styles.handle} />
        <ScrollView
          key={visible ? 'open' : 'closed'}
          style={styles.content}
          contentContainerStyle={{
            paddingHorizontal: space.lg,
            paddingBottom: Math.max(bottom, space.lg),
          }}
        >
          {children}
        </ScrollView>
      </View>
    </Modal>
  )
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0,0,0,0.35)' },
  sheet: {
    flexShrink: 1,
    // Over the backdrop, which shows in the rounded corners.
    marginTop: -radius.lg,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
    backgroundColor: colors.white,
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginVertical: space.sm,
    borderRadius: 2,
    backgroundColor: colors.border,
  },
  content: { flexGrow: 0 },
})
