import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Adventure, AdventureSession } from '@/core/api/records/activity'
import { whenText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { ticketStatus } from '@/entities/activity/looks'
import { minimumDueAt } from '@/rules'

import { datesAhead, datesHeading, datesShown, hasTicketTypes, isOver } from './adventure'
import { openJoin, openTicket } from './open'

const FEW = 4

/** Its dates, each with what can be done about it. */
export function DatesCard({ a }: { a: Adventure }) {
  const [showsAll, setShowsAll] = useState(false)
  const now = useNow(60_000)
  const dates = datesShown(a, now)
  // A class on most days would push all else off the page.
  const isLong = dates.length > FEW + 1 && !showsAll
  const shown = isLong ? dates.filter(({ myTicket }, nth) => nth < FEW || myTicket) : dates
  return (
    <Card style={styles.card}>
      <Heading>{datesHeading(a, now)}</Heading>
      {a.ticketing && datesAhead(a, now).length === 0 ? (
        <Text style={type.bodyS}>No upcoming dates.</Text>
      ) : null}
      {shown.map((date) => (
        <DateRow key={date.id} a={a} date={date} now={now} />
      ))}
      {shown.length < dates.length ? (
        <Button
          variant="text"
          title={`Show all ${dates.length} dates`}
          onPress={() => setShowsAll(true)}
        />
      ) : null}
      {dates.some((date) => isMinimumOpen(a, date, now)) ? (
        <Prose style={type.caption}>
          {`Goes ahead with at least ${a.minParticipants} people by ${a.minCutoffHours} h before — otherwise it’s cancelled and everyone is refunded in full.`}
        </Prose>
      ) : null}
    </Card>
  )
}

/** Later it goes ahead, however few come. */
const isMinimumOpen = (a: Adventure, { startAt }: AdventureSession, now: number) =>
  Boolean(a.minParticipants) && now < minimumDueAt(a, Date.parse(startAt))

function seatsText(a: Adventure, date: AdventureSession, now: number): string {
  const { going, spotsLeft, waitlist } = date
  if (isOver(date, now)) return `${going} going · over`
  const room =
    spotsLeft > 0
      ? `${countOf(spotsLeft, 'spot')} left`
      : `full${waitlist > 0 ? ` · ${waitlist} waiting` : ''}`
  const needs = isMinimumOpen(a, date, now) ? ` · needs ${a.minParticipants}` : ''
  return `${going} going · ${room}${needs}`
}

type DateRowProps = { a: Adventure; date: AdventureSession }

function DateRow({ a, date, now }: DateRowProps & { now: number }) {
  const ticket = date.myTicket && ticketStatus(date.myTicket.status)
  return (
    <View style={styles.date}>
      <View style={styles.words}>
        <Prose style={type.title}>{whenText(date.startAt)}</Prose>
        {a.ticketing ? <Prose style={type.note}>{seatsText(a, date, now)}</Prose> : null}
        {ticket ? <Text style={[type.tag, { color: ticket.color }]}>{ticket.label}</Text> : null}
      </View>
      <DateButton a={a} date={date} />
    </View>
  )
}

function DateButton({ a, date: { id, startAt, spotsLeft, myTicket } }: DateRowProps) {
  const when = whenText(startAt)
  const button = (title: string, onPress: () => void, isMain = false) => (
    <Button
      title={title}
      aria-label={`${title}, ${when}`}
      variant={isMain ? 'primary' : 'secondary'}
      onPress={onPress}
      style={styles.button}
    />
  )
  if (a.isHost) {
    return button('Manage', () =>
      router.push({ pathname: '/adventure/session/[id]', params: { id } }),
    )
  }
  if (myTicket) return button('Ticket', () => openTicket(myTicket.id))
  if (a.status !== 'active' || hasTicketTypes(a) || !a.ticketing) return null
  const title = spotsLeft <= 0 ? 'Waitlist' : a.kind === 'event' ? 'Get ticket' : 'Join'
  return button(title, () => openJoin(a.id, id), true)
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  date: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingTop: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  words: { flex: 1 },
  button: { minHeight: 44, minWidth: 88, paddingHorizontal: space.md },
})
