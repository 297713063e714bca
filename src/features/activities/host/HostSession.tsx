import { router, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { HostedSession } from '@/core/api/records/activity'
import { inServerTime } from '@/core/api/serverClock'
import { rangeText } from '@/core/format/dates'
import { inHours, shortHours } from '@/core/format/figures'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { List } from '@/core/ui/List'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { ChatButton } from '@/entities/chat/ChatButton'
import { ADVENTURE_CHECK_IN_FROM_MS, ADVENTURE_RELEASE_AFTER_MS } from '@/rules'

import { AttendeeRow, type AttendeeRowProps } from './AttendeeRow'
import { CancelDate } from './CancelDate'
import { canCancel, earnings, isCheckInOpen, placeInLine, statusLine } from './hostedDate'
import { hostedDateQuery } from './queries'
import { useCheckIns } from './useCheckIns'

/** Others let people in, too. */
const POLL_MS = 15_000

/** Where a host runs one date: who comes, who waits, who is there, and what it earns. */
export function HostSession() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const date = useQueryInFront({ ...hostedDateQuery(id), refetchInterval: POLL_MS })
  return (
    <BarPage>
      <LoadState query={date}>
        {(found) => (
          <HostedDate
            date={found}
            readAt={inServerTime(date.dataUpdatedAt)}
            onReload={date.refetch}
          />
        )}
      </LoadState>
    </BarPage>
  )
}

type HostedDateProps = {
  date: HostedSession
  /** Old data keep the state they tell of. */
  readAt: number
  onReload: () => Promise<unknown>
}

function HostedDate({ date, readAt, onReload }: HostedDateProps) {
  const { checkIn, waiting, error } = useCheckIns(date.id)
  const isOpen = isCheckInOpen(date, readAt)
  const scan = () => router.push({ pathname: '/adventure/scan', params: { sessionId: date.id } })
  return (
    <>
      <List
        data={date.attendees.map((attendee) => ({
          attendee,
          isOpen,
          onCheckIn: checkIn,
          isWaiting: waiting.includes(attendee.ticketId),
        }))}
        keyExtractor={keyOf}
        renderItem={renderAttendee}
        onRefresh={onReload}
        contentContainerStyle={styles.list}
        ListHeaderComponent={<Head date={date} isOpen={isOpen} />}
        ListFooterComponent={<Foot date={date} isBeforeStart={canCancel(date, readAt)} />}
      />
      {isOpen || error ? (
        <BottomBar>
          <ErrorText>{error}</ErrorText>
          {isOpen ? <Button title="📷 Scan tickets" onPress={scan} /> : null}
        </BottomBar>
      ) : null}
    </>
  )
}

const keyOf = ({ attendee }: AttendeeRowProps) => attendee.ticketId
const renderAttendee = ({ item }: { item: AttendeeRowProps }) => <AttendeeRow {...item} />

function Head({ date, isOpen }: { date: HostedSession; isOpen: boolean }) {
  const { id, status, adventure, startAt, endAt, going, attendees } = date
  const isCancelled = status === 'cancelled'
  return (
    <View style={styles.head}>
      <View>
        <Heading size="h1">{adventure.title}</Heading>
        <Prose style={type.bodyS}>{rangeText(startAt, endAt)}</Prose>
        <Prose style={[styles.status, isCancelled && styles.cancelled]}>{statusLine(date)}</Prose>
      </View>
      <ChatButton kind="adventure_session" id={id} title={`Group chat · ${going} going`} />
      {isOpen || isCancelled ? null : (
        <Prose style={type.caption}>
          {`Check-in opens ${inHours(ADVENTURE_CHECK_IN_FROM_MS)} before the start.`}
        </Prose>
      )}
      <View style={styles.top}>
        <Heading>{`Going · ${going}`}</Heading>
        {attendees.length === 0 ? (
          <Text style={type.bodyS}>Nobody yet — share the adventure.</Text>
        ) : null}
      </View>
    </View>
  )
}

type FootProps = { date: HostedSession; isBeforeStart: boolean }

function Foot({ date, isBeforeStart }: FootProps) {
  const { adventure, waitlistPeople, releasedAt, awaitsReview } = date
  const money = earnings(date)
  return (
    <View style={styles.foot}>
      <View style={styles.bottom}>
        {adventure.kind === 'event' ? null : (
          <Text style={type.caption}>Emergency contacts are for emergencies only.</Text>
        )}
      </View>
      {waitlistPeople.length > 0 ? (
        <Card style={styles.card}>
          <Heading>Waitlist</Heading>
          {waitlistPeople.map((place, index) => (
            <Text key={index} style={type.body}>
              {placeInLine(place, index)}
            </Text>
          ))}
          <Text style={type.caption}>Freed spots go to the waitlist automatically.</Text>
        </Card>
      ) : null}
      {money ? (
        <Card style={styles.card}>
          <Heading>{money.heading}</Heading>
          {money.fee ? <Prose style={type.bodyS}>{money.fee}</Prose> : null}
          {releasedAt ? null : (
            <Prose style={type.caption}>
              {awaitsReview
                ? `Paid to your ZUVO wallet once ZUVO approves the cause, at the earliest ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after the end.`
                : `Paid to your ZUVO wallet ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after the end, if nobody reports a problem.`}
            </Prose>
          )}
        </Card>
      ) : null}
      {isBeforeStart ? <CancelDate date={date} /> : null}
    </View>
  )
}

/** The card around the list, whose rows come and go: its head and its foot. */
const cardPart = { padding: space.lg, backgroundColor: colors.white }

const styles = StyleSheet.create({
  list: { padding: space.lg },
  head: { gap: space.lg },
  status: { ...type.caption, fontFamily: font.bold, color: colors.ink, marginTop: space.xs },
  cancelled: { color: colors.error },
  top: {
    ...cardPart,
    paddingBottom: space.md,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
  },
  foot: { gap: space.lg },
  bottom: {
    ...cardPart,
    paddingTop: 0,
    borderBottomLeftRadius: radius.lg,
    borderBottomRightRadius: radius.lg,
  },
  card: { gap: space.sm },
})
