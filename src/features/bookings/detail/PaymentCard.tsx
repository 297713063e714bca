import { StyleSheet } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Divider } from '@/core/ui/Divider'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import { offerName, saidOnce } from '@/entities/listing/offerName'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { refundedCents, refundLabel } from '@/entities/payment/refundTo'
import { formatKes } from '@/rules'

type PaymentCardProps = { booking: Booking; isRenter: boolean }

/** What a booking costs. Owners always see what their renter's price is made of. */
export function PaymentCard({ booking, isRenter }: PaymentCardProps) {
  const { status, baseAmount, platformFee, protectionFee, depositAmount } = booking
  const { offerDiscount, offerKind, balanceDue = 0, refundedTo } = booking
  const showsFees = useShowBreakdown() || !isRenter
  const wasNeverPaid =
    status === 'payment_failed' ||
    // Cancelled before anybody paid: there is no receipt.
    (status.startsWith('cancelled') && !booking.invoiceNumber)
  const isPaid = status !== 'pending_payment' && !wasNeverPaid
  const total = isPaid && balanceDue === 0 ? 'Total paid' : 'Total'
  const refundCents = refundedCents(refundedTo)
  return (
    <Card>
      <Caption>PAYMENT</Caption>
      {showsFees ? (
        <>
          <Row label="Rental" value={formatKes(baseAmount)} />
          <Row label="Platform fee" value={formatKes(platformFee)} />
          <Row label="Protection" value={formatKes(protectionFee)} />
        </>
      ) : (
        <Row
          label="Booking (incl. ZUVO & protection fees)"
          value={formatKes(baseAmount + platformFee + protectionFee)}
        />
      )}
      {offerDiscount ? (
        <Prose style={styles.offer}>
          {saidOnce(
            `🏷️ ${offerName(offerKind ?? '')} offer: ${formatKes(offerDiscount)} off the rental${
              isRenter ? ', from the owner' : ' (you gave this)'
            }`,
          )}
        </Prose>
      ) : null}
      <Row label="Deposit (held)" value={formatKes(depositAmount)} />
      <Divider />
      <Row
        strong
        label={wasNeverPaid ? 'Total · not paid' : total}
        value={formatKes(booking.totalCharged)}
      />
      {isPaid && balanceDue > 0 ? (
        <Row label="Paid so far" value={formatKes(booking.totalCharged - balanceDue)} />
      ) : null}
      {refundCents > 0 ? (
        <Row
          label={isRenter ? refundLabel(refundedTo) : 'Refunded'}
          value={formatKes(refundCents)}
        />
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  offer: { ...type.bodyS, color: colors.good, marginVertical: space.xs },
})
