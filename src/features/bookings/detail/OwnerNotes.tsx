import type { Booking } from '@/core/api/records/booking'
import { formatDate } from '@/core/format/dates'
import { Notice } from '@/core/ui/Notice'
import { TEEN_AGES } from '@/rules'

/** What an owner should know about who pays for a booking, and who comes. */
export function OwnerNotes({ booking }: { booking: Booking }) {
  const { companyInvoice, renterUnder18 } = booking
  return (
    <>
      {companyInvoice ? (
        <Notice
          tone={companyInvoice.awaitingPayment ? 'amber' : 'forest'}
          caption={
            companyInvoice.awaitingPayment
              ? 'ON COMPANY INVOICE — AWAITING PAYMENT'
              : 'COMPANY INVOICE PAID'
          }
          text={invoiceText(companyInvoice)}
        />
      ) : null}
      {renterUnder18 ? (
        <Notice
          tone="amber"
          caption="UNDER 18"
          text={`This renter is a teen (${TEEN_AGES}) on a parent’s ZUVO Family account, coming without an adult. The parent paid. Keep an eye on them as you would any young visitor.`}
        />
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
