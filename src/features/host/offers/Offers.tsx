import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { ManagedListing } from '@/core/api/records/listing'
import type { ListingOffers, Offer } from '@/core/api/records/offer'
import { serverNow } from '@/core/api/serverClock'
import { formatDate } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { DAY_MS, OFFER_HONEST_PRICE_DAYS } from '@/rules'

import { pricedBy } from '../manage/hours/hoursForm'
import { manageQuery, offersQuery } from '../queries'
import { NewOffer } from './NewOffer'
import { OfferResults } from './OfferResults'
import { QuietHours } from './QuietHours'
import { RunningOffer } from './RunningOffer'
import { earningsAt, kindWords, termsText, type Terms } from './terms'

/** What an owner takes off at one place, to fill it: what runs, what it brought, and a new one. */
export function Offers() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const offers = useQuery(offersQuery(id))
  const listing = useQuery(manageQuery(id))
  useReloadOnFocus(offers, listing)
  return (
    <BarPage>
      <LoadState query={offers}>
        {(data) => (
          <LoadState query={listing}>
            {(place) => <OffersPage offers={data} listing={place} />}
          </LoadState>
        )}
      </LoadState>
    </BarPage>
  )
}

type OffersPageProps = { offers: ListingOffers; listing: ManagedListing }

function OffersPage({ offers: record, listing }: OffersPageProps) {
  const { id } = listing
  const client = useQueryClient()
  const { change, busy, error } = useChange('listing', id)
  const now = useNow(60_000)
  const [terms, setTerms] = useState<Terms>({
    kind: 'first_visit',
    percent: 20,
    days: 30,
    windowMinutes: 180,
  })
  const [started, setStarted] = useState(false)
  const { offers, results, quietHours, priceRaisedAt, launchBookings } = record
  const isStay = launchBookings !== null
  const live = offers.filter((offer) => offer.live)
  const honestFrom = priceRaisedAt
    ? Date.parse(priceRaisedAt) + OFFER_HONEST_PRICE_DAYS * DAY_MS
    : 0
  const canStart = honestFrom <= now

  const send = (path: string, body?: object) =>
    change(
      async () => {
        setStarted(false)
        const reply = await api<ListingOffers>('POST', path, body)
        if (reply) client.setQueryData(offersQuery(id).queryKey, reply)
      },
      () => setStarted(body !== undefined),
    )
  const edit = (next: Terms) => {
    setStarted(false)
    setTerms(next)
  }
  const path = at`/listings/${id}/offers`
  const start = () => {
    const { kind, percent, days, windowMinutes } = terms
    return send(path, {
      kind,
      percent,
      ends_at: new Date(serverNow() + days * DAY_MS).toISOString(),
      ...(kind === 'last_minute' && { window_minutes: windowMinutes }),
    })
  }
  const end = async (offer: Offer) => {
    if (await mayEnd(offer)) await send(at`${path}/${offer.id}/end`)
  }

  const problem = error ? <ErrorText>{error}</ErrorText> : null
  return (
    <>
      <BarContent>
        <Heading size="h1">Offers</Heading>
        <Text style={type.bodyS}>
          Customers see your offers on your listing, in Explore (🏷️ badge and the “Offers near you”
          row) and at checkout. People who saved your place and agreed to offers get an alert (at
          most one a week). You fund the discount: it comes off your price, and ZUVO’s fee is on
          what the customer actually pays.
        </Text>
        {live.length > 0 ? <Heading size="h2">Live now</Heading> : null}
        {live.map((offer) => (
          <RunningOffer
            key={offer.id}
            offer={offer}
            disabled={busy}
            onEnd={() => void end(offer)}
          />
        ))}
        {quietHours && pricedBy(listing) ? (
          <QuietHours id={id} isStay={isStay} quietHours={quietHours} />
        ) : null}
        <Heading size="h2">New offer</Heading>
        {canStart ? (
          <NewOffer record={record} listing={listing} now={now} terms={terms} onChange={edit} />
        ) : (
          <Prose style={[type.body, { color: colors.amber }]}>
            {`You raised your price recently, so new offers can start from ${formatDate(honestFrom)}. The price before a discount has to be your real price for ${OFFER_HONEST_PRICE_DAYS} days.`}
          </Prose>
        )}
        {canStart ? null : problem}
        <OfferResults results={results} />
        <Text style={type.caption}>
          {`One offer per booking: customers get your best one, and it never adds to a company rate${
            isStay ? ' or your weekly / monthly discount — the bigger one applies' : ''
          }. Raising your price ends live offers.`}
        </Text>
      </BarContent>
      {canStart ? (
        <BottomBar>
          {problem}
          {started ? (
            <Live>
              <Text style={[type.label, { color: colors.good }]}>✓ Your offer is live</Text>
            </Live>
          ) : (
            <>
              {live.some(({ kind }) => kind === terms.kind) ? (
                <Text style={type.note}>
                  {`This replaces your live ${kindWords(terms.kind)} offer.`}
                </Text>
              ) : null}
              <Prose style={type.note}>
                {termsText(terms, earningsAt(listing, isStay, terms.percent))}
              </Prose>
            </>
          )}
          <Button
            title={`Start ${terms.percent}% ${kindWords(terms.kind)} offer`}
            loading={busy}
            onPress={() => void start()}
          />
        </BottomBar>
      ) : null}
    </>
  )
}

const mayEnd = ({ kind }: Offer) =>
  isSure({
    title: `End the ${kindWords(kind)} offer?`,
    message: 'New bookings pay the full price from now. Bookings already made keep their discount.',
    yes: 'End offer',
    no: 'Keep it',
  })
