import { StyleSheet, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { exactPosition } from '@/core/device/exactPosition'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { space } from '@/core/ui/theme'

/** A point that somebody chose on a map, or by standing there. */
export type Pin = { lat: number; lng: number }

/** Indoors a good reading takes its time. */
const PATIENCE_MS = 30_000

type LocateButtonProps = {
  title?: string
  onLocated: (pin: Pin) => void
  /** What people are told who don't let the app know where they are. */
  refused?: string
}

/** Pins the spot where the person stands. */
export function LocateButton({
  title = '📍 Use my current location',
  onLocated,
  refused = 'Location permission is needed to pin where you are.',
}: LocateButtonProps) {
  const { run, busy, error } = useAction()
  const locate = async () => {
    const { lat, lng } = await exactPosition(refused, PATIENCE_MS)
    onLocated({ lat, lng })
  }
  return (
    <View style={styles.locate}>
      <ErrorText>{error}</ErrorText>
      <Button title={title} variant="secondary" loading={busy} onPress={() => void run(locate)} />
    </View>
  )
}

const styles = StyleSheet.create({ locate: { gap: space.sm } })
