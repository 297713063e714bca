import type { ComponentProps } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { SlideUp } from './SlideUp'
import { colors, space } from './theme'

/** Shows that a sheet can be put away. */
export const SheetHandle = () => <View style={styles.handle} />

/**
 * A panel of the screen's own that slides up over it. Its children are made anew each time it
 * opens: state in there begins afresh. For a plain choice take `OptionSheet`.
 */
export function BottomSheet({ children, ...sheet }: Omit<ComponentProps<typeof SlideUp>, 'style'>) {
  const { bottom } = useSafeAreaInsets()
  return (
    <SlideUp {...sheet}>
      <SheetHandle />
      <ScrollView
        key={sheet.visible ? 'open' : 'closed'}
        style={styles.content}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          paddingHorizontal: space.lg,
          paddingBottom: Math.max(bottom, space.lg),
        }}
      >
        {children}
      </ScrollView>
    </SlideUp>
  )
}

const styles = StyleSheet.create({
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
