import { StyleSheet, Text, View } from 'react-native'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

type AlertRowProps = {
  title: string
  text: string
  look: { color: string; tint: string }
  onPress: () => void
}

/** Something above the bookings that waits for the person, and the way to it. */
export const AlertRow = ({ title, text, look: { color, tint }, onPress }: AlertRowProps) => (
  <Pressable
    role="button"
    onPress={onPress}
    style={({ pressed }) => [
      styles.alert,
      { borderLeftColor: color, backgroundColor: tint },
      pressed && styles.pressed,
    ]}
  >
    <View style={styles.texts}>
      <Text style={[type.link, { color }]}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
    </View>
    <Icon name="chevronRight" size={18} color={color} />
  </Pressable>
)

const styles = StyleSheet.create({
  alert: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    marginHorizontal: space.lg,
    padding: space.md,
    borderRadius: radius.sm,
    borderLeftWidth: 4,
  },
  pressed: { opacity: 0.8 },
  texts: { flex: 1, gap: 2 },
  text: { ...type.caption, color: colors.ink },
})
