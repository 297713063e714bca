import { StyleSheet, Text, View } from 'react-native'

import type { BookingStatus } from '@/core/api/records/booking'
import { radius, space, type } from '@/core/ui/theme'
import { STATUS } from '@/entities/booking/status'

type StatusBadgeProps = {
  status: BookingStatus
  /** In place of the status's own words; its sign and colours stay. */
  label?: string
}

export function StatusBadge({ status, label }: StatusBadgeProps) {
  const look = STATUS[status]
  return (
    <View style={[styles.pill, { backgroundColor: look.tint }]}>
      <Text aria-hidden style={[styles.icon, { color: look.color }]}>
        {look.icon}
      </Text>
      <Text style={[styles.label, { color: look.color }]}>{label ?? look.label}</Text>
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
