import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Dispute } from '@/core/api/records/dispute'
import { readAmount } from '@/core/format'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import {
  DISPUTE_DECISIONS,
  DISPUTE_TEXT_MIN,
  type DisputeDecision,
  formatKes,
  POOL_CLAIM_LIMIT,
} from '@/rules'

const REFUNDS: readonly DisputeDecision[] = ['renter_wins', 'split']
const COMPENSATES: readonly DisputeDecision[] = ['owner_wins', 'split']

/** Where ZUVO's own people say who gets what, and why. */
export function OpsDecision({ dispute: { id, booking } }: { dispute: Dispute }) {
  const { totalCharged, depositAmount, ownerPayout } = booking
  const { change, busy, error } = useChange('booking', booking.id)
  const [decision, setDecision] = useState<DisputeDecision>()
  const [refund, setRefund] = useState('')
  const [compensation, setCompensation] = useState('')
  const [notes, setNotes] = useState('')

  const refunds = decision !== undefined && REFUNDS.includes(decision)
  const compensates = decision !== undefined && COMPENSATES.includes(decision)
  const refundCents = refunds ? readAmount(refund) : 0
  const compensationCents = compensates ? readAmount(compensation) : 0
  const missing =
    decision === undefined
      ? 'Pick a decision.'
      : refundCents === undefined || compensationCents === undefined
        ? 'Check the amount.'
        : notes.trim().length < DISPUTE_TEXT_MIN
          ? 'Give the reason in a sentence.'
          : undefined

  const submit = () =>
    change(() =>
      api('PATCH', at`/admin/disputes/${id}/decision`, {
        decision,
        renter_refund_cents: refundCents ?? 0,
        owner_compensation_cents: compensationCents ?? 0,
        notes: notes.trim(),
      }),
    )

  return (
    <Card style={styles.card}>
      <Heading>ZUVO ops decision</Heading>
      <Prose style={type.caption}>
        {`Paid ${formatKes(totalCharged)} (deposit ${formatKes(depositAmount)}) · owner share ${formatKes(ownerPayout)}`}
      </Prose>
      <Choices
        values={DISPUTE_DECISIONS}
        labelOf={(one) => one.replace('_', ' ')}
        selected={decision}
        onPick={setDecision}
      />
      {refunds ? (
        <AmountField
          label="Refund to renter (KES)"
          hint={`Up to ${formatKes(totalCharged - depositAmount)}`}
          value={refund}
          onChangeText={setRefund}
        />
      ) : null}
      {compensates ? (
        <AmountField
          label="Compensation to owner (KES)"
          hint={`Paid from the deposit first, then ZUVO protection (max ${formatKes(POOL_CLAIM_LIMIT)})`}
          value={compensation}
          onChangeText={setCompensation}
        />
      ) : null}
      <Field
        label="Reason (shared with both parties)"
        placeholder="Which evidence led to this decision."
        multiline
        value={notes}
        onChangeText={setNotes}
      />
      <ErrorText>{error}</ErrorText>
      <Missing>{missing}</Missing>
      <Button
        title="Submit decision"
        loading={busy}
        disabled={missing !== undefined}
        onPress={() => void submit()}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.lg, borderWidth: 1, borderColor: colors.forest },
})
