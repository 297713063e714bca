import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useDeferredValue, useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { track } from '@/core/analytics'
import { api } from '@/core/api/client'
import type { BookedWindow, Listing } from '@/core/api/records/listing'
import { useT } from '@/core/i18n/language'
import { BeingBuiltNote } from '@/core/nav/BeingBuilt'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { colors, radius, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { bookedQuery, listingQuery } from '@/entities/listing/queries'

import { EnquiryCards } from './EnquiryCards'
import { howToBook, type HowToBook } from './howToBook'
import { ListingBar, openManage } from './ListingBar'
import { ListingHeaderPhotos } from './ListingHeaderPhotos'
import { ListingHeaderText } from './ListingHeaderText'
import { OfferCard } from './OfferCard'
import { PassCards } from './PassCards'
import { SlotPicker } from './SlotPicker'
import { chosenTime, firstChoice, timetableOf } from './slots'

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
  useEffect(() => {
    if (category) track('listing_viewed', { category })
  }, [id, category])
  // Whoever comes back from a booking may have taken a time, or lost one to somebody else.
  useOnFocus(() => void booked.refetch({ cancelRefetch: false }))

  return (
    <LoadState query={listing}>
      {(place) => {
        const how = howToBook(place, me)
        return place.stay || place.service ? (
          <ScrollView contentContainerStyle={styles.page}>
            <Top listing={place} mine={how.by === 'own'} />
            <BeingBuiltNote />
          </ScrollView>
        ) : (
          <Bookable key={id} listing={place} booked={booked.data} how={how} />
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

type BookableProps = { listing: Listing; booked?: BookedWindow[]; how: HowToBook }

function Bookable({ listing, booked = NOTHING_TAKEN, how }: BookableProps) {
  const now = useNow(CLOCK_MS)
  const [choice, setChoice] = useState(() => firstChoice(now))
  const table = timetableOf(listing, booked)
  // What the screen shows first comes first. The many buttons of the picker lie below its edge.
  const pickerIsDue = useDeferredValue(true, false)

  const page = useRef<ScrollView>(null)
  const content = useRef<View>(null)
  const picker = useRef<View>(null)
  /** To the times, or to the line below them that says what is wrong with the chosen one. */
  const showPicker = () => {
    if (chosenTime(table, choice, now)) page.current?.scrollToEnd()
    else if (content.current) {
      picker.current?.measureLayout(content.current, (_, y) => page.current?.scrollTo({ y }))
    }
  }

  return (
    <View style={styles.screen}>
      <ScrollView ref={page}>
        <View ref={content} style={styles.page}>
          <Top listing={listing} mine={how.by === 'own'} />
          {how.by === 'own' ? (
            <OwnListing listing={listing} />
          ) : (
            <>
              {listing.status === 'active' ? null : (
                <Text style={type.bodyS}>This place isn’t taking bookings right now.</Text>
              )}
              {how.by === 'enquiry' ? (
                <EnquiryCards listing={listing} canBuy={how.canBuy && !how.tooYoung} />
              ) : (
                <PassCards listing={listing} canBuy={how.canBuy} />
              )}
            </>
          )}
          {how.by === 'time' && pickerIsDue ? (
            <View ref={picker}>
              <SlotPicker table={table} choice={choice} onChange={setChoice} now={now} />
            </View>
          ) : null}
        </View>
      </ScrollView>
      <ListingBar table={table} choice={choice} now={now} how={how} onMissing={showPicker} />
    </View>
  )
}

function OwnListing({ listing }: { listing: Listing }) {
  const t = useT()
  return (
    <View style={styles.own}>
      <Text accessibilityRole="header" style={type.h3}>{`🏠 ${t('This is your listing')}`}</Text>
      <Text style={type.body}>
        {t(
          'This is how renters see it. Change prices, block times or pause it from your owner dashboard.',
        )}
      </Text>
      <Button
        variant="secondary"
        title={t('Manage listing →')}
        onPress={() => openManage(listing)}
      />
    </View>
  )
}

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
})
