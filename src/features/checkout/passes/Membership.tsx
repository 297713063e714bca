import { useLocalSearchParams } from 'expo-router'

import type { MembershipQuote } from '@/core/api/records/quote'
import { formatDate } from '@/core/format/dates'
import { countOf, inDays } from '@/core/format/figures'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import {
  MEMBERSHIP_DAYS,
  MEMBERSHIP_RENEW_REMINDER_MS,
  membershipHoldsPlace,
  placeNoun,
  formatKes,
} from '@/rules'

import { passCount } from './passCount'
import { beforeOffer, PassPrice } from './PassPrice'
import { PassReview } from './PassReview'
import { usePassOrder } from './usePassOrder'
import { useRenewalDay } from './useRenewalDay'

/** Thirty days at a gym or a pool, or of a desk or bay. */
export function Membership() {
  const { listingId } = useLocalSearchParams<{ listingId: string }>()
  const order = usePassOrder<MembershipQuote>({
    kind: 'membership',
    listingId,
    opensOn: useRenewalDay(listingId),
  })
  const { place, quote } = order
  /** What is counted: desks, bays. At gyms and pools it's people. */
  const holds = place && membershipHoldsPlace(place.category) ? place.category : undefined

  return (
    <PassReview
      order={order}
      title="Monthly membership"
      about={`${MEMBERSHIP_DAYS} days from the day you choose. ${
        holds
          ? `The ${placeNoun(holds, 1)} is yours for the month — come whenever it’s open and check in once a day.`
          : 'Come whenever it’s open — check in once a day.'
      }`}
      dayQuestion="Start on"
      count={place && passCount(holds, place)}
      note={`Check in with the ZUVO app each time you go — once a day. We’ll remind you to renew ${inDays(MEMBERSHIP_RENEW_REMINDER_MS)} before it ends.`}
    >
      {quote ? (
        <PassPrice
          quote={quote}
          detail={detailOf(quote, quote.people)}
          what="membership"
          line={`${quote.people} × ${MEMBERSHIP_DAYS}-day membership ${formatKes(beforeOffer(quote) / quote.people)}`}
        >
          {quote.people === 1 ? (
            <Prose style={type.bodyS}>
              {`${formatKes(quote.totalChargedCents / MEMBERSHIP_DAYS)} a day over ${MEMBERSHIP_DAYS} days`}
            </Prose>
          ) : null}
        </PassPrice>
      ) : null}
    </PassReview>
  )
}

/** "1 membership · Tue, 12 Jan – Wed, 10 Feb · incl. ZUVO & protection fees" */
function detailOf({ start, end }: MembershipQuote, people: number): string {
  const days = `${formatDate(start)} – ${formatDate(Date.parse(end) - 1)}`
  return `${countOf(people, 'membership')} · ${days} · incl. ZUVO & protection fees`
}
