import { StyleSheet, Text, View } from 'react-native'

import { initialsOf } from '@/core/format/names'
import { colors, font } from '@/core/ui/theme'

/** A team's initials on a disc with a lime ring. Whoever shows it names the team beside it. */
export const TeamBadge = ({ name, size = 48 }: { name: string; size?: number }) => (
  <View aria-hidden style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }]}>
    <Text allowFontScaling={false} style={[styles.letters, { fontSize: size * 0.36 }]}>
      {initialsOf(name)}
    </Text>
  </View>
)

const styles = StyleSheet.create({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: colors.lime,
    backgroundColor: colors.forest,
  },
  letters: { fontFamily: font.display, color: colors.lime },
})
