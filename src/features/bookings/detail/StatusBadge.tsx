import { StyleSheet, Text, View } from 'react-native'

import { radius, space, type } from '@/core/ui/theme'
import type { StatusLook } from '@/entities/booking/status'

export function StatusBadge({ look }: { look: StatusLook }) {
  return (
    <View style={[styles.pill, { backgroundColor: look.tint }]}>
      <Text aria-hidden style={[styles.icon, { color: look.color }]}>
        {look.icon}
      </Text>
      <Text style={[styles.label, { color: look.color }]}>{look.label}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    paddingHorizontal: space.md,
    paddingVertical: 5,
    borderRadius: radius.pill,
  },
  icon: { ...type.tag },
  label: { ...type.tag, letterSpacing: 0.5 },
})
