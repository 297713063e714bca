import { StyleSheet, View } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import { lastDay } from '@/entities/booking/bookingTime'

import { visitedToday } from './visits'

type VisitsCardProps = { booking: Booking; isRenter: boolean; now: number }

/** How a membership or visit pack has been used. */
export function VisitsCard({ booking, isRenter, now }: VisitsCardProps) {
  const { packVisits, visits = [] } = booking
  const used = visits.length
  return (
    <Card style={styles.card}>
      <Caption>{packVisits == null ? 'MEMBERSHIP' : 'VISIT PACK'}</Caption>
      {packVisits == null ? (
        <Prose style={type.h3}>{`${countOf(used, 'visit')} so far`}</Prose>
      ) : (
        <>
          <Prose style={type.h3}>
            {`${Math.max(0, packVisits - used)} of ${packVisits} visits left`}
          </Prose>
          <View
            accessible
            role="img"
            aria-label={`${used} of ${packVisits} visits used`}
            style={styles.dots}
          >
            {Array.from({ length: packVisits }, (_, index) => (
              <View key={index} style={[styles.dot, index < used && styles.usedDot]} />
            ))}
          </View>
        </>
      )}
      <Prose style={type.bodyS}>{stateText(booking, isRenter, now)}</Prose>

      {used > 0 ? (
        <View style={styles.visits}>
          <Caption>VISITS</Caption>
          {visits.map(({ day, checkedInAt }, index) => (
            <Row
              key={day}
              label={
                packVisits == null ? formatDate(day) : `Visit ${used - index} · ${formatDate(day)}`
              }
              value={formatTime(checkedInAt)}
            />
          ))}
        </View>
      ) : null}
    </Card>
  )
}

function stateText(booking: Booking, isRenter: boolean, now: number): string {
  const { packVisits, visits = [], status, endDatetime } = booking
  if (status === 'completed' || Date.parse(endDatetime) <= now) {
    return packVisits != null && visits.length >= packVisits
      ? 'Every visit used — this pack is finished.'
      : `Ended ${lastDay(booking)}.`
  }
  const until = `${packVisits == null ? 'Member until' : 'Use by'} ${lastDay(booking)}`
  const today = visitedToday(booking, now)
    ? isRenter
      ? 'You’re checked in today ✓'
      : 'Checked in today ✓'
    : isRenter
      ? 'Scan the QR at the door on your next visit.'
      : 'Not in today yet.'
  return `${until} · one visit a day. ${today}`
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  dots: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  dot: {
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 1.5,
    borderColor: colors.forestLight,
  },
  usedDot: { backgroundColor: colors.forestLight },
  visits: { marginTop: space.sm },
})
