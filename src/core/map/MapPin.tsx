import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { lightShadow } from '@/core/ui/shadow'
import { colors, emoji, font, radius, space, type } from '@/core/ui/theme'

import type { PinSize } from './pinsWithRoom'

type MapPinProps = {
  /** An emoji, on a ground of its own. */
  icon: string
  color: string
  /** "2.6K" */
  text: string
  /** Small, behind the text: "/d". */
  unit?: string
  selected: boolean
  /** Somebody pays for it to be seen. */
  sponsored: boolean
  /** A mark on its upper right corner. */
  children?: ReactNode
}

/** What stands on a map for one place. Its point is the middle of the lower edge. */
export const MapPin = (pin: MapPinProps) => {
  const { icon, color, text, unit, selected, sponsored, children } = pin
  return (
    <View style={[styles.pin, selected && styles.larger]}>
      <View style={[styles.pill, sponsored && styles.sponsored, selected && styles.selected]}>
        <View style={[styles.icon, { backgroundColor: selected ? colors.white : color }]}>
          <Text allowFontScaling={false} style={styles.emoji}>
            {icon}
          </Text>
        </View>
        {text ? (
          // Pins share the map by a fixed size: there is no room for letters that grow in full.
          <Text maxFontSizeMultiplier={1.2} style={[styles.text, selected && styles.onInk]}>
            {text}
            {unit ? <Text style={[styles.unit, selected && styles.unitOnInk]}>{unit}</Text> : null}
          </Text>
        ) : null}
      </View>
      <View style={[styles.point, selected && styles.pointOfInk]} />
      {sponsored && (
        <View accessible aria-label="Sponsored" style={styles.star}>
          <Text allowFontScaling={false} style={styles.starMark}>
            ★
          </Text>
        </View>
      )}
      {children}
    </View>
  )
}

/** A phone cuts a marker off at its own edges: the marks on its corners need this much around. */
const ROOM = 10

/** About what a pin takes with such a text, and with marks on its corners. */
export const mapPinSize = (text: string, hasMarks: boolean): PinSize => ({
  width: 38 + text.length * 7 + (hasMarks ? 2 * ROOM : 0),
  height: 34 + (hasMarks ? ROOM : 0),
})

const styles = StyleSheet.create({
  pin: { alignItems: 'center', paddingTop: ROOM, paddingHorizontal: ROOM },
  larger: { transform: [{ scale: 1.12 }], transformOrigin: 'bottom' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    minHeight: 28,
    paddingHorizontal: 5,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
    ...lightShadow,
  },
  sponsored: { borderWidth: 2, borderColor: colors.lime },
  selected: { borderWidth: 1, borderColor: colors.ink, backgroundColor: colors.ink },
  icon: {
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
  emoji: emoji(10),
  text: { ...type.tag, paddingRight: 3 },
  unit: { ...type.micro, fontFamily: font.medium },
  onInk: { color: colors.white },
  unitOnInk: { color: colors.softWhite },
  point: {
    width: 0,
    height: 0,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderTopWidth: 6,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: colors.white,
  },
  pointOfInk: { borderTopColor: colors.ink },
  star: {
    position: 'absolute',
    top: 3,
    left: 3,
    width: 16,
    height: 16,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forest,
  },
  starMark: { ...emoji(9), color: colors.lime },
})
