import { StyleSheet, Text } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'

import { errorMessage } from '@/core/api/errorMessage'
import type { ListingCheckIn } from '@/core/api/records/booking'
import { CodeScanner } from '@/core/device/CodeScanner'
import { safeBack } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { colors, space, type } from '@/core/ui/theme'

import { useDoorCheckIn } from './useDoorCheckIn'

const leave = () => safeBack('/bookings')

/** Whoever has booked, or plays in the team that has, scans the code at the door and is in. */
export function ScanListingQr() {
  const { checkIn, read, tryAgain } = useDoorCheckIn()
  if (checkIn.isSuccess) return <Admitted text={admittedText(checkIn.data)} />

  return (
    <CodeScanner
      reason="ZUVO needs the camera to scan the QR at the venue."
      title="Scan the ZUVO QR at the entrance"
      checking={checkIn.isPending}
      error={checkIn.error && errorMessage(checkIn.error)}
      onScan={read}
      onTryAgain={tryAgain}
      onCancel={leave}
    />
  )
}

const Admitted = ({ text }: { text: string }) => (
  <SafeAreaView style={styles.admitted}>
    <Live urgent style={styles.texts}>
      <Heading style={styles.granted}>Access granted ✅</Heading>
      <Text style={styles.text}>{text}</Text>
      <Text style={[type.caption, styles.centred]}>Show this screen to the gate if asked.</Text>
    </Live>
    <Button title="Done" onPress={leave} />
  </SafeAreaView>
)

/** Null when all that came of the answer is that it went well. */
export function admittedText(reply: ListingCheckIn | null): string {
  if (!reply) return 'You’re checked in.'
  const { access, team, listing, booked_by, checked_in_count, visit } = reply
  if (access === 'team_member') {
    return `${team ?? 'Your team'} at ${listing} — booked by ${booked_by ?? 'your captain'}. ${checked_in_count} checked in so far.`
  }
  const use = !visit
    ? ''
    : visit.total === null
      ? ' Membership visit recorded — see you tomorrow.'
      : ` Visit ${visit.used} of ${visit.total} — ${visit.left} left.`
  return `You’re checked in at ${listing}.${use}${team ? ' Teammates can scan this QR too.' : ''}`
}

const styles = StyleSheet.create({
  admitted: { flex: 1, padding: space.xxl, backgroundColor: colors.white },
  texts: { flex: 1, justifyContent: 'center', gap: space.lg },
  granted: { ...type.displayXL, color: colors.good, textAlign: 'center' },
  text: { ...type.body, textAlign: 'center' },
  centred: { textAlign: 'center' },
})
