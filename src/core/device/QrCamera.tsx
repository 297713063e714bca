import { CameraView, useCameraPermissions } from 'expo-camera'
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent, type ReactNode } from 'react'
import { AppState, StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

import { openAppSettings } from './links'

export type QrCameraProps = {
  /** Why the camera is needed, for those who haven't allowed it. */
  reason: string
  /** Each code as read. One held in view is reported many times a second. */
  onScan: (text: string) => void
  /** The picture goes on, nothing is read. */
  paused?: boolean
  /** Offers to leave where the camera isn't allowed. Left out under a header with a way back. */
  onCancel?: () => void
  /** What lies over the picture: a frame, a hint, buttons. */
  children?: ReactNode
  /** What lies at its bottom, whatever that needs of it: answers, and buttons. */
  foot?: ReactNode
}

/**
 * The back camera, filling its place and reading QR codes while its screen is in front. Asks for the
 * permission itself.
 */
export function QrCamera(props: QrCameraProps) {
  const { reason, onScan, paused = false, onCancel, children, foot } = props
  const [permission, ask, lookAgain] = useCameraPermissions()
  // Another tab may be: the screen stays, but a camera left on would let people in unseen.
  const isInFront = useIsFocused()

  // The permission may have been given in the phone's settings meanwhile.
  const onReturn = useEffectEvent(() => void lookAgain())
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') onReturn()
    })
    return () => subscription.remove()
  }, [])

  if (!permission) return <View style={styles.dark} />

  if (!permission.granted) {
    // After a refusal for good the phone doesn't ask any more; only its settings help.
    const allow = () => void (permission.canAskAgain ? ask() : openAppSettings())
    return (
      <View style={styles.refused}>
        <Heading size="h1" style={styles.centred}>
          Camera access
        </Heading>
        <Text style={[type.body, styles.centred]}>{reason}</Text>
        <Button title="Allow camera" onPress={allow} />
        {onCancel && <Button title="Cancel" variant="text" onPress={onCancel} />}
      </View>
    )
  }

  return (
    <View style={styles.dark}>
      {isInFront ? (
        <CameraView
          aria-label="Camera"
          style={StyleSheet.absoluteFill}
          facing="back"
          barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
          onBarcodeScanned={paused ? undefined : ({ data }) => onScan(data)}
        />
      ) : null}
      {children}
      <View style={styles.foot}>{foot}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  dark: { flex: 1, backgroundColor: colors.ink },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  refused: {
    flex: 1,
    justifyContent: 'center',
    gap: space.lg,
    padding: space.xxl,
    backgroundColor: colors.white,
  },
  centred: { textAlign: 'center' },
})
