/*
 * Lets a person type an amount, see what is left after the fee, and send it to M-Pesa. Withdraw
 * chooses between two views: PayoutStatus as soon as a payout is known, WithdrawForm until then.
 * The form checks the amount against balance and minimum, runs onSubmit inside change, and reads
 * the person's record again whatever comes of it. Amounts are counted in cents from the field's
 * text onwards.
 */
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import type { Payout } from '@/core/api/records/wallet'
import { haptics } from '@/core/device/haptics'
import { percentOf } from '@/core/format/figures'
import { amountText, readAmount } from '@/core/format/money'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { MeMissing } from '@/core/session/MeMissing'
import { AmountField } from '@/core/ui/AmountField'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Divider } from '@/core/ui/Divider'
import { ErrorText } from '@/core/ui/ErrorText'
import { Fields } from '@/core/ui/Fields'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { TextLink } from '@/core/ui/TextLink'
import { type } from '@/core/ui/theme'
import {
  ADVANCE_PAYOUT_FEE_BPS,
  MIN_RENTER_WITHDRAWAL,
  WITHDRAWALS_PER_DAY,
  formatKes,
} from '@/rules'

import { ConfirmPhone } from '../ConfirmPhone'
import { feeOf } from './feeOf'
import { PayoutStatus } from './PayoutStatus'
import { useWithdrawal } from './useWithdrawal'

/** Money from the wallet to the person’s own M-Pesa. */
export function Withdraw() {
  const [accepted, setAccepted] = useState<Payout>()
  const { withdraw, onItsWay } = useWithdrawal()
  // The payout from useWithdrawal can bring up the status even when no answer was accepted here.
  // The key gives another payout a fresh PayoutStatus.
  const payout = accepted ?? onItsWay
  if (payout) return <PayoutStatus key={payout.id} asked={payout} />
  return (
    <WithdrawForm
      onSubmit={async (cents) => {
        const payout = await withdraw({ amount_cents: cents })
        if (payout) setAccepted(payout)
      }}
    />
  )
}

function WithdrawForm({ onSubmit }: { onSubmit: (cents: number) => Promise<void> }) {
  const { me, refresh } = useAuth()
  const { change, busy, error } = useChange('wallet')
  const [text, setText] = useState('')
  useReloadOnFocus(refresh)
  // Sits below the hooks, which have to run in the same order at each render.
  if (!me) return <MeMissing />

  const balanceCents = me.wallet_balance_cents ?? 0
  // Text that can't be read counts as 0: too little to send, but not worth a message, since
  // problem asks for more than 0.
  const cents = readAmount(text) ?? 0
  // An owner's 2,000 leaves 1,970 to receive; the balance check below uses the full amount, fee
  // included.
  const feeCents = feeOf(cents, me)
  const received = formatKes(cents - feeCents)
  const isTooMuch = cents > balanceCents
  const isTooLittle = cents < MIN_RENTER_WITHDRAWAL
  // With KES 300 in the wallet, 400 breaks both rules and is told as too much.
  const problem = isTooMuch
    ? 'More than your available balance.'
    : cents > 0 && isTooLittle
      ? `Minimum withdrawal is ${formatKes(MIN_RENTER_WITHDRAWAL)}.`
      : undefined

  const submit = () =>
    change(async () => {
      // No catch, so a refusal goes on to change and the success feedback is skipped. The reload
      // isn't awaited and its own failure is swallowed, so it neither delays nor hides the
      // outcome.
      try {
        await onSubmit(cents)
        haptics.success()
      } finally {
        // Also after a refusal: the money may have left before, without an answer.
        refresh().catch(() => {})
      }
    })

  // Withdraw everything drops the odd cents: 123,456 becomes 123,400, typed as 1234, and under 100
  // cents there is nothing to fill in. The phone holds the button back just when phone_verified is
  // exactly false, so a missing value doesn't block.
  return (
    <BarPage>
      <BarContent locked={busy}>
        <ConfirmPhone />
        <View>
          <Caption>AVAILABLE</Caption>
          <Prose style={type.amount}>{formatKes(balanceCents)}</Prose>
        </View>
        <Fields>
          <AmountField
            label="Amount (KES)"
            placeholder="e.g. 2000"
            value={text}
            onChangeText={setText}
            error={problem}
          />
          <TextLink
            title="Withdraw everything"
            disabled={balanceCents < 100}
            onPress={() => setText(amountText(balanceCents - (balanceCents % 100)))}
          />
        </Fields>
        <Card>
          <Row label="To M-Pesa" value={me.phone_masked} />
          <Row label="Amount" value={formatKes(cents)} />
          {me.is_owner ? (
            <Row
              label={`Instant payout fee (${percentOf(ADVANCE_PAYOUT_FEE_BPS)})`}
              value={`− ${formatKes(feeCents)}`}
            />
          ) : null}
          <Divider />
          <Row strong label="You receive" value={received} />
        </Card>
        {me.is_owner ? (
          <Text style={type.bodyS}>Tip: weekly payouts every Monday morning are free.</Text>
        ) : null}
        <Prose style={styles.note}>
          {`Payouts go only to the number you signed up with. Up to ${WITHDRAWALS_PER_DAY} instant withdrawals a day.`}
        </Prose>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Button
          variant="mpesa"
          title={`Withdraw ${received}`}
          loading={busy}
          disabled={isTooMuch || isTooLittle || me.phone_verified === false}
          onPress={() => void submit()}
        />
      </BottomBar>
    </BarPage>
  )
}

const styles = StyleSheet.create({ note: { ...type.caption, textAlign: 'center' } })
