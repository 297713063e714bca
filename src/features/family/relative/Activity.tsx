import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { FamilyActivityItem } from '@/core/api/records/family'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { activityQuery } from '../queries'
import { backCents } from '../words'

const MARKS: Partial<Record<string, string>> = { ticket: '🎟️ ', pass: '🎫 ' }
const CALLED_OFF = ['cancelled_renter', 'cancelled_owner', 'cancelled', 'refunded']
const CANCELLED: Partial<Record<string, string>> = {
  cancelled_renter: 'cancelled',
  cancelled_owner: 'cancelled by the owner',
}

type ActivityProps = {
  id: string
  /** They are being removed. From then on the server refuses to tell, which isn’t worth a word. */
  isLeaving: boolean
}

/** What somebody has booked on the person, if anything. */
export function Activity({ id, isLeaving }: ActivityProps) {
  const activity = useQuery({ ...activityQuery(id), enabled: !isLeaving })
  return (
    <LoadState query={activity} isEmpty={({ items }) => items.length === 0} empty={null}>
      {({ items }) => (
        <View style={styles.part}>
          <Caption>WHAT THEY BOOKED ON YOU</Caption>
          {items.map((item) => (
            <ItemCard key={`${item.kind} ${item.id}`} item={item} />
          ))}
        </View>
      )}
    </LoadState>
  )
}

function ItemCard({ item }: { item: FamilyActivityItem }) {
  const { kind, title, when, amount_cents, shares_back_cents, paid_at, status } = item
  const back = backCents(item)
  const shares = shares_back_cents ? ' (incl. teammates’ shares)' : ''
  return (
    <Card style={styles.item}>
      <Text style={type.title}>{`${MARKS[kind] ?? ''}${title}`}</Text>
      <Prose style={type.bodyS}>
        {joined(
          formatDate(when),
          formatKes(amount_cents),
          back !== 0 && `${formatKes(back)} back${shares}`,
        )}
      </Prose>
      <Prose style={[type.caption, CALLED_OFF.includes(status) && styles.off]}>
        {`Paid ${formatDate(paid_at)} · ${CANCELLED[status] ?? status.replaceAll('_', ' ')}`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  part: { gap: space.sm },
  item: { gap: space.xs },
  off: { color: colors.warning },
})
