import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useRef, useState } from 'react'
import { StyleSheet, View, type ScrollView } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { dayLabel } from '@/core/format/dates'
import { countOf, inMinutes } from '@/core/format/figures'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Heading } from '@/core/ui/Heading'
import { Loading } from '@/core/ui/Loading'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { clearDraft } from '@/entities/booking/drafts'
import { nightsBody, stayQuoteQuery, type WantedNights } from '@/entities/booking/queries'
import { STAY_HOLD_MS, type DateText, clockOf, formatKes } from '@/rules'

import { AlreadyBooked, useOwnBooking } from '../AlreadyBooked'
import { ConfirmBar } from '../ConfirmBar'
import { behindGate, GateCard, identityGate } from '../GateCard'
import { QuoteFailed } from '../QuoteFailed'
import { Timed } from '../Timed'
import { useCompanyPay } from '../useCompanyPay'
import { useHold } from '../useHold'
import { usePlaceAndPrice } from '../usePlaceAndPrice'
import { useReserve } from '../useReserve'
import { HouseRules } from './HouseRules'
import { StayPrice } from './StayPrice'
import { useStayDraft } from './useStayDraft'

const HELD = `Your dates are held for ${inMinutes(STAY_HOLD_MS)} while you pay.`

type Route = {
  listingId: string
  checkIn: DateText
  checkOut: DateText
  /** In digits. */
  guests?: string
}

/** The last look at some nights at a home before they are held: the price, the rules, who pays. */
export const ReviewStay = () => (
  <Timed by={['checkIn', 'checkOut']}>
    <Review />
  </Timed>
)

function Review() {
  const { listingId, checkIn, checkOut, guests } = useLocalSearchParams<Route>()
  const stay: WantedNights = { listingId, checkIn, checkOut, guests: Number(guests) || 1 }

  const { me, refresh } = useAuth()
  // An identity check may just have been passed.
  useReloadOnFocus(refresh)
  const gate = identityGate(me)
  const { first, onMissing } = behindGate(gate)
  const [agreed, setAgreed] = useState(false)
  const page = useRef<ScrollView>(null)

  const holding = useHold()
  const { isHolding } = holding
  // Once held, the nights keep their price; a new quote could lack the credit that the hold used.
  const price = useQuery({ ...stayQuoteQuery(stay), enabled: !isHolding })
  const { place, quote, asked, isLoading } = usePlaceAndPrice(listingId, price)
  const totalCents = quote?.totalChargedCents
  const own = useOwnBooking({
    listingId,
    start: `${checkIn}T18:00:00+03:00`,
    end: `${checkOut}T09:00:00+03:00`,
  })
  useStayDraft(stay, place?.title, isHolding ? undefined : quote)

  const payWith = useCompanyPay(place?.category ?? 'stays')
  const reserve = useReserve({
    holding,
    request: { path: '/bookings/stays', body: nightsBody(stay) },
    shownCents: totalCents,
    refreshPrice: price.refetch,
    payWith,
    onHeld: () => clearDraft('stay', listingId),
  })

  if (isLoading) return <Loading />

  const lacksRules = !agreed && Boolean(place?.stay)
  // They stand near the end.
  const showRules = () => page.current?.scrollToEnd()
  const missing = gate ? first : lacksRules ? 'Agree to the house rules first.' : payWith.missing
  return (
    <BarPage>
      <BarContent scroll={page}>
        <View>
          <Heading size="h1">{place?.title ?? 'Your stay'}</Heading>
          <Prose style={styles.nights}>{nightsText(stay, place)}</Prose>
        </View>

        {own ? <AlreadyBooked booking={own} /> : null}
        <QuoteFailed price={asked} listingId={listingId} own={own} />
        {quote ? (
          <>
            <StayPrice quote={quote} charged={payWith.chargedVia} backWith={payWith.backWith} />
            <CancellationCard terms={quote} freeText="Full refund of the stay until {when}" />
          </>
        ) : null}
        {place?.stay ? (
          <HouseRules rules={place.stay.houseRules} agreed={agreed} onChange={setAgreed} />
        ) : null}
        {payWith.picker(totalCents)}
        {gate ? (
          <GateCard
            gate={gate}
            why="Every guest on ZUVO verifies their ID before their first stay — it takes about 2 minutes."
          />
        ) : null}
      </BarContent>

      <ConfirmBar
        reserve={reserve}
        own={own}
        listingId={listingId}
        title={
          totalCents === undefined
            ? 'Confirm & pay'
            : (payWith.label(totalCents) ?? `Confirm & pay ${formatKes(totalCents)} →`)
        }
        disabled={!quote || gate !== null || !agreed || !payWith.ready}
        note={quote ? [missing, HELD].filter(Boolean).join(' ') : null}
        onMissing={gate ? onMissing : lacksRules ? showRules : undefined}
      />
    </BarPage>
  )
}

/** "Tue, 12 Jan from 2 pm → Thu, 14 Jan by 10 am · 2 guests" */
function nightsText({ checkIn, checkOut, guests }: WantedNights, place?: Listing): string {
  const { checkInMin, checkOutMin } = place?.stay ?? {}
  const from = checkInMin === undefined ? '' : ` from ${clockOf(checkInMin)}`
  const by = checkOutMin === undefined ? '' : ` by ${clockOf(checkOutMin)}`
  return `${dayLabel(checkIn)}${from} → ${dayLabel(checkOut)}${by} · ${countOf(guests, 'guest')}`
}

const styles = StyleSheet.create({ nights: { ...type.body, color: colors.muted } })
