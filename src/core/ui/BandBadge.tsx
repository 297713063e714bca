import { StyleSheet, Text, View } from 'react-native'

import { bandColor, colors, font, radius, space, type } from './theme'

type BandBadgeProps = {
  /** A trust band's key. One that the app doesn't know yet is drawn in ink. */
  band: string
  label: string
  score?: number
}

/** A person's trust band, such as "⭐ 742 · Reliable". */
export function BandBadge({ band, label, score }: BandBadgeProps) {
  const color = bandColor[band] ?? colors.ink
  return (
    <View style={[styles.badge, { borderColor: color }]}>
      <Text style={[styles.text, { color }]}>
        {score === undefined ? `⭐ ${label}` : `⭐ ${score} · ${label}`}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.sm,
    borderWidth: 1,
  },
  text: { ...type.label, fontFamily: font.bold },
})
