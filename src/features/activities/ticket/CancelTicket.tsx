import { useMutation } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { AdventureTicket, TicketCancellationPreview } from '@/core/api/records/ticket'
import { formatKes } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { type } from '@/core/ui/theme'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { refundPromise } from '@/entities/payment/refundTo'

import { ticketPath } from './useTicketPayment'

/** Gives a place up, after saying what comes back. */
export function CancelTicket({ ticket }: { ticket: AdventureTicket }) {
  const isShown = useShowBreakdown()
  const { change, busy, error, clearError } = useChange('activity')
  const { id, status, paidAt, platformFeeCents, cancellationSummary } = ticket
  const fee = platformFeeCents > 0 ? feeText(isShown ? platformFeeCents : null) : ''

  const terms = useMutation({
    mutationFn: () =>
      needReply(api<TicketCancellationPreview>('GET', at`${ticketPath(id)}/cancellation`)),
  })

  const confirm = async (preview: TicketCancellationPreview) => {
    const sure = await isSure({
      title: 'Cancel your ticket?',
      message: messageOf(preview),
      yes: 'Cancel ticket',
      no: 'Keep ticket',
    })
    if (sure) await change(() => api('POST', at`${ticketPath(id)}/cancel`))
  }
  const press = () => {
    clearError()
    // Whoever has left the ticket by then isn't asked about it.
    terms.mutate(undefined, { onSuccess: (shown) => void confirm(shown) })
  }
  const problem = terms.error ? errorMessage(terms.error) : error
  return (
    <View>
      <ErrorText>{problem}</ErrorText>
      <Button
        variant="text"
        title={status === 'waitlisted' ? 'Leave the waitlist' : 'Cancel ticket'}
        loading={terms.isPending || busy}
        onPress={press}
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
