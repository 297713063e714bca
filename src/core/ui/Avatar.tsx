import { StyleSheet, Text, View } from 'react-native'

import { Picture } from './Picture'
import { font } from './theme'

/** Dark enough for white letters. */
const GROUNDS = ['#1B4332', '#B45309', '#1D4ED8', '#0D9488', '#7C3AED', '#BE185D', '#0369A1']

const groundOf = (id: string) =>
  GROUNDS[[...id].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % GROUNDS.length]

/** "asha wanjiru kamau" is "AW". */
export const initialsOf = (name: string) =>
  name
    .trim()
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => [...word][0]?.toUpperCase() ?? '')
    .join('')

type AvatarProps = {
  /** Chooses the colour, so that a person keeps theirs. */
  id: string
  name: string
  size?: number
  /** Their photo, as the server names it. */
  uri?: string | null
}

/** A round picture of a person: their photo, or their initials. */
export function Avatar({ id, name, size = 40, uri }: AvatarProps) {
  const round = { width: size, height: size, borderRadius: size / 2 }
  if (uri) return <Picture path={uri} style={round} />
  return (
    <View style={[round, styles.initials, { backgroundColor: groundOf(id) }]}>
      <Text style={[styles.letters, { fontSize: size * 0.4 }]}>{initialsOf(name) || '?'}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  initials: { alignItems: 'center', justifyContent: 'center' },
  letters: { fontFamily: font.bold, color: '#FFFFFF' },
})
