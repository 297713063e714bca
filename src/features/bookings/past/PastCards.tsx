import { StyleSheet, Text } from 'react-native'

import type { PastBooking, PastTicket } from '@/core/api/records/past'
import { formatDate, rangeText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Prose } from '@/core/ui/Prose'
import { colors, font, type } from '@/core/ui/theme'
import { typeIcon } from '@/entities/activity/looks'

import { CardFrame, ratingText } from './CardFrame'

export function BookingCard({ booking }: { booking: PastBooking }) {
  const { bookingId = '', listingId, title, categoryLabel, area, cover, group } = booking
  const isStay = group === 'stays'
  const when = whenOf(booking)
  const to = { pathname: '/booking/[id]', params: { id: bookingId } } as const
  return (
    <CardFrame
      cover={cover}
      icon={isStay ? '🏡' : '⚽'}
      caption={joined(categoryLabel.toUpperCase(), area)}
      title={title}
      when={when}
      to={to}
      actions={[
        ...(booking.canReview
          ? [{ title: isStay ? '⭐ Rate your stay' : '⭐ Rate it', to, isMain: true }]
          : []),
        ...(booking.bookAgain && listingId
          ? [
              {
                title: 'Book again',
                to: { pathname: '/listing/[id]', params: { id: listingId } } as const,
              },
            ]
          : []),
      ]}
    >
      <Prose style={type.bodyS}>
        {isStay && booking.guests ? `${when} · ${countOf(booking.guests, 'guest')}` : when}
      </Prose>
      {booking.withTeam ? <Text style={type.bodyS}>👥 With your team · you checked in</Text> : null}
      {booking.myRating ? <Text style={type.bodyS}>{ratingText(booking.myRating)}</Text> : null}
    </CardFrame>
  )
}

/** "Fri, 1 Jan – Sun, 3 Jan · 2 nights", "Fri, 1 Jan · 18:00 – 19:00" */
function whenOf({ group, startAt, endAt, nights }: PastBooking): string {
  return group === 'stays'
    ? `${formatDate(startAt)} – ${formatDate(endAt)} · ${countOf(nights, 'night')}`
    : rangeText(startAt, endAt)
}

export function MatchCard({ match }: { match: PastBooking }) {
  const { matchId, title, area, cover, startAt, score } = match
  const day = formatDate(startAt)
  return (
    <CardFrame
      cover={cover}
      icon="⚽"
      caption={joined(`MATCH · ${day}`, area)}
      title={title}
      when={day}
      to={matchId ? { pathname: '/match/[id]', params: { id: matchId } } : undefined}
      actions={[]}
    >
      {score ? <Text style={styles.score}>{score}</Text> : null}
      <Text style={type.bodyS}>✓ You played · checked in</Text>
    </CardFrame>
  )
}

export function TicketCard({ ticket }: { ticket: PastTicket }) {
  const { ticketId, adventureId, title, place, spots, attended, myRating, nextAt } = ticket
  const day = formatDate(ticket.startAt)
  const to = { pathname: '/adventure/ticket/[id]', params: { id: ticketId } } as const
  return (
    <CardFrame
      cover={ticket.cover}
      icon={typeIcon(ticket.type)}
      caption={`${ticket.typeLabel.toUpperCase()} · ${day}`}
      title={title}
      when={day}
      to={to}
      actions={[
        ...(ticket.canReview ? [{ title: '⭐ Rate it', to, isMain: true }] : []),
        ...(nextAt
          ? [
              {
                title: `Go again · ${formatDate(nextAt)}`,
                to: { pathname: '/adventure/[id]', params: { id: adventureId } } as const,
              },
            ]
          : []),
      ]}
    >
      <Prose style={type.bodyS}>{spots > 1 ? `${place} · ${spots} people` : place}</Prose>
      <Text style={type.bodyS}>
        {attended ? <Text style={styles.there}>✓ You were there</Text> : 'No check-in recorded'}
        {myRating ? ` · ${ratingText(myRating)}` : ''}
      </Text>
    </CardFrame>
  )
}

const styles = StyleSheet.create({
  score: { ...type.body, fontFamily: font.bold },
  there: { color: colors.good },
})
