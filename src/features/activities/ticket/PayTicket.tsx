import { StyleSheet } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { countdown, formatKes } from '@/core/format'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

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

const HURRY_S = 120

/** How long a place is still kept. */
export function HoldCountdown({ until }: { until: string | null }) {
  const now = useNow(1000)
  if (!until) return null
  const left = Math.max(0, Math.floor((Date.parse(until) - now) / 1000))
  return (
    <Prose style={[type.bodyS, left < HURRY_S && styles.hurry]}>
      {left > 0
        ? `Held for you for ${countdown(left * 1000)}`
        : 'Your hold has run out — go back and try again.'}
    </Prose>
  )
}

const styles = StyleSheet.create({ hurry: { color: colors.error } })
