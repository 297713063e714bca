import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'

type HeroStatProps = {
  value: string | number
  label: string
  /** Left out where there is nothing behind it. */
  onPress?: () => void
  dot?: string
}

/** One figure on the dark card of somebody’s profile, and the way to what is behind it. */
export function HeroStat({ value, label, onPress, dot }: HeroStatProps) {
  return (
    <Pressable
      role={onPress && 'button'}
      disabled={!onPress}
      aria-label={`${value} ${label}`}
      onPress={onPress}
      style={styles.stat}
    >
      <View style={styles.line}>
        {dot ? <View style={[styles.dot, { backgroundColor: dot }]} /> : null}
        <Text style={styles.value}>{value}</Text>
      </View>
      <Text
        numberOfLines={1}
        // Four of them share the width of a phone, also with large letters.
        adjustsFontSizeToFit
        maxFontSizeMultiplier={1.2}
        style={styles.label}
      >
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  // As wide as its words: the longest two would touch on a small phone.
  stat: { flexGrow: 1, flexShrink: 1, alignItems: 'center', minHeight: 44 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1, borderColor: colors.white },
  value: { ...type.figure, color: colors.white },
  label: { ...type.tiny, color: colors.softWhite },
})
