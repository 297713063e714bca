import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { withWholeAmounts } from '@/core/format'
import { useAuth } from '@/core/session/AuthProvider'
import { Notice } from '@/core/ui/Notice'
import { colors, type } from '@/core/ui/theme'
import { conditionQuery } from '@/entities/booking/queries'

import { hasConditionRecords } from '../condition/conditionState'
import { moneyText, overtimeText, settledText } from './completionText'
import { PayOvertime } from './PayOvertime'
import { SettleOvertime } from './SettleOvertime'

type CompletionCardProps = {
  booking: Booking
  /** Anyone but its renter. */
  isOwner: boolean
}

/** A session that is over: where its money goes, and what is still owed for being late. */
export function CompletionCard({ booking, isOwner }: CompletionCardProps) {
  const { me } = useAuth()
  const owedCents = booking.overtimeOwed ?? 0
  const noShow = booking.timer?.status === 'no_show'
  const owes = owedCents > 0 && !isOwner
  const overtime = overtimeText(booking, isOwner)
  const settled = settledText(booking)

  const hasRecords = hasConditionRecords(booking)
  const { data: records } = useQuery({ ...conditionQuery(booking.id), enabled: hasRecords })
  const reader = !isOwner ? 'renter' : me?.id === booking.ownerId ? 'owner' : 'manager'
  const money = moneyText(booking, reader, hasRecords && !records?.return)

  return (
    <Notice
      tone={noShow || owes ? 'red' : 'green'}
      title={noShow ? 'Marked as a no-show' : '✓ Session complete'}
    >
      {noShow ? (
        <Text style={type.body}>Nobody checked in within 30 minutes of the start time.</Text>
      ) : null}
      <Text style={type.body}>{withWholeAmounts(money)}</Text>
      {overtime ? (
        <Text style={[type.body, owes && styles.error]}>{withWholeAmounts(overtime)}</Text>
      ) : null}
      {owedCents > 0 ? (
        isOwner ? (
          <SettleOvertime bookingId={booking.id} owedCents={owedCents} />
        ) : (
          <PayOvertime bookingId={booking.id} owedCents={owedCents} />
        )
      ) : null}
      {settled ? <Text style={type.caption}>{settled}</Text> : null}
    </Notice>
  )
}

const styles = StyleSheet.create({
  error: { color: colors.error },
})
