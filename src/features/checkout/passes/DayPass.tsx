import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { DayPassQuote } from '@/core/api/records/quote'
import { formatTime } from '@/core/format/dates'
import { colors, type } from '@/core/ui/theme'
import { clearDraft } from '@/entities/booking/drafts'
import { dayPassHoldsPlace, placeNoun, type ListingCategory, formatKes } from '@/rules'

import { passCount } from './passCount'
import { beforeOffer, PassPrice } from './PassPrice'
import { PassReview } from './PassReview'
import { useDayPassDraft } from './useDayPassDraft'
import { usePassOrder } from './usePassOrder'

/** From so few on people hurry. */
const FEW_LEFT = 5

/** One day at a gym, a pool, a desk, a bay or a venue. */
export function DayPass() {
  const { listingId } = useLocalSearchParams<{ listingId: string }>()
  const order = usePassOrder<DayPassQuote>({
    kind: 'day-pass',
    listingId,
    onHeld: () => clearDraft('daypass', listingId),
  })
  const { place, quote } = order
  useDayPassDraft(place, order.freshQuote)
  /** What is counted: desks, bays, halls. At gyms and pools it's people. */
  const holds = place && dayPassHoldsPlace(place.category) ? place.category : undefined
  const count = place && passCount(holds, place)

  return (
    <PassReview
      order={order}
      title="Day pass"
      about={
        holds
          ? `The whole day, opening to closing — the ${placeNoun(holds, 1)} is yours for the day. Come and go as you like.`
          : 'Come any time it’s open that day and stay as long as you like.'
      }
      dayQuestion="Which day?"
      count={count}
      note={`Check in with the ZUVO app when you arrive${holds ? '.' : ' — once, any time that day.'}`}
    >
      {quote ? (
        <PassPrice
          quote={quote}
          detail={detailOf(quote, passesText(quote.people, holds))}
          what="day pass"
          line={`${quote.people} × day pass ${formatKes(beforeOffer(quote) / quote.people)}`}
          depositCents={quote.depositCents}
        >
          {count && quote.passesLeft <= FEW_LEFT ? (
            <Text style={styles.few}>
              {`Only ${quote.passesLeft} more ${passNoun(quote.passesLeft, holds)} free that day`}
            </Text>
          ) : null}
        </PassPrice>
      ) : null}
    </PassReview>
  )
}

const passNoun = (count: number, place?: ListingCategory) =>
  place ? placeNoun(place, count) : count === 1 ? 'pass' : 'passes'

const passesText = (count: number, place?: ListingCategory) => `${count} ${passNoun(count, place)}`

const clock = (at: string) => formatTime(at).replace('00:00', 'midnight')

/** "2 desks · 07:00 – 21:00 · incl. ZUVO & protection fees" */
function detailOf({ start, end, depositCents }: DayPassQuote, passes: string): string {
  const deposit = depositCents ? ` · incl. ${formatKes(depositCents)} refundable deposit` : ''
  return `${passes} · ${clock(start)} – ${clock(end)} · incl. ZUVO & protection fees${deposit}`
}

const styles = StyleSheet.create({ few: { ...type.bodyS, color: colors.amber } })
