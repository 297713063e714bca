import { useId } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Circle, ClipPath, Defs, G, Path, Rect, Svg } from './svg'
import { colors, font } from './theme'

type LogoProps = {
  height?: number
  /** On a forest-green or black ground. */
  onDark?: boolean
}

const PIN = 'M50 119C42 104 4 84 4 47a46 46 0 0 1 92 0C96 84 58 104 50 119z'
/** From the head's lower right over the top to its left side. */
const HEAD = 'M80 65A35 35 0 1 0 15 47'
/** From there in an S down to the point. */
const SWING = 'C15 68 62 62 66 84C69 100 56 108 50 124'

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
        <Path d={`M15 47${SWING}H0V47z`} fill={onDark ? colors.forestLight : colors.forest} />
        <Path d={HEAD + SWING} stroke={colors.brandGreen} strokeWidth={24} fill="none" />
        <Circle cx={50} cy={47} r={8} fill={colors.forest} />
      </G>
    </Svg>
  )
}

/** The mark and the name side by side. */
export function Logo({ height = 36, onDark = false }: LogoProps) {
  return (
    <View accessible role="img" aria-label="ZUVO" style={[styles.logo, { gap: 0.28 * height }]}>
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
