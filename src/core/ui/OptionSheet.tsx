import { ScrollView, StyleSheet, Text } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Heading } from './Heading'
import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { SlideUp } from './SlideUp'
import { colors, font, radius, space, type } from './theme'

type OptionSheetProps<Key extends string> = {
  visible: boolean
  title: string
  options: readonly { key: Key; label: string }[]
  /** Called after `onClose`. */
  onPick: (key: Key) => void
  onClose: () => void
}

/** A bottom sheet with a list of choices and "Cancel". */
export function OptionSheet<Key extends string>({
  visible,
  title,
  options,
  onPick,
  onClose,
}: OptionSheetProps<Key>) {
  const { bottom } = useSafeAreaInsets()
  return (
    <SlideUp
      visible={visible}
      onClose={onClose}
      style={{ paddingTop: space.lg, paddingBottom: Math.max(bottom, space.lg) }}
    >
      <Heading style={styles.title}>{title}</Heading>
      <ScrollView style={styles.options}>
        {options.map(({ key, label }, index) => (
          <Pressable
            key={key}
            role="button"
            style={({ pressed }) => [
              styles.option,
              index > 0 && styles.rule,
              pressed && styles.highlight,
            ]}
            onPress={() => {
              onClose()
              onPick(key)
            }}
          >
            <Prose style={styles.label}>{label}</Prose>
          </Pressable>
        ))}
      </ScrollView>
      <Pressable
        role="button"
        style={({ pressed }) => [styles.cancel, pressed && styles.dimmed]}
        onPress={onClose}
      >
        <Text style={styles.cancelLabel}>Cancel</Text>
      </Pressable>
    </SlideUp>
  )
}

const styles = StyleSheet.create({
  title: {
    ...type.caption,
    fontFamily: font.medium,
    textAlign: 'center',
    paddingHorizontal: space.xl,
    paddingBottom: space.sm,
  },
  options: { flexGrow: 0 },
  option: {
    minHeight: 54,
    justifyContent: 'center',
    paddingHorizontal: space.xl,
    paddingVertical: space.md,
  },
  rule: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  highlight: { backgroundColor: colors.forestTint },
  label: { ...type.body, fontFamily: font.medium },
  cancel: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: space.sm,
    marginHorizontal: space.lg,
    borderRadius: radius.md,
    backgroundColor: colors.page,
  },
  dimmed: { opacity: 0.6 },
  cancelLabel: { ...type.body, fontFamily: font.bold },
})
