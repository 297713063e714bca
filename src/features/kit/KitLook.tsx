import { StyleSheet, Text, View } from 'react-native'

import { Icon, ICON_NAMES } from '@/core/ui/Icon'
import { Logo, LogoMark } from '@/core/ui/Logo'
import { colors, radius, space, tone, type } from '@/core/ui/theme'

const names = Object.keys(type) as (keyof typeof type)[]
const FIGURES: readonly string[] = ['figure', 'clock', 'amount']

export const KitWords = () =>
  names.map((name) => (
    <Text key={name} style={type[name]}>
      {`${name} · ${FIGURES.includes(name) ? '1,150' : 'Pitch at Kilimani'}`}
    </Text>
  ))

export const KitColours = () => (
  <>
    <View style={styles.wrap}>
      {Object.entries(colors).map(([name, value]) => (
        <View key={name} style={styles.swatch}>
          <View style={[styles.paint, { backgroundColor: value }]} />
          <Text numberOfLines={1} style={type.caption}>
            {name}
          </Text>
        </View>
      ))}
    </View>
    <View style={styles.wrap}>
      {Object.entries(tone).map(([name, { color, tint }]) => (
        <Text key={name} style={[styles.tone, { color, backgroundColor: tint }]}>
          {name}
        </Text>
      ))}
    </View>
  </>
)

export const KitLogos = () => (
  <>
    <View style={styles.logos}>
      <Logo height={40} />
      <LogoMark height={64} />
    </View>
    <View style={[styles.logos, styles.dark]}>
      <Logo height={40} onDark />
      <LogoMark height={64} onDark />
    </View>
  </>
)

export const KitIcons = () => (
  <View style={styles.icons}>
    {ICON_NAMES.map((name) => (
      <View key={name} style={styles.icon}>
        <Icon name={name} size={28} />
        <Text numberOfLines={1} style={type.caption}>
          {name}
        </Text>
      </View>
    ))}
    <View style={styles.icon}>
      <Icon name="heart" size={28} color={colors.error} filled />
      <Text style={type.caption}>filled</Text>
    </View>
  </View>
)

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  swatch: { width: 80, gap: space.xs },
  paint: { height: 40, borderRadius: radius.sm, borderWidth: 1, borderColor: colors.border },
  tone: { ...type.tag, padding: space.sm, borderRadius: radius.sm },
  logos: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  dark: { padding: space.lg, borderRadius: radius.md, backgroundColor: colors.forest },
  icons: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -space.sm },
  icon: { width: '25%', alignItems: 'center', gap: space.xs, paddingVertical: space.md },
})
