import { StyleSheet, Text } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { formatDate } from '@/core/format'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { colors, space, type } from '@/core/ui/theme'

/** What an owner should know about who pays for a booking, and who comes. */
export function OwnerNotes({ booking }: { booking: Booking }) {
  const { companyInvoice, renterUnder18 } = booking
  return (
    <>
      {companyInvoice ? (
        <Card style={[styles.note, companyInvoice.awaitingPayment ? styles.amber : styles.forest]}>
          <Caption>
            {companyInvoice.awaitingPayment
              ? 'ON COMPANY INVOICE — AWAITING PAYMENT'
              : 'COMPANY INVOICE PAID'}
          </Caption>
          <Text style={type.body}>{invoiceText(companyInvoice)}</Text>
        </Card>
      ) : null}
      {renterUnder18 ? (
        <Card style={[styles.note, styles.amber]}>
          <Caption color={colors.warning}>UNDER 18</Caption>
          <Text style={type.body}>
            This renter is a teen (13–17) on a parent’s ZUVO Family account, coming without an
            adult. The parent paid. Keep an eye on them as you would any young visitor.
          </Text>
        </Card>
      ) : null}
    </>
  )
}

function invoiceText({ awaitingPayment, invoice }: NonNullable<Booking['companyInvoice']>) {
  if (!awaitingPayment) {
    return 'The company has paid — your earnings follow the normal release after the booking.'
  }
  const which = invoice
    ? ` (${invoice.number}, due ${formatDate(invoice.dueAt)})`
    : ' — it goes out with the next half-month invoice'
  return `You’re paid for this once the company pays its ZUVO invoice${which}.`
}

const styles = StyleSheet.create({
  note: { gap: space.xs },
  amber: { backgroundColor: colors.amberTint },
  forest: { backgroundColor: colors.forestTint },
})
