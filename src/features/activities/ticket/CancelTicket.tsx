import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at, needReply } from '@/core/api/client'
import type { AdventureTicket, TicketCancellationPreview } from '@/core/api/records/ticket'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { CancelButton } from '@/entities/payment/CancelButton'
import { gainsOf, refundPromise } from '@/entities/payment/refundTo'
import { formatKes } from '@/rules'

import { ticketPath } from './useTicketPayment'

/** Gives a place up, after saying what comes back. */
export function CancelTicket({ ticket }: { ticket: AdventureTicket }) {
  const isShown = useShowBreakdown()
  const action = useChange('activity')
  const { id, status, paidAt, platformFeeCents, cancellationSummary } = ticket
  const fee = platformFeeCents > 0 ? feeText(isShown ? platformFeeCents : null) : ''
  return (
    <View>
      <CancelButton
        title={status === 'waitlisted' ? 'Leave the waitlist' : 'Cancel ticket'}
        action={action}
        readTerms={() =>
          needReply(api<TicketCancellationPreview>('GET', at`${ticketPath(id)}/cancellation`))
        }
        gains={(preview) => [
          ...gainsOf({ ...preview, cents: preview.refundCents }),
          -Number(preview.packClass === 'used'),
        ]}
        question={(preview) => ({
          title: 'Cancel your ticket?',
          message: messageOf(preview),
          yes: 'Cancel ticket',
          no: 'Keep ticket',
        })}
        cancel={() => api('POST', at`${ticketPath(id)}/cancel`)}
      />
      {paidAt ? <Prose style={styles.centred}>{`${fee}${cancellationSummary}`}</Prose> : null}
    </View>
  )
}

const feeText = (cents: number | null) =>
  cents === null
    ? 'The platform fee is non-refundable if you cancel. '
    : `Platform fee (${formatKes(cents)}) is non-refundable if you cancel. `

function messageOf(preview: TicketCancellationPreview) {
  const { paid, refundCents, refundTo, feesKeptCents, packClass, summary } = preview
  if (packClass === 'given_back') {
    return 'Your place is released, and the class goes back on your pack.'
  }
  if (packClass === 'used') {
    return `It’s too late for this class to go back on your pack: it’s lost.\n\n${summary}`
  }
  if (!paid) return 'Your place is released.'
  const kept =
    feesKeptCents > 0 ? ` The ${formatKes(feesKeptCents)} platform fee is not refunded.` : ''
  return `${refundPromise(refundCents, refundTo)}.${kept}\n\n${summary}`
}

const styles = StyleSheet.create({ centred: { ...type.caption, textAlign: 'center' } })
