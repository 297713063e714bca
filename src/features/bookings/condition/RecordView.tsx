import { StyleSheet, Text, View } from 'react-native'

import type { ConditionRecord } from '@/core/api/records/condition'
import { formatDate, formatTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Live } from '@/core/ui/Live'
import { Notice } from '@/core/ui/Notice'
import { colors, space, type as text } from '@/core/ui/theme'
import { withCommas } from '@/rules'

import type { RecordProps } from './ConditionScreen'
import { RecordPhotos } from './RecordPhotos'
import { SignatureByCode, SignRecord } from './Signature'

type RecordViewProps = RecordProps & { record: ConditionRecord }

/** A record that is taken: what it says, and the way to its signature. */
export function RecordView({ bookingId, type, condition, record }: RecordViewProps) {
  const Signature = condition.isOwner ? SignatureByCode : SignRecord
  return (
    <View style={styles.record}>
      <Summary record={record} />
      <RecordPhotos record={record} before={type === 'return' ? condition.checkout : null} />
      {record.ai ? <DamageCheck check={record.ai} /> : null}
      {record.signed ? null : <Signature bookingId={bookingId} type={type} />}
    </View>
  )
}

function Summary({ record }: { record: ConditionRecord }) {
  const { signed, signedAt, odometerReading, fuelLevel, notes, renterRemark } = record
  const when = signedAt ? ` · ${formatDate(signedAt)} ${formatTime(signedAt)}` : ''
  return (
    <Card style={[styles.card, signed && styles.good]}>
      <Caption>{signed ? `SIGNED BY RENTER${when}` : 'WAITING FOR RENTER’S SIGNATURE'}</Caption>
      {odometerReading === null ? null : (
        <Text style={text.body}>
          {joined(`Odometer ${withCommas(odometerReading)} km`, fuelLevel && `fuel ${fuelLevel}`)}
        </Text>
      )}
      {notes ? <Text style={text.body}>{notes}</Text> : null}
      {renterRemark ? <Text style={text.body}>{`Renter’s remark: “${renterRemark}”`}</Text> : null}
    </Card>
  )
}

type Check = NonNullable<ConditionRecord['ai']>

function titleOf({ status, damageSuspected }: Check): string {
  if (status === 'pending') return '🔎 Checking for damage…'
  if (status !== 'done') return 'Photos saved'
  return damageSuspected ? '⚠️ Possible damage detected' : '✅ No damage detected'
}

const DamageCheck = ({ check }: { check: Check }) => (
  <Live>
    <Notice
      tone={check.damageSuspected ? 'red' : 'green'}
      title={titleOf(check)}
      text={check.narrative ?? undefined}
    />
  </Live>
)

const styles = StyleSheet.create({
  record: { gap: space.lg },
  card: { gap: space.sm },
  good: { backgroundColor: colors.successTint },
})
