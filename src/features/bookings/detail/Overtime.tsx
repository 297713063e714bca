import { StyleSheet, Text } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'

import { overtimeText, settledText } from './completionText'
import { PayOvertime } from './PayOvertime'
import { SettleOvertime } from './SettleOvertime'

type OvertimeProps = {
  booking: Booking
  /** Anyone but its renter. */
  isOwner: boolean
  /** Nothing above it tells what the owner earns. */
  alone?: boolean
}

/** What being late has cost, if anything, and how what is still owed can be closed. */
export function Overtime({ booking, isOwner, alone }: OvertimeProps) {
  const owedCents = booking.overtimeOwed ?? 0
  const cost = overtimeText(booking, isOwner, alone)
  const settled = settledText(booking)
  const Close = isOwner ? SettleOvertime : PayOvertime
  return (
    <>
      {cost ? (
        <Prose style={[type.body, owedCents > 0 && !isOwner && styles.owes]}>{cost}</Prose>
      ) : null}
      {owedCents > 0 ? <Close bookingId={booking.id} owedCents={owedCents} /> : null}
      {settled ? <Text style={type.caption}>{settled}</Text> : null}
    </>
  )
}

const styles = StyleSheet.create({
  owes: { color: colors.error },
})
