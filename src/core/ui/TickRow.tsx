import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { colors, radius, space, type } from './theme'

/** The box alone, for a row that shows more than words. The row is the checkbox. */
export const TickBox = ({ on }: { on: boolean }) => (
  <View aria-hidden style={[styles.box, on && styles.on]}>
    {on ? <Text style={styles.tick}>✓</Text> : null}
  </View>
)

type TickRowProps = {
  /** What people say yes to. */
  children: string
  on: boolean
  onChange: (on: boolean) => void
}

/** Something to agree to, or to ask for. */
export const TickRow = ({ children, on, onChange }: TickRowProps) => (
  <Pressable
    role="checkbox"
    aria-checked={on}
    aria-label={children}
    repeats
    onPress={() => onChange(!on)}
    style={styles.row}
  >
    <TickBox on={on} />
    <Prose style={styles.text}>{children}</Prose>
  </Pressable>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 48 },
  text: { ...type.body, flex: 1 },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.muted,
    borderRadius: radius.sm,
    backgroundColor: colors.white,
  },
  on: { borderColor: colors.forest, backgroundColor: colors.forest },
  tick: { ...type.tag, color: colors.white },
})
