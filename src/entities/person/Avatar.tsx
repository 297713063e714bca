import { StyleSheet, Text, View } from 'react-native'

import { initialsOf } from '@/core/format/names'
import { Picture } from '@/core/ui/Picture'
import { colors, font } from '@/core/ui/theme'

import { senderColor } from './senderColor'

type AvatarProps = {
  /** Chooses the colour, so that a person keeps theirs. */
  id: string
  name: string
  size?: number
  /** Their photo, as the server names it. */
  uri?: string | null
}

/**
 * A round picture of a person: their photo, or their initials. Whoever shows it names them beside it.
 */
export function Avatar({ id, name, size = 40, uri }: AvatarProps) {
  const round = { width: size, height: size, borderRadius: size / 2 }
  if (uri) return <Picture path={uri} style={round} />
  const initials = initialsOf(name) || '?'
  const fontSize = size * (initials.length > 1 ? 0.36 : 0.42)
  return (
    <View aria-hidden style={[round, styles.disc, { backgroundColor: senderColor(id) }]}>
      <Text allowFontScaling={false} style={[styles.letters, { fontSize }]}>
        {initials}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  letters: { fontFamily: font.bold, letterSpacing: 0.5, color: colors.white },
})
