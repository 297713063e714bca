import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Field } from '@/core/ui/Field'
import { colors, radius, space } from '@/core/ui/theme'

import type { QrCameraProps } from './QrCamera'

/** In a browser a code is copied from where it shows and pasted here. */
export function QrCamera({ onScan, paused = false, children, foot }: QrCameraProps) {
  const [text, setText] = useState('')
  const scan = () => {
    // The next one needs an empty field.
    setText('')
    onScan(text)
  }
  return (
    <View style={styles.dark}>
      {children}
      <View style={styles.middle}>
        <View style={styles.panel}>
          <Field label="Paste a code" value={text} onChangeText={setText} autoCapitalize="none" />
          <Button title="Scan" disabled={paused || text === ''} onPress={scan} />
        </View>
      </View>
      {foot}
    </View>
  )
}

const styles = StyleSheet.create({
  dark: { flex: 1, backgroundColor: colors.ink },
  // In the middle, where the frame of a scanner is, clear of the texts and buttons at its edges.
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  panel: {
    gap: space.lg,
    width: 300,
    padding: space.lg,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
})
