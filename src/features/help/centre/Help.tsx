import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { NavRow } from '@/core/ui/NavRow'
import { Rows } from '@/core/ui/Rows'
import { Screen } from '@/core/ui/Screen'
import { colors, space } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { bookingsQuery } from '@/entities/booking/queries'
import { HOUR_MS, MINUTE_MS, SUPPORT_REPLY_TARGET_MS, supportOpenAt } from '@/rules'

import { Articles } from './Articles'
import { ContactUs } from './ContactUs'
import { HelpHead } from './HelpHead'
import { InDanger } from './InDanger'
import { OwnRequests } from './OwnRequests'
import { contactQuery } from './queries'
import { Section } from './Section'
import { Topics } from './Topics'
import { useHelpSearch } from './useHelpSearch'

/** What ZUVO aims at, unless the server says otherwise. */
const REPLY_HOURS = SUPPORT_REPLY_TARGET_MS / HOUR_MS

/** Answers, and the way to a person at ZUVO. */
export function Help() {
  const search = useHelpSearch()
  const { data: contact } = useQuery(contactQuery)
  const isOnline = supportOpenAt(useNow(MINUTE_MS))
  const replyHours = contact?.replyWithinHours ?? REPLY_HOURS
  const { q, topic, choose } = search
  return (
    <Screen edges={['bottom']} background={colors.page}>
      <View style={styles.sections}>
        <HelpHead search={search} isOnline={isOnline} replyHours={replyHours} />
        <OwnRequests />
        {q && !topic ? null : <Topics chosen={topic} onChoose={choose} />}
        <Articles search={search} />
        {q ? null : <RecentBookings />}
        <ContactUs contact={contact} isOnline={isOnline} replyHours={replyHours} topic={topic} />
        <InDanger />
      </View>
    </Screen>
  )
}

const RECENT = 3

/** The server lists the booking that is on first, then the next ones. */
function RecentBookings() {
  const { data: bookings = [] } = useQuery(bookingsQuery)
  if (bookings.length === 0) return null
  return (
    <Section title="Help with a recent booking">
      <Rows>
        {bookings.slice(0, RECENT).map(({ id, bookingRef, listing, startDatetime }) => (
          <NavRow
            key={id}
            icon="calendar"
            title={listing?.title ?? 'Booking'}
            sub={joined(bookingRef, formatDate(startDatetime))}
            onPress={() =>
              router.push({
                pathname: '/help/new',
                params: {
                  bookingId: id,
                  bookingTitle: listing?.title ?? bookingRef,
                  topic: 'bookings',
                },
              })
            }
          />
        ))}
      </Rows>
    </Section>
  )
}

const styles = StyleSheet.create({ sections: { gap: space.xxl } })
