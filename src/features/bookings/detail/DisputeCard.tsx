import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

import { Overtime } from './Overtime'

type DisputeCardProps = {
  booking: Booking
  /** Anyone but its renter. */
  isOwner: boolean
  dispute: { id: string; disputeRef: string }
}

/** Leads to what is argued about. Being late is closed here, whatever becomes of that. */
export function DisputeCard({ booking, isOwner, dispute }: DisputeCardProps) {
  // Not decided yet: the money is frozen.
  const open = booking.status === 'disputed'
  return (
    <Card style={[styles.card, { backgroundColor: open ? colors.errorTint : colors.page }]}>
      <Heading style={open && styles.open}>
        {open ? '⚖️ Dispute open — funds frozen' : '⚖️ Dispute resolved'}
      </Heading>
      <Text style={type.bodyS}>{dispute.disputeRef}</Text>
      <Button
        variant="secondary"
        title="View dispute"
        onPress={() => router.push({ pathname: '/dispute/[id]', params: { id: dispute.id } })}
      />
      <Overtime alone booking={booking} isOwner={isOwner} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  open: { color: colors.error },
})
