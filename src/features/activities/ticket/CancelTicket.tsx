import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import type { AdventureTicket, TicketCancellationPreview } from '@/core/api/records/ticket'
import { formatKes } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { ask } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { type } from '@/core/ui/theme'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { refundPromise } from '@/entities/payment/refundTo'

import { ticketPath } from './useTicketPayment'

type CancelTicketProps = { ticket: AdventureTicket; onCancelled: () => Promise<void> }

/** Gives a place up, after saying what comes back. */
export function CancelTicket({ ticket, onCancelled }: CancelTicketProps) {
  const isShown = useShowBreakdown()
  const { run, busy, error } = useAction()
  const { id, status, paidAt, platformFeeCents, cancellationSummary } = ticket
  const fee = platformFeeCents > 0 ? feeText(isShown ? platformFeeCents : null) : ''

  const cancel = () =>
    run(async () => {
      const preview = await needReply(
        api<TicketCancellationPreview>('GET', `${ticketPath(id)}/cancellation`),
      )
      const answer = await ask({
        title: 'Cancel your ticket?',
        message: messageOf(preview),
        buttons: [
          { key: 'keep', label: 'Keep ticket', style: 'cancel' },
          { key: 'cancel', label: 'Cancel ticket', style: 'destructive' },
        ],
      })
      if (answer !== 'cancel') return
      try {
        await api('POST', `${ticketPath(id)}/cancel`)
      } finally {
        // Also after a failure: only the answer may have been lost.
        await onCancelled()
      }
    })
  return (
    <View>
      {error ? <ErrorText>{error}</ErrorText> : null}
      <Button
        variant="text"
        title={status === 'waitlisted' ? 'Leave the waitlist' : 'Cancel ticket'}
        loading={busy}
        onPress={() => void cancel()}
      />
      {paidAt ? <Text style={styles.centred}>{`${fee}${cancellationSummary}`}</Text> : null}
    </View>
  )
}

const feeText = (cents: number | null) =>
  cents === null
    ? 'The platform fee is non-refundable if you cancel. '
    : `Platform fee (${formatKes(cents)}) is non-refundable if you cancel. `

function messageOf(preview: TicketCancellationPreview) {
  const { paid, refundCents, refundTo, feesKeptCents, summary } = preview
  if (!paid) return 'Your place is released.'
  const kept =
    feesKeptCents > 0 ? ` The ${formatKes(feesKeptCents)} platform fee is not refunded.` : ''
  return `${refundPromise(refundCents, refundTo)}.${kept}\n\n${summary}`
}

const styles = StyleSheet.create({ centred: { ...type.caption, textAlign: 'center' } })
