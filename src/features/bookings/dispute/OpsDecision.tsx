import { StyleSheet } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Dispute } from '@/core/api/records/dispute'
import { readAmount } from '@/core/format/money'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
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

type Typed = { decision?: DisputeDecision; refund: string; compensation: string; notes: string }
const NOTHING_TYPED: Typed = { refund: '', compensation: '', notes: '' }

/** Where ZUVO's own people say who gets what, and why. */
export function OpsDecision({ dispute: { id, booking } }: { dispute: Dispute }) {
  const { totalCharged, depositAmount, ownerPayout } = booking
  const { change, busy, error } = useChange('booking', booking.id)
  const form = `decision ${id}` as const
  const [{ decision, refund, compensation, notes }, edit] = useKeptForm(form, NOTHING_TYPED)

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
    change(async () => {
      await api('PATCH', at`/admin/disputes/${id}/decision`, {
        decision,
        renter_refund_cents: refundCents ?? 0,
        owner_compensation_cents: compensationCents ?? 0,
        notes: notes.trim(),
      })
      await forgetForm(form)
    })

  return (
    <Card style={styles.card}>
      <Heading>ZUVO ops decision</Heading>
      <Prose style={type.caption}>
        {`Paid ${formatKes(totalCharged)} (deposit ${formatKes(depositAmount)}) · owner share ${formatKes(ownerPayout)}`}
      </Prose>
      <Locked value={busy}>
        <Choices
          values={DISPUTE_DECISIONS}
          labelOf={(one) => one.replace('_', ' ')}
          selected={decision}
          onPick={(one) => edit({ decision: one })}
        />
        {refunds ? (
          <AmountField
            label="Refund to renter (KES)"
            hint={`Up to ${formatKes(totalCharged - depositAmount)}`}
            value={refund}
            onChangeText={(text) => edit({ refund: text })}
          />
        ) : null}
        {compensates ? (
          <AmountField
            label="Compensation to owner (KES)"
            hint={`Paid from the deposit first, then ZUVO protection (max ${formatKes(POOL_CLAIM_LIMIT)})`}
            value={compensation}
            onChangeText={(text) => edit({ compensation: text })}
          />
        ) : null}
        <Field
          label="Reason (shared with both parties)"
          placeholder="Which evidence led to this decision."
          multiline
          value={notes}
          onChangeText={(text) => edit({ notes: text })}
        />
      </Locked>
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
