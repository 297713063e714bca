import { ActivityIndicator, StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import type { BookingQrKey } from '@/core/api/records/booking'
import { endText, formatDate, formatTime } from '@/core/format/dates'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { QrCode } from '@/core/ui/QrCode'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { useCodeStep } from '@/core/ui/useCodeStep'
import { encodeQr } from '@/rules'

/**
 * The code that lets its renter in. Made on the phone, so it needs no connection. Without its key
 * it takes the same room, so that no button moves when that comes.
 */
export function RotatingQr({ secret }: { secret?: BookingQrKey }) {
  const { height } = useWindowDimensions()
  // Whole on the screen of a small phone, too: at the gate nobody wants to scroll.
  const size = Math.min(220, Math.round(height * 0.27))
  return (
    <View style={styles.card}>
      <Heading size="h2" style={styles.title}>
        Show this at the gate
      </Heading>
      {secret ? (
        <Code secret={secret} size={size} />
      ) : (
        <>
          <View style={[styles.toCome, { height: size + 2 * space.lg }]}>
            <ActivityIndicator aria-label="Loading" color={colors.white} />
          </View>
          <View style={styles.facts}>
            <Text style={styles.state}> </Text>
            <Text style={styles.until}> </Text>
          </View>
        </>
      )}
    </View>
  )
}

/** Most codes are of today. Those of passes end with a day, which midnight doesn't tell. */
const lastMoment = (now: number, until: string) =>
  formatTime(until) === '00:00'
    ? `the end of ${formatDate(Date.parse(until) - 1)}`
    : endText(now, until)

function Code({ secret, size }: { secret: BookingQrKey; size: number }) {
  const { now, stepAt, secondsLeft } = useCodeStep()
  const code = encodeQr(secret.payload, secret.secret_hex, stepAt)

  return (
    <>
      <QrCode value={code} size={size} color={colors.forest} label="Check-in code" />
      <View style={styles.facts}>
        <Prose style={styles.state}>
          {now < Date.parse(secret.valid_from)
            ? `Check-in opens ${endText(now, secret.valid_from)}`
            : `Refreshes in ${secondsLeft}s · works offline`}
        </Prose>
        <Prose style={styles.until}>{`Valid until ${lastMoment(now, secret.valid_until)}`}</Prose>
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: space.lg,
    padding: space.xl,
    borderRadius: radius.lg,
    backgroundColor: colors.forest,
  },
  title: { color: colors.white, textAlign: 'center' },
  toCome: { justifyContent: 'center' },
  facts: { gap: space.xs },
  // Read at arm's length, in the sun.
  state: {
    ...type.body,
    fontFamily: font.semibold,
    color: colors.white,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
  },
  until: { ...type.body, color: colors.white, textAlign: 'center' },
})
