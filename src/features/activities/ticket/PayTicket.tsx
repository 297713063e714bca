import { StyleSheet, Text, View } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { serverNow } from '@/core/api/serverClock'
import { formatKes } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import { FamilyPayButton, useFamilyPaysActivity } from '@/entities/payment/FamilyPayButton'
import { PromptSent } from '@/entities/payment/PromptSent'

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
  const { wallet, from, prompt, pay, isDue } = payment
  const { id, totalCents, walletCents, adventure } = ticket
  const family = useFamilyPaysActivity(adventure.kind, minorsWelcome)
  const { failed, isWaiting, busy, error } = prompt
  const byMpesa = wallet.mpesaCents > 0
  return (
    <View style={styles.ways}>
      {isWaiting ? (
        <PromptSent />
      ) : (
        <>
          {family.teen ? null : (
            <>
              {wallet.card}
              {byMpesa ? from.picker : null}
              <Button
                variant={byMpesa ? 'mpesa' : 'primary'}
                title={
                  byMpesa
                    ? `Pay ${formatKes(wallet.mpesaCents)} with M-Pesa`
                    : `Pay ${formatKes(totalCents)} from my wallet`
                }
                loading={busy}
                disabled={byMpesa && !from.valid}
                onPress={() => void pay(ticket)}
              />
            </>
          )}
          {family.ok && family.payer && !walletCents ? (
            <FamilyPayButton
              target={{ kind: 'ticket', ticketId: id }}
              payer={family.payer}
              isDue={isDue}
              onPaid={onSettled}
            />
          ) : family.teen ? (
            <ErrorText>Your family can’t pay for this one.</ErrorText>
          ) : null}
        </>
      )}
      {failed ? (
        <ErrorText>
          {PAYMENT_FAILURE[failed]?.title ?? 'Payment didn’t go through'} — try again.
        </ErrorText>
      ) : null}
      {error ? <ErrorText>{error}</ErrorText> : null}
    </View>
  )
}

const HURRY_S = 120

/** How long a place is still kept. */
export function HoldCountdown({ until }: { until: string | null }) {
  const now = useNow(1000, serverNow)
  if (!until) return null
  const left = Math.max(0, Math.floor((Date.parse(until) - now) / 1000))
  const clock = `${Math.floor(left / 60)}:${String(left % 60).padStart(2, '0')}`
  return (
    <Text style={[type.bodyS, left < HURRY_S && styles.hurry]}>
      {left > 0 ? `Held for you for ${clock}` : 'Your hold has run out — go back and try again.'}
    </Text>
  )
}

const styles = StyleSheet.create({
  ways: { gap: space.md },
  hurry: { color: colors.error },
})
