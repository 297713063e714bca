/*
 * Shows one listing and leads on to booking, enquiring, buying a pass or managing it.
 * `ListingDetail` loads the listing and its taken times separately, and only the listing holds the
 * page back. Stays and services get the top part and a note; the rest goes to `Bookable`, which
 * keeps the visitor’s choice and works out anew on each render whether it can be booked. The
 * picker, the price and the bar’s button all read that same choice, timetable and clock, so they
 * can’t disagree.
 */
import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native'

import { track } from '@/core/analytics'
import { api } from '@/core/api/client'
import type { BookedWindow, Listing } from '@/core/api/records/listing'
import type { CurrentUser } from '@/core/api/records/user'
import { useT } from '@/core/i18n/language'
import { BeingBuiltNote } from '@/core/nav/BeingBuilt'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { colors, radius, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { groupOf, isAircraftCategory, isDayPassCategory, isEnquiryCategory } from '@/rules'

import { EnquiryCards } from './EnquiryCards'
import { ListingHeaderPhotos } from './ListingHeaderPhotos'
import { ListingHeaderText } from './ListingHeaderText'
import { OfferCard } from './OfferCard'
import { openDayPass, PassCards } from './PassCards'
import { PriceBlock } from './PriceBlock'
import { bookedQuery, listingQuery } from './queries'
import { SlotPicker } from './SlotPicker'
import { chosenTime, firstChoice, problemWith, timetableOf } from './slots'

/**
 * Half a minute. The page has to move with the clock while it stays open, because a chosen time
 * can slip into the past without anybody touching it.
 */
const CLOCK_MS = 30_000

/** One place: what it is, when it is free and what that costs. */
export function ListingDetail() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const { me } = useAuth()
  const listing = useQuery(listingQuery(id))
  const booked = useQuery(bookedQuery(id))
  const category = listing.data?.category

  useEffect(() => {
    // Only counted: nobody waits for it.
    api('POST', `/listings/${encodeURIComponent(id)}/view`).catch(() => {})
  }, [id])
  // Waits for the listing, as the category isn’t known before. `id` is among the dependencies so
  // that going from one listing to another of the same category counts twice, while reading the
  // same one again doesn’t count.
  useEffect(() => {
    if (category) track('listing_viewed', { category })
  }, [id, category])
  // Whoever comes back from a booking may have taken a time, or lost one to somebody else.
  useOnFocus(() => void booked.refetch({ cancelRefetch: false }))

  return (
    <LoadState query={listing}>
      {(place) => {
        // Somebody who isn’t signed in owns nothing. The `key` below gives each listing a
        // `Bookable` of its own; without it, the time chosen at one place would be carried over to
        // the next.
        const mine = me !== null && me.id === place.ownerId
        return place.stay || place.service ? (
          <ScrollView contentContainerStyle={styles.page}>
            <Top listing={place} mine={mine} />
            <BeingBuiltNote />
          </ScrollView>
        ) : (
          <Bookable key={id} listing={place} booked={booked.data} me={me} mine={mine} />
        )
      }}
    </LoadState>
  )
}

const Top = ({ listing, mine }: { listing: Listing; mine: boolean }) => (
  <>
    <View style={styles.photos}>
      <ListingHeaderPhotos l={listing} />
    </View>
    <ListingHeaderText l={listing} />
    {!mine && listing.offers.length > 0 ? <OfferCard offers={listing.offers} /> : null}
  </>
)

/** While the taken times aren’t known, or can’t be read, all may be free: the server checks. */
const NOTHING_TAKEN: BookedWindow[] = []

type BookableProps = {
  listing: Listing
  booked?: BookedWindow[]
  me: CurrentUser | null
  mine: boolean
}

function Bookable({ listing, booked = NOTHING_TAKEN, me, mine }: BookableProps) {
  const now = useNow(CLOCK_MS)
  // The first choice is made once, from the clock at that moment; later ticks don’t replace what
  // somebody has picked.
  const [choice, setChoice] = useState(() => firstChoice(now))
  const table = timetableOf(listing, booked)

  const { category, dayPassPrice, pricePerHour } = listing
  const byEnquiry = isEnquiryCategory(category)
  // Passes alone are sold where there is a pass price but no hourly one, and an hourly price of 0
  // counts as none. With both prices the picker and “Book now” stay, and the passes show as cards
  // above them.
  const onlyPasses = isDayPassCategory(category) && !pricePerHour && !!dayPassPrice
  // A teen gets in only where both hold: the place is in the sports group and minors are welcome.
  // At a place of another group, `minorsWelcome` alone changes nothing. In the bar this comes
  // before every other case.
  const tooYoung = !!me?.teen && !(groupOf(category) === 'sports' && listing.minorsWelcome)
  // Says nothing about whose listing it is: owners are led to their own card and button before
  // this is asked.
  const canBuy = listing.status === 'active' && me !== null

  const time = chosenTime(table, choice, now)
  // Undefined when no time is chosen or when something is wrong with it. That one value both greys
  // out the button and makes the bar lead to the picker. The times travel as ISO text, and `spots`
  // goes along only for a shared timetable with more than one: 3 spots send “3”, 1 sends nothing.
  const bookTime =
    time && !problemWith(table, time, choice, now)
      ? () =>
          router.push({
            pathname: '/book/[listingId]',
            params: {
              listingId: listing.id,
              start: new Date(time.start).toISOString(),
              end: new Date(time.end).toISOString(),
              title: listing.title,
              category,
              ...(table.isShared && choice.spots > 1 && { spots: String(choice.spots) }),
            },
          })
      : undefined

  // The same condition draws the picker and lets the bar scroll to it, so the bar never leads to
  // something that isn’t there.
  const hasTimes = !mine && !byEnquiry && !onlyPasses
  const page = useRef<ScrollView>(null)
  const content = useRef<View>(null)
  const picker = useRef<View>(null)
  /** To the times, or to the line below them that says what is wrong with the chosen one. */
  const showPicker = () => {
    // Counts on the picker being the last thing on the page: whatever is put below it would be
    // scrolled to instead.
    if (time) page.current?.scrollToEnd()
    else if (content.current) {
      // Measured against the view inside the scroller, not against the screen, so `y` is the
      // offset that `scrollTo` takes, however far the page has been scrolled already.
      picker.current?.measureLayout(content.current, (_, y) => page.current?.scrollTo({ y }))
    }
  }

  return (
    <View style={styles.screen}>
      <ScrollView ref={page}>
        <View ref={content} style={styles.page}>
          <Top listing={listing} mine={mine} />
          {listing.status === 'active' || mine ? null : (
            <Text style={type.bodyS}>This place isn’t taking bookings right now.</Text>
          )}
          {mine ? (
            <OwnListing id={listing.id} />
          ) : byEnquiry ? (
            <EnquiryCards listing={listing} canBuy={canBuy && !tooYoung} />
          ) : (
            <PassCards listing={listing} canBuy={canBuy} />
          )}
          {hasTimes ? (
            <View ref={picker}>
              <SlotPicker table={table} choice={choice} onChange={setChoice} now={now} />
            </View>
          ) : null}
        </View>
      </ScrollView>
      {/* Until there is a time to book, a tap on the bar, also on its grey button, leads to them. */}
      <Pressable
        accessible={false}
        onPress={hasTimes && !bookTime ? showPicker : undefined}
        style={styles.bar}
      >
        <PriceBlock table={table} choice={choice} now={now} mine={mine} />
        {tooYoung ? (
          <Text style={styles.tooYoung}>Not open to under-18s on their own</Text>
        ) : mine ? (
          <ManageButton id={listing.id} />
        ) : byEnquiry ? (
          <EnquiryButton listing={listing} disabled={!canBuy} />
        ) : onlyPasses ? (
          <BarButton
            title="Buy a day pass →"
            disabled={!canBuy}
            onPress={() => openDayPass(listing)}
          />
        ) : (
          <BarButton title="Book now →" disabled={!canBuy || !bookTime} onPress={bookTime} />
        )}
      </Pressable>
    </View>
  )
}

type BarButtonProps = { title: string; disabled?: boolean; onPress?: () => void }

/**
 * Translates the title itself, so callers hand over the English text as it is.
 */
function BarButton({ title, ...button }: BarButtonProps) {
  const t = useT()
  return (
    <Button
      title={t(title)}
      // A browser's disabled button would keep the tap from the bar.
      style={[styles.barButton, button.disabled && { pointerEvents: 'none' }]}
      {...button}
    />
  )
}

/**
 * Used by the bar and by the owner’s card, so that both open the same screen.
 */
const manage = (id: string) => router.push({ pathname: '/owner/manage/[id]', params: { id } })

const ManageButton = ({ id }: { id: string }) => (
  <BarButton title="Manage →" onPress={() => manage(id)} />
)

function EnquiryButton({ listing, disabled }: { listing: Listing; disabled: boolean }) {
  const { id, title, category, capacity } = listing
  const isCharter = isAircraftCategory(category)
  // For other categories this is false, and spreading false adds no parameters. A charter with a
  // capacity of 6 sends seats “6”; with an unknown capacity it asks for “1”.
  const charter = isCharter && { charter: '1', seats: String(capacity ?? 1) }
  return (
    <BarButton
      title={isCharter ? 'Request a quote →' : 'Send enquiry →'}
      disabled={disabled}
      onPress={() =>
        router.push({ pathname: '/enquiry/new', params: { listingId: id, title, ...charter } })
      }
    />
  )
}

function OwnListing({ id }: { id: string }) {
  const t = useT()
  return (
    <View style={styles.own}>
      <Text accessibilityRole="header" style={type.h3}>{`🏠 ${t('This is your listing')}`}</Text>
      <Text style={type.body}>
        {t(
          'This is how renters see it. Change prices, block times or pause it from your owner dashboard.',
        )}
      </Text>
      <Button variant="secondary" title={t('Manage listing →')} onPress={() => manage(id)} />
    </View>
  )
}

/**
 * The negative margin of `photos` undoes the side padding of `page`, so that the pictures reach
 * the edges; the two have to change together.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: space.xl, paddingHorizontal: space.lg, paddingBottom: space.xxxl },
  photos: { marginHorizontal: -space.lg },
  own: {
    gap: space.md,
    padding: space.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.forestTint,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
  barButton: { paddingHorizontal: space.lg },
  tooYoung: { ...type.caption, flex: 1, textAlign: 'right' },
})
