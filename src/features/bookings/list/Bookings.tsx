import { useInfiniteQuery, useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { CurrentUser } from '@/core/api/records/user'
import { serverNow } from '@/core/api/serverClock'
import { renewPages } from '@/core/cache/renewPages'
import { useIsPart } from '@/core/cache/useIsPart'
import { useStillToCome } from '@/core/cache/useStillToCome'
import { useT } from '@/core/i18n/language'
import { openInTabs } from '@/core/nav/openInTabs'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { MeMissing } from '@/core/session/MeMissing'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { List } from '@/core/ui/List'
import { Loading } from '@/core/ui/Loading'
import { LoadState } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { hostedActivitiesQuery, myTicketsQuery } from '@/entities/activity/queries'
import { bookingsOfMyTeamsQuery, bookingsQuery } from '@/entities/booking/queries'
import { enquiriesQuery } from '@/entities/enquiry/queries'
import { useCoPays } from '@/entities/payment/coPay'

import { pastBookingsQuery, pastTicketsQuery } from '../past/queries'
import { hostedRow } from './activityRows'
import {
  byDay,
  guestRows,
  historyRows,
  isFromGuest,
  upcomingRows,
  type HistoryFilter,
} from './bookingsLists'
import type { BookingsRow } from './bookingsRows'
import { BookingsTabs, type BookingsTab } from './BookingsTabs'
import { EnquiryLinks, QuotesAlert } from './EnquiryLinks'
import { FinishBooking } from './FinishBooking'
import { HistoryTop } from './HistoryTop'
import { OvertimeAlert } from './OvertimeAlert'
import { RowView } from './RowView'

type Item =
  | { key: string; heading: string; live?: boolean }
  | { key: string; row: BookingsRow; dated: boolean; ruled: boolean }

const rowItems = (rows: readonly BookingsRow[], dated: boolean): Item[] =>
  rows.map((row, index) => ({
    key: row.key,
    row,
    ruled: index > 0,
    dated: dated && !row.undated,
  }))

/** Everything the person has booked, and what others have booked at their places. */
export function Bookings() {
  const { me } = useAuth()
  // Without knowing who asks, a booking could be anybody’s.
  if (!me) return <MeMissing />
  return <BookingsOf me={me} />
}

function BookingsOf({ me }: { me: CurrentUser }) {
  const client = useQueryClient()
  const { tab: asked } = useLocalSearchParams<{ tab?: string }>()
  // A hold that runs out goes at the next look, not from under a finger.
  const [now, setNow] = useState(serverNow)
  const today = useToday()
  const [filter, setFilter] = useState<HistoryFilter | null>(null)
  const [chosen, choose] = useTab(asked)

  const bookings = useQuery(bookingsQuery)
  const isPart = useIsPart(bookingsQuery.queryKey, bookings)
  const ofTeams = useQuery(bookingsOfMyTeamsQuery)
  const tickets = useQuery(myTicketsQuery)
  const hosted = useQuery(hostedActivitiesQuery)
  const past = [useInfiniteQuery(pastBookingsQuery()), useInfiniteQuery(pastTicketsQuery())]

  const quotes = useQuery(enquiriesQuery('renter'))
  const isToCome = useStillToCome(bookings, tickets, quotes)

  const refresh = () => {
    setNow(serverNow())
    const again = { cancelRefetch: false }
    return Promise.allSettled([
      ...[bookings, ofTeams, tickets, hosted, quotes].map(({ refetch }) => refetch(again)),
      // Their first pages tell how many there are.
      renewPages(client, pastBookingsQuery(), again),
      renewPages(client, pastTicketsQuery(), again),
    ])
  }
  useReloadOnFocus(refresh)

  const all = useCoPays(bookings.data ?? [])
  const own = all.filter(({ renterId }) => renterId === me.id)
  const upcoming = upcomingRows(own, tickets.data ?? [], ofTeams.data ?? [], now)
  const guests = guestRows(all, me.id, now)
  const activities = (hosted.data ?? []).map((activity) => hostedRow(activity, now))
  const isHost =
    me.is_owner || activities.length > 0 || all.some((booking) => isFromGuest(booking, me.id))
  const tab = chosen === 'hosting' && !isHost ? 'upcoming' : chosen

  const items: Record<BookingsTab, () => Item[]> = {
    upcoming: () =>
      byDay(upcoming, today).flatMap(({ group, rows }) => [
        { key: group, heading: group, live: group === 'Live now' },
        ...rowItems(rows, group !== 'Live now' && group !== 'Today'),
      ]),
    hosting: () => [
      ...rowItems(guests, true),
      ...(activities.length > 0 ? [{ key: 'host', heading: 'You host' }] : []),
      ...rowItems(activities, true),
    ],
    history: () => rowItems(historyRows(all, me.id, filter, now), true),
  }
  const shown = items[tab]()
  // What waits to be finished stands above the rest, and would push it away from under a finger.
  if (isToCome) return <Loading />

  return (
    <List
      data={shown}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={renderItem}
      onRefresh={refresh}
      style={styles.list}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <View style={styles.top}>
          <FinishBooking own={own} tickets={tickets.data ?? []} />
          <OvertimeAlert own={own} />
          <QuotesAlert />
          {bookings.error && shown.length > 0 ? (
            <View style={styles.error}>
              <ErrorText>{errorMessage(bookings.error)}</ErrorText>
            </View>
          ) : null}
          <BookingsTabs
            tabs={isHost ? ['upcoming', 'hosting', 'history'] : ['upcoming', 'history']}
            selected={tab}
            onSelect={choose}
            counts={{ upcoming: upcoming.length, hosting: guests.length + activities.length }}
          />
          {tab === 'hosting' ? <GroupName text="Guest bookings" /> : null}
          {tab === 'hosting' && bookings.data && guests.length === 0 && activities.length > 0 ? (
            <NothingIn tab={tab} />
          ) : null}
          {tab === 'history' ? (
            <HistoryTop
              bookings={all}
              past={past.flatMap(({ data }) => data?.pages[0] ?? [])}
              filter={filter}
              onFilter={setFilter}
            />
          ) : null}
        </View>
      }
      ListEmptyComponent={
        <LoadState<unknown>
          query={tab === 'upcoming' && bookings.data ? tickets : bookings}
          isEmpty={() => true}
          empty={isPart ? <Loading /> : <NothingIn tab={tab} />}
        />
      }
      ListFooterComponent={
        <>
          {shown.length > 0 && (bookings.isLoading || tickets.isLoading) ? <Loading /> : null}
          <EnquiryLinks isUpcoming={tab === 'upcoming'} />
        </>
      }
    />
  )
}

/** The tab that a link asks for, until the person chooses another or a new link asks. */
function useTab(asked?: string) {
  const [lastAsked, setLastAsked] = useState(asked)
  const wanted = asked === 'hosting' || asked === 'history' ? asked : null
  const [tab, setTab] = useState<BookingsTab>(wanted ?? 'upcoming')
  if (asked !== lastAsked) {
    setLastAsked(asked)
    if (wanted) setTab(wanted)
  }
  return [tab, setTab] as const
}

const keyOf = ({ key }: Item) => key
const typeOf = (item: Item) => ('row' in item ? 'row' : 'heading')
const renderItem = ({ item }: { item: Item }) =>
  'row' in item ? (
    <RowView row={item.row} dated={item.dated} ruled={item.ruled} />
  ) : (
    <GroupName text={item.heading} live={item.live} />
  )

function GroupName({ text, live = false }: { text: string; live?: boolean }) {
  const t = useT()
  return <Heading style={[styles.heading, live && styles.live]}>{t(text).toUpperCase()}</Heading>
}

function NothingIn({ tab }: { tab: BookingsTab }) {
  const t = useT()
  if (tab === 'hosting') {
    return <Text style={styles.noGuests}>{t('No upcoming guest bookings.')}</Text>
  }
  if (tab === 'history') {
    return (
      <Empty title={t('No history yet')} body={t('Finished and cancelled bookings show here.')} />
    )
  }
  return (
    <View style={styles.nothing}>
      <Empty
        title={t('Nothing coming up')}
        body={t(
          'Book a pitch, a stay or a workspace — or get tickets for an event. It’ll show here.',
        )}
        action={<Button title={t('Explore')} onPress={() => openInTabs('/')} />}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  list: { backgroundColor: colors.white },
  content: { paddingBottom: space.xxl },
  top: { gap: space.md, paddingTop: space.sm },
  error: { paddingHorizontal: space.lg },
  heading: {
    ...type.capitals,
    paddingHorizontal: space.lg,
    paddingTop: space.xl,
    paddingBottom: space.xs,
  },
  live: { color: colors.good },
  nothing: { paddingHorizontal: space.lg },
  noGuests: { ...type.bodyS, paddingHorizontal: space.lg, paddingVertical: space.sm },
})
