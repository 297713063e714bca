import type { ReactNode } from 'react'
import { ActivityIndicator, StyleSheet, Text } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { formatTime } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { canResend, failureBody, failureText, holdText, type Stage } from './payment'
import type { PayChoice } from './usePayChoice'
import type { usePayment } from './usePayment'

type PaymentUnderWayProps = {
  stage: Exclude<Stage, 'choose' | 'released'>
  booking: Booking
  payment: ReturnType<typeof usePayment>
  choice: PayChoice
  now: number
  onPay: () => void
}

/** How far the payment is, and what can be done about it. */
export function PaymentUnderWay(props: PaymentUnderWayProps) {
  const { stage, booking, payment, choice, now, onPay } = props
  const t = useT()
  const { payers } = choice
  const { sent, failed = '', busy, giveUp, openCardPage } = payment.prompt
  const cardPage = sent?.cardPage
  const byCard = sent?.by === 'card'
  const walletPaidCents = choice.ways.wallet?.paidCents ?? 0

  const mpesaInstead = (
    <Button
      title={t('Pay with M-Pesa instead')}
      variant="text"
      onPress={() => {
        giveUp()
        payers.chooseMethod('mpesa')
      }}
    />
  )
  const walletPaid =
    walletPaidCents > 0 ? (
      <Prose style={styles.note}>
        {t('{amount} from your ZUVO wallet ✓', { amount: formatKes(walletPaidCents) })}
      </Prose>
    ) : null

  switch (stage) {
    case 'failed': {
      const failure = failureText(sent, failed)
      return (
        <Progress title={t(failure.title)} body={failureBody(t, failure, walletPaidCents)}>
          {walletPaid}
          <Text style={styles.note}>{holdText(t, booking, now, { still: true })}</Text>
          <Button
            title={t('Try again')}
            variant={byCard ? 'primary' : 'mpesa'}
            loading={busy}
            onPress={onPay}
          />
          {byCard ? (
            mpesaInstead
          ) : (
            <Button
              title={t('Pay from a different number')}
              variant="text"
              onPress={() => {
                giveUp()
                choice.setPhone('')
              }}
            />
          )}
        </Progress>
      )
    }
    case 'approval':
      return (
        <Progress
          spinner={colors.forest}
          title={
            payment.familyUntil || payers.teen
              ? t('Waiting for {name}', { name: payers.payerName ?? '' })
              : t('Waiting for approval')
          }
          body={t(
            'They’ve been asked to approve. The slot is held until {time}; we’ll confirm the booking as soon as they pay.',
            { time: formatTime(payment.familyUntil ?? booking.holdExpiresAt ?? '') },
          )}
        />
      )
    case 'cardPage':
      return (
        <Progress
          spinner={colors.forest}
          title={t('Finish on the card page')}
          body={t(
            'Enter your card on the secure page. We’ll confirm the booking as soon as the payment goes through.',
          )}
        >
          {walletPaid}
          {cardPage ? (
            <Button
              title={t('Open the card page again')}
              variant="secondary"
              onPress={() => openCardPage(cardPage)}
            />
          ) : null}
          {mpesaInstead}
        </Progress>
      )
    case 'prompt': {
      const tooSoon = !canResend(sent, now)
      return (
        <Progress
          spinner={colors.mpesa}
          title={t('Check your phone')}
          body={t('Enter your M-Pesa PIN in the prompt sent to {to}.', { to: choice.to })}
        >
          {walletPaid}
          <Button
            title={t('Didn’t get it? Resend prompt')}
            variant="text"
            disabled={tooSoon}
            style={tooSoon && styles.tooSoon}
            loading={busy}
            onPress={onPay}
          />
        </Progress>
      )
    }
  }
}

type ProgressProps = {
  title: string
  body: string
  /** Its colour, while somebody is waited for. */
  spinner?: string
  children?: ReactNode
}

const Progress = ({ title, body, spinner, children }: ProgressProps) => (
  <Card style={styles.card}>
    {spinner ? <ActivityIndicator size="large" color={spinner} /> : null}
    {/* Only these two: a screen reader would read a countdown out every second. */}
    <Live style={styles.text}>
      <Heading size="h2" style={styles.title}>
        {title}
      </Heading>
      <Text style={styles.body}>{body}</Text>
    </Live>
    {children}
  </Card>
)

const styles = StyleSheet.create({
  card: { gap: space.lg, paddingTop: space.xxl },
  text: { gap: space.sm, alignItems: 'center' },
  title: { textAlign: 'center' },
  body: { ...type.body, color: colors.muted, textAlign: 'center', maxWidth: 320 },
  tooSoon: { opacity: 0.5 },
  note: { ...type.label, textAlign: 'center', fontVariant: ['tabular-nums'] },
})
