import { StyleSheet } from 'react-native'

import type { Booking, SharedPrice } from '@/core/api/records/booking'
import { useT } from '@/core/i18n/language'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { PaymentFailed } from '@/entities/payment/PaymentFailed'
import { PromptSent } from '@/entities/payment/PromptSent'
import { formatKes } from '@/rules'

import { canResend } from './payment'
import { PayTotal } from './PayTotal'
import type { useLeavePay } from './useLeavePay'
import type { usePayment } from './usePayment'

type PayOwnPartProps = {
  booking: Booking
  coPay: SharedPrice
  payment: ReturnType<typeof usePayment>
  now: number
  error: string | null
  chooseAnew: () => void
  goOnWith: ReturnType<typeof useLeavePay>
}

/** Takes the person's part of a price that a company shares: by M-Pesa, from their own phone. */
export function PayOwnPart(props: PayOwnPartProps) {
  const { booking, coPay, payment, now, error, chooseAnew, goOnWith } = props
  const t = useT()
  const { company, costCentre, youPayCents } = coPay
  const { sent, isWaiting, failed, busy, follow } = payment.prompt
  const amount = formatKes(youPayCents)
  const tooSoon = isWaiting && !canResend(sent, now)

  const request = { company_id: company.id, cost_centre: costCentre, co_pay: true } as const
  const pay = () =>
    void payment.payByCompany(company.name, request, (reply) => {
      const attemptId = reply.coPay?.attemptId
      if (attemptId) follow({ attempt_id: attemptId })
      else goOnWith(reply, booking.id, company)
    })

  return (
    <BarPage>
      <BarContent>
        <PayTotal booking={booking} now={now} coPay={coPay} />
        {isWaiting ? <PromptSent why={`to pay ${amount}`} /> : null}
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <PaymentFailed code={failed} />
        <Button
          variant={isWaiting ? 'text' : 'mpesa'}
          title={
            isWaiting
              ? t('Didn’t get it? Resend prompt')
              : t('Pay {amount} with M-Pesa', { amount })
          }
          disabled={tooSoon}
          style={tooSoon && styles.tooSoon}
          loading={busy}
          onPress={pay}
        />
        <Button
          variant="text"
          title={t('Pay in another way')}
          disabled={busy}
          onPress={chooseAnew}
        />
      </BottomBar>
    </BarPage>
  )
}

const styles = StyleSheet.create({ tooSoon: { opacity: 0.5 } })
