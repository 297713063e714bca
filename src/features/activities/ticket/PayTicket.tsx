import { StyleSheet } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { countdown, endText } from '@/core/format/dates'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { HOUR_MS, MINUTE_MS, formatKes } from '@/rules'

import { PayActivity } from '../pay/PayActivity'
import type { TicketPayment } from './useTicketPayment'

type PayTicketProps = {
  ticket: AdventureTicket
  payment: TicketPayment
  /** Teens may join on their own. */
  minorsWelcome: boolean
  onSettled: () => void
}

/** The ways to pay for a held place, and how far the payment is. */
export function PayTicket({ ticket, payment, minorsWelcome, onSettled }: PayTicketProps) {
  const { id, totalCents, walletCents, adventure } = ticket
  const { company } = payment.payers
  const { mpesaCents } = payment.wallet
  const title = company
    ? `Charge ${company.company.name} ${formatKes(totalCents)}`
    : mpesaCents > 0
      ? `Pay ${formatKes(mpesaCents)} with M-Pesa`
      : `Pay ${formatKes(totalCents)} from my wallet`
  return (
    <PayActivity
      payment={payment}
      title={title}
      onPay={() => void payment.payTicket(ticket)}
      kind={adventure.kind}
      minorsWelcome={minorsWelcome}
      forFamily={walletCents ? undefined : { kind: 'ticket', ticketId: id }}
      onPaid={onSettled}
    />
  )
}

const HURRY_MS = 2 * MINUTE_MS

/** How long a place is still kept. */
export function HoldCountdown({ until }: { until: string | null }) {
  const now = useNow(1000)
  if (!until) return null
  const leftMs = Date.parse(until) - now
  const howLong = leftMs > HOUR_MS ? `until ${endText(now, until)}` : `for ${countdown(leftMs)}`
  return (
    <Prose style={[type.bodyS, leftMs < HURRY_MS && styles.hurry]}>
      {leftMs >= 1000
        ? `Held for you ${howLong}`
        : 'Your hold has run out — go back and try again.'}
    </Prose>
  )
}

const styles = StyleSheet.create({ hurry: { color: colors.error } })
