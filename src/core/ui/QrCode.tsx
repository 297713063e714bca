import { Platform, StyleSheet, View } from 'react-native'
import QrCodeSvg from 'react-native-qrcode-svg'

import { copyText } from '@/core/device/clipboard'

import { Pressable } from './Pressable'
import { colors, radius, space } from './theme'
import { showToast } from './toast'

type QrCodeProps = {
  value: string
  /** Of the code itself, without the white edge that scanners need. */
  size?: number
  /** A dark one: scanners look for dark on white. */
  color?: string
  /** What scanning it is for. */
  label: string
}

export function QrCode({ value, size = 220, color = colors.ink, label }: QrCodeProps) {
  const code = (
    <QrCodeSvg value={value} size={size} color={color} backgroundColor={colors.white} ecl="M" />
  )
  if (Platform.OS !== 'web') {
    return (
      <View accessible role="img" aria-label={label} style={styles.edge}>
        {code}
      </View>
    )
  }
  // No camera points at a browser on the same machine: a click hands the text to its scanner.
  const copy = () =>
    void copyText(value).then(
      () => showToast('Code copied. Paste it where it would be scanned.'),
      () => showToast('Couldn’t copy the code.'),
    )
  return (
    <Pressable role="button" aria-label={`Copy: ${label}`} onPress={copy} style={styles.edge}>
      {code}
    </Pressable>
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
