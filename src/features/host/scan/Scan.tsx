import { Stack } from 'expo-router'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingScan } from '@/core/api/records/booking'
import { QrCamera } from '@/core/device/QrCamera'
import { safeBack } from '@/core/nav/returnTrips'
import { Icon } from '@/core/ui/Icon'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, font, radius, space, type } from '@/core/ui/theme'

import { useAdmission } from './useAdmission'

const leave = () => safeBack('/me')

/** The gate of a place: scans a renter's code, and says whether to let them in. */
export function Scan() {
  const insets = useSafeAreaInsets()
  const { check: admission, read, next: scanAgain } = useAdmission()
  const hasVerdict = admission.isSuccess || admission.isError
  return (
    <View style={styles.screen}>
      <Stack.Screen options={{ headerShown: !hasVerdict }} />
      <View aria-hidden={hasVerdict} style={styles.screen}>
        <QrCamera
          reason="ZUVO needs the camera to scan renters’ booking QR codes."
          paused={!admission.isIdle}
          onScan={read}
          onCancel={leave}
        >
          <View style={styles.frame}>
            {admission.isPending ? <ActivityIndicator size="large" color={colors.white} /> : null}
          </View>
          <Text style={[styles.hint, { bottom: insets.bottom + space.xxxl }]}>
            Point the camera at the renter’s QR code
          </Text>
          <Pressable role="button" aria-label="Close scanner" style={styles.close} onPress={leave}>
            <Icon name="close" size={24} color={colors.white} />
          </Pressable>
        </QrCamera>
      </View>

      {admission.isSuccess ? (
        <Verdict
          admitted
          lines={[
            `${admission.data?.renter_name ?? 'Renter'} checked in`,
            ...(admission.data ? [referenceLine(admission.data)] : []),
          ]}
          onPress={scanAgain}
        />
      ) : null}
      {admission.isError ? (
        <Verdict lines={[errorMessage(admission.error)]} onPress={scanAgain} />
      ) : null}
    </View>
  )
}

/** "ZV-2027-0000123 · Visit 3 of 10 · 7 left" */
export function referenceLine({ booking_ref, visit }: BookingScan): string {
  if (!visit) return booking_ref
  const { used, total, left } = visit
  return total == null
    ? `${booking_ref} · Member · visit ${used}`
    : `${booking_ref} · Visit ${used} of ${total} · ${left} left`
}

type VerdictProps = { admitted?: boolean; lines: string[]; onPress: () => void }

/** Green or red over the whole screen, to be understood from two metres away. */
const Verdict = ({ admitted = false, lines, onPress }: VerdictProps) => (
  <Live urgent style={StyleSheet.absoluteFill}>
    <Pressable
      role="button"
      style={[styles.verdict, admitted && styles.admitted]}
      onPress={onPress}
    >
      <Text aria-hidden style={styles.mark}>
        {admitted ? '✓' : '✕'}
      </Text>
      <Text style={styles.word}>{admitted ? 'CONFIRMED' : 'NOT ADMITTED'}</Text>
      {lines.map((line) => (
        <Text key={line} style={styles.line}>
          {line}
        </Text>
      ))}
      <Text style={styles.again}>Tap to scan again</Text>
    </Pressable>
  </Live>
)

const FRAME = 240

const styles = StyleSheet.create({
  screen: { flex: 1 },
  frame: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    width: FRAME,
    height: FRAME,
    marginTop: -FRAME / 2,
    marginLeft: -FRAME / 2,
    borderWidth: 3,
    borderColor: colors.white,
    borderRadius: radius.lg,
    alignItems: 'center',
    justifyContent: 'center',
  },
  hint: {
    ...type.body,
    position: 'absolute',
    left: space.xxl,
    right: space.xxl,
    fontFamily: font.semibold,
    color: colors.white,
    textAlign: 'center',
  },
  close: {
    position: 'absolute',
    top: space.lg,
    right: space.lg,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    // The picture behind it may be white.
    backgroundColor: colors.veil,
  },
  verdict: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    padding: space.xxl,
    backgroundColor: colors.error,
  },
  admitted: { backgroundColor: colors.good },
  mark: { ...emoji(72), fontFamily: font.bold, color: colors.white },
  word: { ...type.displayXL, color: colors.white, textAlign: 'center' },
  line: { ...type.h2, color: colors.white, textAlign: 'center' },
  again: { ...type.body, color: colors.white, marginTop: space.xxl },
})
