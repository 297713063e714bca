import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { CalendarLinks } from '@/core/api/records/calendar'
import { inMinutes } from '@/core/format/figures'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { CALENDAR_READ_EVERY_MS, MAX_LINKED_CALENDARS } from '@/rules'

import { CalendarRow } from './CalendarRow'
import { CopyLink } from './CopyLink'
import { GoogleCalendarCard } from './GoogleCalendarCard'
import { LinkCalendar } from './LinkCalendar'
import { calendarsQuery } from './queries'
import { useCalendars } from './useCalendars'

/** Keeps a place and the other sites where it is let from selling the same time twice. */
export function ListingCalendars() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const links = useQuery(calendarsQuery(id))
  return (
    <BarPage>
      <LoadState query={links}>
        {(loaded) => (
          <BarContent>
            <Head title="Calendar sync" size="h2">
              Take bookings on other apps too? Link their calendars so nobody books the same time
              twice.
            </Head>
            <GoogleCalendarCard listingId={id} />
            <Inwards listingId={id} links={loaded} />
            <Outwards url={loaded.exportUrl} />
          </BarContent>
        )}
      </LoadState>
    </BarPage>
  )
}

type HeadProps = { title: string; size?: 'h2' | 'h3'; children: string }

const Head = ({ title, size = 'h3', children }: HeadProps) => (
  <View style={styles.head}>
    <Heading style={type[size]}>{title}</Heading>
    <Prose style={size === 'h2' ? type.bodyS : type.caption}>{children}</Prose>
  </View>
)

function Inwards({ listingId, links }: { listingId: string; links: CalendarLinks }) {
  const { calendars, shared } = links
  const changes = useCalendars(listingId)
  return (
    <>
      <Head title="1 · Block times booked elsewhere">
        {`ZUVO reads each linked calendar every ${inMinutes(CALENDAR_READ_EVERY_MS)}, and again just before anyone books here.`}
      </Head>
      {calendars.map((calendar) => (
        <CalendarRow
          key={calendar.id}
          calendar={calendar}
          isGoing={changes.removing === calendar.id}
          disabled={changes.busy}
          onRemove={() => void changes.remove(calendar.id)}
        />
      ))}
      <ErrorText>{changes.error}</ErrorText>
      {calendars.length > 0 ? (
        <Button
          title="Sync now"
          variant="secondary"
          loading={changes.isSyncing}
          onPress={() => void changes.sync()}
        />
      ) : null}
      {calendars.length < MAX_LINKED_CALENDARS ? (
        <LinkCalendar
          busy={changes.isAdding}
          error={changes.addError}
          onAdd={(source, url, onAdded) => void changes.add(source, url, onAdded)}
        />
      ) : null}
      {shared ? (
        <Text style={[type.caption, styles.warning]}>
          This listing has several places. A busy time in a linked calendar blocks all of them here
          — link a calendar only if it shows when the whole place is taken.
        </Text>
      ) : null}
    </>
  )
}

const Outwards = ({ url }: { url: string }) => (
  <>
    <Head title="2 · Show ZUVO bookings there">
      Add this link in your other app (“Import calendar”, “Add calendar from URL” or “Subscribe”).
      It lists ZUVO bookings and the times you block — keep it private.
    </Head>
    <Card>
      <CopyLink url={url} lines={3} />
    </Card>
    <Prose style={type.caption}>
      Other apps read this link on their own schedule — often every few hours — so a ZUVO booking
      can take a while to show there.
    </Prose>
  </>
)

const styles = StyleSheet.create({
  head: { gap: space.xs },
  warning: { color: colors.amber },
})
