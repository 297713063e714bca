import { useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'

import { api, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { haptics } from '@/core/device/haptics'
import { QrCamera } from '@/core/device/QrCamera'
import { useCodeCheck } from '@/core/device/useCodeCheck'
import { safeBack } from '@/core/nav/returnTrips'
import { useBottomInset } from '@/core/ui/bottomInset'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { colors, radius, space, type } from '@/core/ui/theme'

import { datePath, hostedDateQuery } from './queries'

type TicketCheckIn = {
  /** An earlier scan has let them in. */
  alreadyCheckedIn: boolean
  name: string
  spots: number
}

/** The door of one date: scan, read the name at arm's length, next. */
export function ScanTickets() {
  const { sessionId } = useLocalSearchParams<{ sessionId: string }>()
  const client = useQueryClient()
  const bottom = useBottomInset()
  const { check, read, next } = useCodeCheck({
    ask: async (qr, wasLost) => {
      const path = `${datePath(sessionId)}/checkin`
      return { ...(await needReply(api<TicketCheckIn>('POST', path, { qr }))), wasLost }
    },
    readsOn: true,
    onSuccess: ({ alreadyCheckedIn }) => {
      if (alreadyCheckedIn) haptics.warning()
      else haptics.success()
      void client.invalidateQueries({ queryKey: hostedDateQuery(sessionId).queryKey })
    },
    onError: haptics.error,
  })
  const foot = (
    <View style={[styles.foot, { paddingBottom: space.lg + bottom }]}>
      <Live urgent>
        {check.isIdle ? (
          <Heading size="h2" style={styles.hint}>
            Point at a ticket QR
          </Heading>
        ) : null}
        {check.isPending ? (
          <ActivityIndicator aria-label="Checking" size="large" color={colors.white} />
        ) : null}
        {check.isSuccess ? <CheckedIn {...check.data} /> : null}
        {check.isError ? (
          <View style={[styles.result, styles.refused]}>
            <Text style={styles.reason}>{errorMessage(check.error)}</Text>
          </View>
        ) : null}
      </Live>
      <View style={styles.buttons}>
        <Button
          variant="secondary"
          title="Next ticket"
          disabled={check.isPending}
          style={styles.next}
          onPress={next}
        />
        <Button
          variant="secondary"
          title="Done"
          style={styles.done}
          onPress={() => safeBack('/')}
        />
      </View>
    </View>
  )
  return <QrCamera reason="ZUVO needs the camera to scan tickets." onScan={read} foot={foot} />
}

type CheckedInProps = TicketCheckIn & { wasLost: boolean }

/** Somebody let in now is told from somebody who was in before by more than words. */
function CheckedIn({ alreadyCheckedIn, name, spots, wasLost }: CheckedInProps) {
  if (!alreadyCheckedIn) {
    return (
      <View style={[styles.result, styles.admitted]}>
        <Text style={styles.words}>
          <Text style={styles.name}>{`✓ ${name}${spots > 1 ? ` +${spots - 1}` : ''}`}</Text>
          {' checked in'}
        </Text>
      </View>
    )
  }
  return (
    <View style={[styles.result, styles.known]}>
      <Text style={styles.words}>
        <Text style={styles.name}>{name}</Text>
        {' was already checked in'}
      </Text>
      {wasLost ? (
        <Text style={type.note}>That may have been your last scan, whose answer got lost.</Text>
      ) : null}
    </View>
  )
}

const onWhite = { backgroundColor: colors.white }

const styles = StyleSheet.create({
  foot: { gap: space.lg, padding: space.lg },
  hint: { color: colors.white, textAlign: 'center' },
  result: { gap: space.xs, padding: space.lg, borderRadius: radius.lg, borderWidth: 4 },
  admitted: { backgroundColor: colors.successTint, borderColor: colors.success },
  known: { backgroundColor: colors.successTint, borderColor: colors.warning },
  refused: { backgroundColor: colors.errorTint, borderColor: colors.error },
  words: { ...type.h2, color: colors.good, textAlign: 'center' },
  name: { ...type.displayXL, color: colors.good },
  reason: { ...type.h1, color: colors.error, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: space.md },
  next: { ...onWhite, flex: 2 },
  done: { ...onWhite, flex: 1 },
})
