import type { BookingQuote } from '@/core/api/records/quote'
import { joined } from '@/core/format/lines'
import { useT } from '@/core/i18n/language'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { formatKes } from '@/rules'

/** What comes back when somebody cancels some hours at a place. */
export function HourlyCancellation({ quote }: { quote: BookingQuote }) {
  const t = useT()
  const showsFees = useShowBreakdown()
  const policy = quote.cancellationPolicy?.toUpperCase()
  return (
    <CancellationCard
      terms={quote}
      title={joined(t('CANCELLATION POLICY'), policy)}
      freeText="Full rental refund until {when}"
      kept={
        showsFees
          ? t(
              'Platform fee ({platform}) and protection fee ({protection}) are non-refundable if you cancel — even early.',
              {
                platform: formatKes(quote.platformFeeCents),
                protection: formatKes(quote.protectionFeeCents),
              },
            )
          : t('Platform and protection fees are non-refundable if you cancel — even early.')
      }
    />
  )
}
