import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { Prose } from './Prose'
import { emoji, radius, space, tone, type } from './theme'

type NudgeProps = {
  /** An emoji. */
  icon: string
  title: string
  text: string
  /** Another one than ZUVO’s own. */
  look?: { color: string; tint: string }
  onPress: () => void
}

/** Invites people to something that they may not know of. */
export const Nudge = ({ icon, title, text, look = tone.forest, onPress }: NudgeProps) => (
  <Pressable
    role="button"
    aria-label={`${title}. ${text}`}
    onPress={onPress}
    style={({ pressed }) => [
      styles.nudge,
      { backgroundColor: look.tint },
      pressed && styles.pressed,
    ]}
  >
    <Text style={emoji(26)}>{icon}</Text>
    <View style={styles.texts}>
      <Prose style={type.title}>{title}</Prose>
      <Prose style={styles.text}>{text}</Prose>
    </View>
    <Text style={[type.h3, { color: look.color }]}>›</Text>
  </Pressable>
)

const styles = StyleSheet.create({
  nudge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderRadius: radius.lg,
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, gap: 2 },
  text: { ...type.caption, color: tone.grey.color },
})
