import { StyleSheet, Text, View } from 'react-native'

import { initialsOf } from '@/core/format/names'
import { colors, font } from '@/core/ui/theme'

/** A word of a name, not the "&" between two. */
const isWord = (word: string) => /^[\p{L}\p{N}]/u.test(word)

/** A company's initials. Whoever shows it names the company beside it. */
export function CompanyBadge({ name, size = 40 }: { name: string; size?: number }) {
  const initials = initialsOf(name.trim().split(/\s+/).filter(isWord).join(' ')) || '?'
  const fontSize = size * (initials.length > 1 ? 0.36 : 0.44)
  return (
    <View
      aria-hidden
      style={[styles.square, { width: size, height: size, borderRadius: size * 0.24 }]}
    >
      <Text allowFontScaling={false} style={[styles.letters, { fontSize }]}>
        {initials}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  square: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.forest },
  letters: { fontFamily: font.bold, letterSpacing: 0.5, color: colors.lime },
})
