import { useLocalSearchParams } from 'expo-router'

import { track } from '@/core/analytics'
import type { PackQuote } from '@/core/api/records/quote'
import { formatDate } from '@/core/format/dates'
import { formatKes } from '@/rules'

import { PassPrice } from './PassPrice'
import { PassReview } from './PassReview'
import { usePassOrder } from './usePassOrder'

/** Some visits to a gym or a pool, each on a day of its own. */
export function Pack() {
  const { listingId } = useLocalSearchParams<{ listingId: string }>()
  const order = usePassOrder<PackQuote>({
    kind: 'pack',
    listingId,
    onHeld: () => track('pack_bought', { kind: 'visits' }),
  })
  const { quote } = order
  const visits = quote
    ? `${quote.visits} visits to use within ${quote.validDays} days of the day you choose.`
    : 'Visits to use within a set time.'

  return (
    <PassReview
      order={order}
      title="Visit pack"
      about={`${visits} Each day you check in uses one visit.`}
      dayQuestion="Start on"
      note="For one person. Check in with the ZUVO app each time you go — once a day. Visits not used by the end lapse."
    >
      {quote ? (
        <PassPrice
          quote={quote}
          detail={detailOf(quote)}
          what="pack"
          line={`${quote.visits}-visit pack`}
        />
      ) : null}
    </PassReview>
  )
}

/** What it holds, and below it what each visit comes to. */
function detailOf({ visits, end, totalChargedCents }: PackQuote): string {
  const useBy = formatDate(Date.parse(end) - 1)
  return `${visits} visits · use by ${useBy} · incl. ZUVO & protection fees\n${formatKes(totalChargedCents / visits)} a visit`
}
