import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

type DisputeCardProps = {
  dispute: { id: string; disputeRef: string }
  /** Not decided yet: the money is frozen. */
  open: boolean
}

export function DisputeCard({ dispute, open }: DisputeCardProps) {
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
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  open: { color: colors.error },
})
