import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { Dispute } from '@/core/api/records/dispute'
import { dateAndTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Prose } from '@/core/ui/Prose'
import { QueryList } from '@/core/ui/QueryList'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { openDisputesQuery } from './queries'
import { disputeStatus, disputeTypeLabel } from './words'

const PRIORITY_COLOR: Record<Dispute['priority'], string> = {
  critical: colors.error,
  high: colors.error,
  medium: colors.amber,
  low: colors.muted,
}

const renderDispute = ({ item }: { item: Dispute }) => <DisputeTile dispute={item} />

/** Every dispute that ZUVO still has to decide. */
export function DisputeQueue() {
  const disputes = useQuery(openDisputesQuery)
  useReloadOnFocus(disputes)
  return (
    <Screen scroll={false} padded={false} edges={[]} background={colors.page}>
      <QueryList
        query={disputes}
        data={disputes.data}
        keyExtractor={({ id }) => id}
        renderItem={renderDispute}
        empty={<Empty title="Queue is clear" body="No open disputes." />}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={styles.list}
      />
    </Screen>
  )
}

const Gap = () => <View style={styles.gap} />

function DisputeTile({ dispute }: { dispute: Dispute }) {
  const { id, status, priority, slaBreached, slaDeadline, claimedAmount, booking } = dispute
  const { label, color } = disputeStatus(status)
  return (
    <Card
      style={styles.card}
      onPress={() => router.push({ pathname: '/dispute/[id]', params: { id } })}
    >
      <View style={styles.head}>
        <Caption color={color}>{label}</Caption>
        <Caption color={PRIORITY_COLOR[priority] ?? colors.muted}>
          {`${(priority ?? '').toUpperCase()}${slaBreached ? ' · OVERDUE' : ''}`}
        </Caption>
      </View>
      <Prose style={type.h3}>
        {joined(disputeTypeLabel(dispute.type), booking.listing?.title)}
      </Prose>
      <Prose style={type.bodyS}>
        {joined(dispute.disputeRef, claimedAmount > 0 && formatKes(claimedAmount))}
      </Prose>
      <Prose style={type.caption}>{`Decide by ${dateAndTime(slaDeadline)}`}</Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  list: { padding: space.lg },
  gap: { height: space.md },
  card: { gap: space.xs },
  head: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
})
