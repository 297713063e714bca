import { StyleSheet, Text, View } from 'react-native'

import { countOf } from '@/core/format/figures'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, space, type } from '@/core/ui/theme'

type StarPickerProps = {
  label: string
  /** 0 before anything is chosen. */
  value: number
  onChange: (stars: number) => void
}

export function StarPicker({ label, value, onChange }: StarPickerProps) {
  return (
    <View role="group" aria-label={label}>
      <Text style={type.label}>{label}</Text>
      <View style={styles.stars}>
        {[1, 2, 3, 4, 5].map((star) => (
          <Pressable
            key={star}
            role="button"
            aria-label={countOf(star, 'star')}
            aria-selected={star === value}
            hitSlop={6}
            onPress={() => onChange(star)}
          >
            <Text style={[styles.star, star <= value && styles.filled]}>★</Text>
          </Pressable>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  stars: { flexDirection: 'row', gap: space.md },
  star: { ...emoji(34), color: colors.noStar },
  filled: { color: colors.star },
})
