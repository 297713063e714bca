import { useId } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import Svg, { Circle, ClipPath, Defs, G, Path, Rect } from 'react-native-svg'

import { colors, font } from './theme'

type LogoProps = {
  height?: number
  /** On a forest-green or black ground. */
  onDark?: boolean
}

const PIN = 'M50 119C40 99 4 82 4 47a46 46 0 0 1 92 0C96 82 60 99 50 119z'
/** From the head's lower right over the top to its left side, then in an S down to the point. */
const SWEEP = 'M74 71A34 34 0 1 0 16 47C16 76 66 72 50 122'

/** The mark alone: a map pin. */
export function LogoMark({ height = 40, onDark = false }: LogoProps) {
  const clip = useId()
  return (
    <Svg width={(height * 100) / 120} height={height} viewBox="0 0 100 120">
      <Defs>
        <ClipPath id={clip}>
          <Path d={PIN} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${clip})`}>
        <Rect width={100} height={120} fill={colors.white} />
        <Path
          d="M16 47C16 76 66 72 50 122H0V47z"
          fill={onDark ? colors.forestLight : colors.forest}
        />
        <Path d={SWEEP} stroke={colors.brandGreen} strokeWidth={24} fill="none" />
        <Circle cx={50} cy={47} r={8} fill={colors.forest} />
      </G>
    </Svg>
  )
}

/** The mark and the name side by side. */
export function Logo({ height = 36, onDark = false }: LogoProps) {
  return (
    <View
      accessible
      accessibilityRole="image"
      aria-label="ZUVO"
      style={[styles.logo, { gap: 0.28 * height }]}
    >
      <LogoMark height={height} onDark={onDark} />
      <Text
        style={{
          fontFamily: font.display,
          fontSize: 0.78 * height,
          lineHeight: height,
          letterSpacing: -0.02 * height,
          color: onDark ? colors.white : colors.forest,
        }}
      >
        ZUVO
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({ logo: { flexDirection: 'row', alignItems: 'center' } })
