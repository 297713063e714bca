import { StyleSheet, View } from 'react-native'
import QrCodeSvg from 'react-native-qrcode-svg'

import { colors, radius, space } from './theme'

type QrCodeProps = {
  value: string
  /** Of the code itself, without the white edge that scanners need. */
  size?: number
  /** What scanning it is for. */
  label: string
}

export function QrCode({ value, size = 220, label }: QrCodeProps) {
  return (
    <View accessible accessibilityRole="image" aria-label={label} style={styles.edge}>
      <QrCodeSvg
        value={value}
        size={size}
        color={colors.ink}
        backgroundColor={colors.white}
        ecl="M"
      />
    </View>
  )
}

const styles = StyleSheet.create({
  edge: {
    alignSelf: 'center',
    padding: space.lg,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
})
