/*
 * Shows one enquiry to either of its sides and lets them settle the price and time. The enquiry is
 * loaded once here and passed down to the cards, and isOwner decides which actions appear. A
 * single call object is shared by the actions in the list and the bar below it, and the revising
 * flag links the notice about requested changes to the owner's form. The page reads the enquiry
 * again when it regains focus or is pulled down, since the other side may have moved on.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useRef, useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { Enquiry } from '@/core/api/records/enquiry'
import { formatDate, formatTime, rangeText } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { PullToRefresh } from '@/core/ui/PullToRefresh'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { ChatButton } from '@/entities/chat/ChatButton'
import { enquiryQuery } from '@/entities/enquiry/queries'

import { chatTitle, closedText, enquiryStatus, isCancelled, otherSide } from '../enquiryText'
import { Negotiation } from './Negotiation'
import { OwnerActions } from './OwnerActions'
import { PriceCard } from './PriceCard'
import { QuoteCard } from './QuoteCard'
import { RenterActions, RenterBar } from './RenterActions'
import { RequestCard } from './RequestCard'
import { useEnquiryCall } from './useEnquiryCall'

/** One enquiry, on which both sides agree on a price and a time, or don't. */
export function EnquiryScreen() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const query = useQuery(enquiryQuery(id))
  // Held here because two places need it: the notice near the top turns it on, and the owner's
  // form further down shows and ends it.
  const [revising, setRevising] = useState(false)
  // Lets the owner's form bring itself into view when it opens, as the button that opens it may be
  // far above.
  const scroll = useRef<ScrollView>(null)
  // One for the whole screen, so the actions in the list and the bar at the foot share the same
  // state of a running or failed call.
  const action = useEnquiryCall(id)
  useReloadOnFocus(query)

  // The bar lies outside LoadState and needs the enquiry too. Until it has loaded, or for the
  // owner, there is no bar.
  const { data } = query
  // The screen's own scrolling is off, so the bar stays in place under the list. With
  // cancelRefetch false, pulling down joins a read already under way and doesn't start it over.
  // The quote has a card of its own only while it is quoted or accepted, and price and
  // cancellation terms are shown to the renter alone.
  return (
    <Screen scroll={false} padded={false} edges={['bottom']} background={colors.page}>
      <ScrollView
        ref={scroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
        refreshControl={<PullToRefresh onRefresh={() => query.refetch({ cancelRefetch: false })} />}
      >
        <LoadState query={query}>
          {(e) => (
            <>
              <Head e={e} />
              {revising ? null : <ChangesAsked e={e} onRevise={() => setRevising(true)} />}
              <RequestCard e={e} />
              {e.quote && (e.status === 'quoted' || e.status === 'accepted') ? (
                <QuoteCard e={e} quote={e.quote} />
              ) : null}
              <Negotiation e={e} />
              {!e.isOwner && e.price ? (
                <>
                  <PriceCard e={e} price={e.price} />
                  <CancellationCard terms={e.price} freeText="Full rental refund until {when}" />
                </>
              ) : null}
              <ChatButton kind="venue_enquiry" id={id} title={chatTitle(e)} />
              {e.isOwner ? (
                <OwnerActions
                  e={e}
                  action={action}
                  revising={revising}
                  onRevise={setRevising}
                  onFormOpen={(y) => scroll.current?.scrollTo({ y })}
                />
              ) : (
                <RenterActions e={e} action={action} />
              )}
            </>
          )}
        </LoadState>
      </ScrollView>
      {data && !data.isOwner ? <RenterBar e={data} action={action} /> : null}
    </Screen>
  )
}

/** Where it stands, and what both sides have to know before anything else. */
function Head({ e }: { e: Enquiry }) {
  const { status, isOwner, listing, renterProfile, quote, closedAt, closedReason } = e
  const { label, color } = enquiryStatus(e)
  // An enquiry can stay accepted or booked after its booking was cancelled, so that is ruled out
  // before a time is called agreed.
  const isAgreed = (status === 'accepted' || status === 'booked') && !isCancelled(e)
  // These three ends share one card with the reason. Without a closing date it says just CLOSED.
  const isClosed = status === 'declined' || status === 'withdrawn' || status === 'expired'
  return (
    <>
      <View>
        <Caption color={color}>{label}</Caption>
        <Heading size="h1">{listing.title}</Heading>
        {isOwner && renterProfile ? (
          <Text style={type.bodyS}>{`Enquiry from ${renterProfile.name}`}</Text>
        ) : null}
        {isAgreed && quote?.startDatetime && quote.endDatetime ? (
          <Prose style={type.title}>
            {`Agreed: ${rangeText(quote.startDatetime, quote.endDatetime)}`}
          </Prose>
        ) : null}
      </View>
      {isClosed ? (
        <Card style={styles.closed}>
          <Caption>
            {closedAt ? `CLOSED · ${formatDate(closedAt)} ${formatTime(closedAt)}` : 'CLOSED'}
          </Caption>
          <Text style={type.body}>{closedText(closedReason)}</Text>
          <Text style={type.caption}>
            The details, quotes and conversation stay here for your records.
          </Text>
        </Card>
      ) : null}
    </>
  )
}

/** The renter wants another quote: the owner's turn. */
function ChangesAsked({ e, onRevise }: { e: Enquiry; onRevise: () => void }) {
  const { status, isOwner, changesRequested } = e
  // A request for changes matters only while a quote is on the table. Once the enquiry is accepted
  // or closed, the notice goes away even if the request is still on record.
  if (!changesRequested || status !== 'quoted') return null
  // The renter has nothing to do but wait, so this is a plain line without a button.
  if (!isOwner) {
    return (
      <Text style={type.bodyS}>
        {`You asked for changes — the ${otherSide(e)} will send an updated quote.`}
      </Text>
    )
  }
  // The button only opens the form further down. The parent hides this notice while the owner is
  // revising, so it isn't offered twice.
  return (
    <Notice tone="amber" caption="RENTER ASKED FOR CHANGES" text={`“${changesRequested.message}”`}>
      <Button title="Revise quote" onPress={onRevise} />
    </Notice>
  )
}

/**
 * The extra space at the bottom keeps the last action clear of the edge when scrolled to the end.
 */
const styles = StyleSheet.create({
  content: { gap: space.lg, padding: space.lg, paddingBottom: space.xxl },
  closed: { gap: space.xs },
})
