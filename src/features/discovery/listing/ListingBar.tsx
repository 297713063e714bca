import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { useT } from '@/core/i18n/language'
import { type } from '@/core/ui/theme'
import { isAircraftCategory, placeNoun, type Interval } from '@/rules'

import type { HowToBook } from './howToBook'
import { BarButton, PageFoot } from './PageFoot'
import { openDayPass } from './PassCards'
import { chosenTime, problemWith, type Choice, type Problem, type Timetable } from './slots'
import { usePriceText } from './usePriceText'

type ListingBarProps = {
  table: Timetable
  choice: Choice
  now: number
  how: HowToBook
  /** Leads to what is still to be chosen. */
  onMissing: () => void
  /** The chosen time goes on to its booking. */
  onBook: () => void
}

/** The price of what is chosen, and the way in. */
export function ListingBar({ table, choice, now, how, onMissing, onBook }: ListingBarProps) {
  const t = useT()
  const text = usePriceText({ table, choice, now, by: how.by })
  const time = how.by === 'time' ? chosenTime(table, choice, now) : null
  const problem = time && problemWith(table, time, choice, now)
  const bookable = problem ? null : time
  const book = () => {
    if (!bookable) return
    onBook()
    openBooking(table.listing, bookable, table.isShared ? choice.spots : 1)
  }
  return (
    <PageFoot
      {...text}
      problem={problem ? t(problemText(table, problem)) : undefined}
      onPress={how.by === 'time' && !bookable ? onMissing : undefined}
    >
      {how.tooYoung ? (
        <Text style={styles.tooYoung}>{t('Not open to under-18s on their own')}</Text>
      ) : (
        <Action listing={table.listing} how={how} onBook={bookable ? book : undefined} />
      )}
    </PageFoot>
  )
}

function problemText({ isCar, listing }: Timetable, problem: Problem): string {
  switch (problem.kind) {
    case 'closed':
      return isCar
        ? 'Closed for pick-up or return then — pick another day.'
        : 'That runs past closing time. Pick a shorter booking or another time.'
    case 'taken':
      return 'That time isn’t available. Pick another slot.'
    case 'too few': {
      const noun = placeNoun(listing.category, problem.free)
      return `Only ${problem.free} ${noun} left then. Pick fewer or another time.`
    }
  }
}

type ActionProps = { listing: Listing; how: HowToBook; onBook?: () => void }

function Action({ listing, how: { by, canBuy }, onBook }: ActionProps) {
  switch (by) {
    case 'own':
      return <BarButton title="Manage →" onPress={() => openManage(listing)} />
    case 'enquiry':
      return (
        <BarButton
          title={isAircraftCategory(listing.category) ? 'Request a quote →' : 'Send enquiry →'}
          disabled={!canBuy}
          onPress={() => openEnquiry(listing)}
        />
      )
    case 'pass':
      return (
        <BarButton
          title="Buy a day pass →"
          disabled={!canBuy}
          onPress={() => openDayPass(listing)}
        />
      )
    case 'time':
      return <BarButton title="Book now →" disabled={!canBuy || !onBook} onPress={onBook} />
  }
}

export const openManage = ({ id }: Listing) =>
  router.push({ pathname: '/owner/manage/[id]', params: { id } })

const openEnquiry = ({ id, title, category, capacity }: Listing) =>
  router.push({
    pathname: '/enquiry/new',
    params: {
      listingId: id,
      title,
      ...(isAircraftCategory(category) && { charter: '1', seats: String(capacity ?? 1) }),
    },
  })

const openBooking = ({ id }: Listing, { start, end }: Interval, spots: number) =>
  router.push({
    pathname: '/book/[listingId]',
    params: {
      listingId: id,
      start: new Date(start).toISOString(),
      end: new Date(end).toISOString(),
      ...(spots > 1 && { spots: String(spots) }),
    },
  })

const styles = StyleSheet.create({
  tooYoung: { ...type.caption, flex: 1, textAlign: 'right' },
})
