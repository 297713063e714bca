import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import type { ServiceQuote } from '@/core/api/records/quote'
import { formatDate, formatTime } from '@/core/format/dates'
import { anHour, inMinutes } from '@/core/format/figures'
import { PinPreview } from '@/core/map/PinPicker'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Loading } from '@/core/ui/Loading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { serviceBody, serviceQuoteQuery, type WantedService } from '@/entities/booking/queries'
import {
  MINUTE_MS,
  SERVICE_PROVIDER_NO_SHOW_MS,
  serviceDurationLabel,
  SLOT_HOLD_MS,
  formatKes,
} from '@/rules'

import { AlreadyBooked, useOwnBooking } from '../AlreadyBooked'
import { ConfirmBar } from '../ConfirmBar'
import { behindGate, GateCard, identityGate } from '../GateCard'
import { QuoteFailed } from '../QuoteFailed'
import { Timed } from '../Timed'
import { useCompanyPay } from '../useCompanyPay'
import { useHold } from '../useHold'
import { usePlaceAndPrice } from '../usePlaceAndPrice'
import { useReserve } from '../useReserve'
import { ServicePrice } from './ServicePrice'

type Route = {
  listingId: string
  itemId: string
  start: string
  /** "1" for a visit to the customer, whose address and pin follow. */
  atHome?: string
  address?: string
  lat?: string
  lng?: string
}

const wantedBy = ({ listingId, itemId, start, atHome, address = '', lat, lng }: Route) => ({
  listingId,
  itemId,
  start,
  door: atHome === '1' ? { address, lat: Number(lat), lng: Number(lng) } : null,
})

/** The last look at an appointment before it is held: its price, its place, and who pays. */
export const ReviewService = () => (
  <Timed by={['start']}>
    <Review />
  </Timed>
)

function Review() {
  const route = useLocalSearchParams<Route>()
  const { listingId } = route
  const wanted = wantedBy(route)

  const { me, refresh } = useAuth()
  // An identity check may just have been passed.
  useReloadOnFocus(refresh)
  const gate = wanted.door && identityGate(me)
  const { first, onMissing } = behindGate(gate)

  const holding = useHold()
  // Once held, the appointment keeps its price.
  const price = useQuery({ ...serviceQuoteQuery(wanted), enabled: !holding.isHolding })
  const { place, quote, asked, isLoading } = usePlaceAndPrice(listingId, price)
  const hasBalance = (quote?.balanceCents ?? 0) > 0
  const own = useOwnBooking({ listingId, ...timeOf(wanted, place) })

  const payWith = useCompanyPay(place?.category ?? 'services', listingId, quote?.balanceCents)
  const reserve = useReserve({
    holding,
    request: { path: '/bookings/services', body: serviceBody(wanted) },
    shownCents: quote?.totalChargedCents,
    laterCents: quote?.balanceCents,
    refreshPrice: price.refetch,
    payWith,
  })

  if (isLoading) return <Loading />
  return (
    <BarPage>
      <BarContent>
        <View>
          <Heading size="h1">{place?.title ?? 'Your appointment'}</Heading>
          {quote ? <Text style={styles.appointment}>{appointmentText(quote)}</Text> : null}
        </View>

        {own ? <AlreadyBooked booking={own} /> : null}
        <QuoteFailed price={asked} listingId={listingId} own={own} />
        {quote ? (
          <>
            <ServicePrice
              quote={quote}
              hasDeposit={Boolean(itemOf(wanted, place)?.depositPercent)}
              paysInApp={!payWith.company}
            />
            <PlaceCard door={wanted.door} />
            <CancellationCard terms={quote} />
          </>
        ) : null}
        {gate ? (
          <GateCard
            gate={gate}
            why="For a home visit, we verify your ID first (once) — it keeps providers safe. About 2 minutes."
          />
        ) : null}
        {payWith.picker(quote?.payNowCents)}
        {quote && hasBalance && payWith.company ? (
          <Prose style={type.caption}>
            {`The ${formatKes(quote.balanceCents)} balance is taken from the company before it’s due — no prompt.`}
          </Prose>
        ) : null}
      </BarContent>

      <ConfirmBar
        reserve={reserve}
        own={own}
        listingId={listingId}
        title={
          quote
            ? (payWith.label(quote.payNowCents) ??
              `Confirm & pay ${formatKes(quote.payNowCents)}${hasBalance ? ' deposit' : ''} →`)
            : 'Confirm & pay'
        }
        disabled={!quote || gate !== null || !payWith.ready}
        note={[
          gate ? first : payWith.missing,
          `Your time is held for ${inMinutes(SLOT_HOLD_MS)} while you pay.`,
        ]
          .filter(Boolean)
          .join(' ')}
        onMissing={onMissing}
      />
    </BarPage>
  )
}

const itemOf = ({ itemId }: WantedService, place?: Listing) =>
  place?.service?.items.find(({ id }) => id === itemId)

/** How long the appointment takes stands on the menu, also when there is no price. */
function timeOf(wanted: WantedService, place?: Listing) {
  const { start } = wanted
  const end = Date.parse(start) + (itemOf(wanted, place)?.durationMin ?? 1) * MINUTE_MS
  // A link can name any time, also one that there isn’t.
  return { start, end: Number.isNaN(end) ? start : new Date(end).toISOString() }
}

/** "Family portrait · 1 h 30 min · Tue, 12 Jan 14:00" */
const appointmentText = ({ service: { name, durationMin }, start }: ServiceQuote) =>
  `${name} · ${serviceDurationLabel(durationMin)} · ${formatDate(start)} ${formatTime(start)}`

function PlaceCard({ door }: Pick<WantedService, 'door'>) {
  return (
    <Card style={styles.place}>
      <Heading>{door ? '🚗 At your place' : '🏠 At their place'}</Heading>
      {door ? (
        <>
          <Text style={type.body}>{door.address}</Text>
          <PinPreview pin={door} />
        </>
      ) : null}
      <Text style={type.caption}>
        {door
          ? `The provider sees your address once you’ve paid, and checks in when they arrive. If they don’t arrive within ${anHour(SERVICE_PROVIDER_NO_SHOW_MS)} of the start, you get everything back.`
          : 'Check in when you arrive — scan the QR at the door, or show yours.'}
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  appointment: { ...type.body, color: colors.muted },
  place: { gap: space.sm },
})
