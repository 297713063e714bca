/*
 * Loads one listing by the id in the route and hands it to the screen that suits its kind: stays
 * and services have their own, everything else is booked by time, pass or enquiry on the page
 * built here. FirstGlance stands in until there is data. For that last kind the booked times and
 * the listing make up a timetable, against which the chosen time is checked on every draw before
 * the picker and the bar get it. What howToBook returns for place and person decides which cards
 * appear and whether there is a picker at all.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import { View, type ScrollView } from 'react-native'

import { track } from '@/core/analytics'
import { api, at } from '@/core/api/client'
import type { BookedWindow, Listing } from '@/core/api/records/listing'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { useNow } from '@/core/ui/useNow'
import { useOnceDrawn } from '@/core/ui/useOnceDrawn'
import { bookedQuery, listingQuery } from '@/entities/listing/queries'
import { rememberViewed } from '@/entities/viewed/viewed'
import { CATEGORY_LABEL } from '@/rules'

import { EnquiryCards } from './EnquiryCards'
import { FirstGlance } from './FirstGlance'
import { howToBook, type HowToBook } from './howToBook'
import { ListingBar, openManage } from './ListingBar'
import { ListingPage } from './ListingPage'
import { OwnPlace } from './OwnPlace'
import { PassCards } from './PassCards'
import { ServiceScreen } from './service/ServiceScreen'
import { isService } from './service/whereItHappens'
import { SlotPicker } from './SlotPicker'
import { afterBooking, FIRST_CHOICE, longEnough, timetableOf } from './slots'
import { isStay } from './stay/nights'
import { StayScreen } from './stay/StayScreen'

const CLOCK_MS = 30_000

/**
 * Cuts a listing down to what the viewed list keeps. The image marked primary wins, otherwise the
 * first one: with two images and the second marked, the second is used. An empty list or a missing
 * card version gives null.
 */
const viewed = ({ id, title, category, images }: Listing) => ({
  kind: 'listing' as const,
  id,
  title,
  category,
  label: CATEGORY_LABEL[category] ?? '',
  photo: (images.find(({ isPrimary }) => isPrimary) ?? images[0])?.cloudinaryVersions.card ?? null,
})

/** What a visit leaves behind. Nobody waits for it. */
function useVisit(id: string, place: Listing | undefined) {
  const { me } = useAuth()
  const drawn = useOnceDrawn()
  const category = place?.category
  // Waits for the first drawing but not for the listing itself, so the request doesn’t depend on
  // the query’s success. It goes out again when the id changes, and a failure is swallowed so that
  // it can’t surface as an unhandled rejection.
  useEffect(() => {
    if (drawn) api('POST', at`/listings/${id}/view`).catch(() => {})
  }, [drawn, id])
  // Depends on the category, a plain string, rather than on the place, so a refetch that brings a
  // new object isn’t counted again. The id isn’t used inside, but without it a move to another
  // known place of the same category would go uncounted.
  useEffect(() => {
    if (drawn && category) track('listing_viewed', { category })
  }, [drawn, id, category])
  // Needs a signed-in person, since the entry is stored under their id, and leaves out their own
  // places. As it depends on the whole place, newer data writes the entry again.
  useEffect(() => {
    if (!drawn || !me || !place || howToBook(place, me).by === 'own') return
    void rememberViewed(me.id, viewed(place))
  }, [drawn, me, place])
}

/** One place: what it is, when it is free and what that costs. */
export function ListingDetail() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const { me } = useAuth()
  const listing = useQuery(listingQuery(id))
  const place = listing.data
  useVisit(id, place)
  // Homes ask for their nights themselves, services for their starts.
  const asksItself = place !== undefined && (isStay(place) || isService(place))
  // The hook has to stay on the left of &&: on the right it would be skipped whenever asksItself
  // is true, and React needs the same hooks in the same order on every draw. While the listing is
  // unknown asksItself is false, so the booked times can be fetched alongside it.
  const wantsBooked = useOnceDrawn() && !asksItself
  const booked = useQuery({ ...bookedQuery(id), enabled: wantsBooked })
  // Whoever comes back from a booking may have taken a time, or lost one to somebody else.
  useOnFocus(() => {
    // The check is needed because refetch() runs even when the query is disabled. With
    // cancelRefetch false a request already under way is joined instead of being dropped and
    // started again.
    if (wantsBooked) void booked.refetch({ cancelRefetch: false })
  })

  // Has to come after every hook above, or their number would change once the listing arrives. The
  // whole query goes along, as a missing place can mean that it is still loading or that it
  // failed.
  if (!place) return <FirstGlance id={id} state={listing} />
  const how = howToBook(place, me)
  // The key makes another id mount a new screen, so nothing chosen for one place carries over to
  // the next. The same goes for the two returns below.
  if (isStay(place)) return <StayScreen key={id} l={place} mine={how.by === 'own'} />
  if (isService(place)) return <ServiceScreen key={id} l={place} mine={how.by === 'own'} />
  return <Bookable key={id} listing={place} booked={booked.data} how={how} />
}

/** While the taken times aren’t known, or can’t be read, all may be free: the server checks. */
const NOTHING_TAKEN: BookedWindow[] = []

type BookableProps = { listing: Listing; booked?: BookedWindow[]; how: HowToBook }

function Bookable({ listing, booked = NOTHING_TAKEN, how }: BookableProps) {
  const now = useNow(CLOCK_MS)
  const [chosen, setChoice] = useState(FIRST_CHOICE)
  // Only the raw choice is kept in state. The timetable and the checked choice are worked out on
  // every draw, so booked times that arrive or change later count at once, with no effect to keep
  // them in step.
  const table = timetableOf(listing, booked)
  const choice = longEnough(table, chosen)

  // The chosen time may be held for them by now, and would be called taken.
  const wentToBook = useRef(false)
  useOnFocus(() => {
    // Only a return that follows onBook touches the choice; coming back from the reviews, say,
    // leaves it as it was. The mark is cleared either way, so one trip to the booking counts once.
    if (wentToBook.current) setChoice(afterBooking)
    wentToBook.current = false
  })

  const page = useRef<ScrollView>(null)
  // Refs, because neither the position nor the mark above should cause a draw. Until the picker is
  // laid out this is 0, which scrolls to the top.
  const pickerAt = useRef(0)
  return (
    <ListingPage
      listing={listing}
      mine={how.by === 'own'}
      scroll={page}
      foot={
        <ListingBar
          table={table}
          choice={choice}
          now={now}
          how={how}
          onMissing={() => page.current?.scrollTo({ y: pickerAt.current })}
          onBook={() => {
            wentToBook.current = true
          }}
        />
      }
    >
      {how.by === 'own' ? (
        <OwnPlace
          icon="🏠"
          title="This is your listing"
          text="This is how renters see it. Change prices, block times or pause it from your owner dashboard."
          button="Manage listing →"
          onPress={() => openManage(listing)}
        />
      ) : how.by === 'enquiry' ? (
        <EnquiryCards listing={listing} canBuy={how.canBuy && !how.tooYoung} />
      ) : (
        <PassCards listing={listing} canBuy={how.canBuy} />
      )}
      {how.by === 'time' ? (
        <View
          onLayout={({ nativeEvent }) => {
            // This y counts from the parent, and scrollTo wants it counted from the scrolled
            // content. The two agree only because ListingPage puts its children straight into the
            // scroll view, through fragments; a View around them would shift the target.
            pickerAt.current = nativeEvent.layout.y
          }}
        >
          <SlotPicker table={table} choice={choice} onChange={setChoice} now={now} />
        </View>
      ) : null}
    </ListingPage>
  )
}
