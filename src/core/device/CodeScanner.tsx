import type { ReactNode } from 'react'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Notice } from '@/core/ui/Notice'
import { colors, space, type } from '@/core/ui/theme'

import { QrCamera, type QrCameraProps } from './QrCamera'

type CodeScannerProps = Pick<QrCameraProps, 'reason' | 'onScan'> & {
  /** Which code to look for. */
  title: string
  /** A code is being asked about. Nothing is read meanwhile, nor while an error shows. */
  checking: boolean
  error: ReactNode
  onTryAgain: () => void
  onCancel: () => void
}

/** For somebody who checks in with one code: a camera over the whole screen until they are in. */
export const CodeScanner = (props: CodeScannerProps) => {
  const { title, checking, error, onTryAgain, ...camera } = props
  return (
    <QrCamera {...camera} paused={checking || Boolean(error)}>
      <SafeAreaView style={styles.over}>
        <Heading size="h2" style={styles.title}>
          {title}
        </Heading>
        <View style={styles.bottom}>
          {checking ? (
            <Live style={styles.checking}>
              <ActivityIndicator color={colors.white} />
              <Text style={styles.checkingText}>Checking you in…</Text>
            </Live>
          ) : null}
          {error ? (
            <Notice tone="red">
              <ErrorText>{error}</ErrorText>
              <Button variant="secondary" title="Try again" onPress={onTryAgain} />
            </Notice>
          ) : null}
          <Button
            variant="secondary"
            title="Cancel"
            style={styles.cancel}
            onPress={camera.onCancel}
          />
        </View>
      </SafeAreaView>
    </QrCamera>
  )
}

const styles = StyleSheet.create({
  over: { flex: 1, justifyContent: 'space-between', padding: space.xl },
  title: { color: colors.white, textAlign: 'center', marginTop: space.lg },
  bottom: { gap: space.md },
  checking: { flexDirection: 'row', justifyContent: 'center', gap: space.sm },
  checkingText: { ...type.body, color: colors.white },
  cancel: { backgroundColor: colors.white },
})
