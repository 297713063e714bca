import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { ConditionRecord } from '@/core/api/records/condition'
import type { DisputeEvidence } from '@/core/api/records/dispute'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'

import { PhotoStrip } from '../evidence/PhotoStrip'
import { conditionLine, damageLine } from './conditionLine'

const GROUPS = [
  ['reported', 'Sent with the report'],
  ['handover', 'Handover'],
  ['during', 'During'],
  ['return', 'Return'],
] as const

type EvidencePackProps = { evidence: DisputeEvidence; bookingId: string }

/** All that is on file about how it was. */
export function EvidencePack({ evidence, bookingId }: EvidencePackProps) {
  const { checkout, return: returned } = evidence.condition
  const hasRecords = checkout !== null || returned !== null
  const groups = GROUPS.filter(([key]) => evidence[key].length > 0)
  const compare = () =>
    router.push({
      pathname: '/condition/[id]',
      params: { id: bookingId, type: returned ? 'return' : 'checkout' },
    })
  return (
    <Card style={styles.card}>
      <Heading>Evidence</Heading>
      {groups.map(([key, label]) => (
        <View key={key} style={styles.group}>
          <Text style={type.label}>{`${label} · ${evidence[key].length}`}</Text>
          <PhotoStrip photos={evidence[key]} />
        </View>
      ))}
      {groups.length === 0 && !hasRecords ? (
        <Text style={type.bodyS}>
          No photos on file yet. Add them in the conversation below — they’re time-stamped.
        </Text>
      ) : null}
      {hasRecords ? (
        <>
          <Text style={type.label}>Condition records</Text>
          <ConditionLine label="Checkout" record={checkout} />
          <ConditionLine label="Return" record={returned} />
          <Button variant="text" title="Compare checkout ↔ return photos" onPress={compare} />
        </>
      ) : null}
    </Card>
  )
}

type ConditionLineProps = { label: string; record: ConditionRecord | null }

function ConditionLine({ label, record }: ConditionLineProps) {
  const damage = record && damageLine(record)
  return (
    <View>
      <Text style={type.bodyS}>{conditionLine(label, record)}</Text>
      {record?.renterRemark ? (
        <Text style={styles.remark}>{`Renter’s remark: “${record.renterRemark}”`}</Text>
      ) : null}
      {record?.notes ? <Text style={type.bodyS}>{`Owner’s notes: ${record.notes}`}</Text> : null}
      {damage ? (
        <Text
          style={[type.bodyS, { color: record.ai?.damageSuspected ? colors.error : colors.good }]}
        >
          {damage}
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  group: { gap: space.xs },
  remark: { ...type.bodyS, color: colors.amber },
})
