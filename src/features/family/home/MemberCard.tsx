import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { FamilyMembership } from '@/core/api/records/family'
import { joined } from '@/core/format/lines'
import { Badge } from '@/core/ui/Badge'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, tone, type } from '@/core/ui/theme'

import { groupLabel, limitsText, nameOf, RELATIONSHIP_LABEL } from '../words'

function badgeOf({ status, kind, age, relationship }: FamilyMembership): string {
  if (status !== 'active') return status.toUpperCase()
  if (kind === 'teen') return joined('TEEN', age)
  return RELATIONSHIP_LABEL[relationship]?.toUpperCase() ?? ''
}

/** Somebody whom the person pays for. */
export function MemberCard({ member }: { member: FamilyMembership }) {
  const { id, status, groups, over_limit } = member
  const badge = badgeOf(member)
  return (
    <Card
      style={styles.card}
      onPress={() => router.push({ pathname: '/family/[id]', params: { id } })}
    >
      <View style={styles.head}>
        <Text style={[type.title, styles.name]}>{nameOf(member)}</Text>
        {badge ? <Badge look={status === 'active' ? tone.green : tone.amber}>{badge}</Badge> : null}
      </View>
      <Prose style={type.bodyS}>{limitsText(member)}</Prose>
      <Prose style={type.caption}>
        {`${groups.map(groupLabel).join(', ')} · over the limit: ${over_limit === 'ask' ? 'ask me' : 'not allowed'}`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  name: { flex: 1 },
})
