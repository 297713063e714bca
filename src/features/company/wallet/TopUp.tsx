/*
 * Lets someone choose an amount and a way to pay, then follows the payment to its end. The form
 * keeps the typed text and the chosen method, while useTopUp runs the payment and reports how it
 * stands. While a payment is awaited, a notice takes the place of the pay button, so no second one
 * can be started from here until the wait is over or given up.
 */
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { percentOf } from '@/core/format/figures'
import { amountText, readAmount } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { PaymentFailed } from '@/entities/payment/PaymentFailed'
import { PaymentAwaited, PromptSent } from '@/entities/payment/PromptSent'
import {
  cardCharged,
  COMPANY_TOPUP_MAX_CENTS,
  COMPANY_TOPUP_MIN_CENTS,
  kes,
  toKes,
  withCommas,
  formatKes,
} from '@/rules'

import type { PanelProps } from '../overview/panel'
import { useTopUp, type TopUpMethod } from './useTopUp'

/**
 * In cents, like amountCents, so the two can be compared directly: typing an amount equal to a
 * preset also marks that preset as selected.
 */
const PRESETS = [5000, 10_000, 25_000, 50_000].map(kes)
const METHOD = { mpesa: '📱 M-Pesa', card: '💳 Card' }

/** Brings money into the wallet, by the phone or the card of whoever presses. */
export function TopUp({ company }: PanelProps) {
  const { ref, cardTopup } = company
  // The text is the single source of the amount. Presets write into it and the cents are worked
  // out from it on each render, so field and buttons can't drift apart.
  const [text, setText] = useState('10000')
  const [chosen, setMethod] = useState<TopUpMethod>('mpesa')
  // The choice of card counts only while the company has cardTopup. Should that go away on a
  // reload, the form falls back to M-Pesa by itself, and the fee with it.
  const method = cardTopup ? chosen : 'mpesa'
  const { topUp, isWaiting, isPaid, failed, busy, error, giveUp } = useTopUp(company)

  // Text that gives no amount counts as 0, and the button stays disabled for anything under the
  // minimum.
  const amountCents = readAmount(text) ?? 0
  const feeBps = cardTopup?.feeBps ?? 0
  // The fee goes on top, so the wallet still gets the full amountCents, and the difference between
  // the two is the fee shown. The button names the charge, but topUp is given the amount for the
  // wallet.
  const chargeCents = method === 'card' ? cardCharged(amountCents, feeBps) : amountCents
  // Giving up comes with every pick, so that the finished or waiting payment of the last method
  // doesn't carry over. That is how the same amount can be paid again after a switch to card and
  // back.
  const pickMethod = (next: TopUpMethod) => {
    giveUp()
    setMethod(next)
  }

  return (
    <Card style={styles.card}>
      <Heading>Top up</Heading>
      {cardTopup ? (
        <Choices
          values={['mpesa', 'card'] as const}
          labelOf={(key) => METHOD[key]}
          selected={method}
          onPick={pickMethod}
        />
      ) : null}
      <Choices
        values={PRESETS}
        labelOf={formatKes}
        selected={amountCents}
        onPick={(cents) => setText(amountText(cents))}
      />
      <AmountField
        label="Amount (KES)"
        value={text}
        onChangeText={setText}
        maxLength={9}
        hint={`${formatKes(COMPANY_TOPUP_MIN_CENTS)} – ${withCommas(toKes(COMPANY_TOPUP_MAX_CENTS))} at a time. Bigger amounts: bank transfer, PesaLink or cheque — ask ZUVO for the account details and quote your reference. Every top-up pays what the company owes first.`}
      />
      {method === 'card' ? (
        <Prose style={type.bodyS}>
          {`Card charged ${formatKes(chargeCents)} — ${formatKes(amountCents)} to the wallet + ${formatKes(chargeCents - amountCents)} card fee (${percentOf(feeBps)}). M-Pesa has no fee.`}
        </Prose>
      ) : null}
      {isPaid ? (
        <Live>
          <Text style={styles.done}>✓ Top-up received</Text>
        </Live>
      ) : null}
      {isWaiting ? (
        method === 'card' ? (
          <>
            <PaymentAwaited text="Checking your card payment… If you closed the card page without paying, nothing was charged." />
            <Button variant="text" title="Try again" onPress={giveUp} />
          </>
        ) : (
          <PromptSent />
        )
      ) : (
        <Button
          variant={method === 'card' ? 'primary' : 'mpesa'}
          title={
            method === 'card'
              ? `Pay ${formatKes(chargeCents)} by card`
              : `Top up ${formatKes(amountCents)}`
          }
          loading={busy}
          disabled={amountCents < COMPANY_TOPUP_MIN_CENTS}
          onPress={() => void topUp(method, amountCents)}
        />
      )}
      <PaymentFailed code={failed} />
      <ErrorText>{error}</ErrorText>
      <Text style={type.caption}>{`Reference for bank transfers: ${ref}`}</Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  done: { ...type.label, color: colors.success },
})
