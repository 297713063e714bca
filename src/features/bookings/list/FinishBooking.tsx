import { router } from 'expo-router'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { BookingListItem } from '@/core/api/records/booking'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { formatDate, whenText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { clearDraft, useBookingDrafts, type BookingDraft } from '@/entities/booking/drafts'
import { STATUS } from '@/entities/booking/status'
import { ownPartCents } from '@/entities/payment/coPay'
import { formatKes } from '@/rules'

import { timeOf } from './bookingsRows'
import { bookAgain, continueDraft, heldTickets, timeLeft, unfinished } from './unfinished'

const CLOCK_MS = 30_000

const draftDates = ({ kind, startAt, endAt }: BookingDraft) =>
  kind === 'stay' && endAt
    ? `${formatDate(startAt)} – ${formatDate(endAt)}`
    : startText(startAt, kind === 'daypass')

/** A day pass begins when the doors open, which is no hour to come at. */
const startText = (at: string, isDayPass = false) => (isDayPass ? formatDate(at) : whenText(at))

const bookedFor = (booking: BookingListItem) =>
  booking.isMembership ? timeOf(booking) : startText(booking.startDatetime, booking.isDayPass)

type FinishBookingProps = {
  own: readonly BookingListItem[]
  tickets: readonly AdventureTicket[]
}

/** What the person began to book and didn’t finish, each with its way on. */
export function FinishBooking({ own, tickets }: FinishBookingProps) {
  const now = useNow(CLOCK_MS)
  const { held, drafts, failed } = unfinished(own, useBookingDrafts(now), now)
  const places = heldTickets(tickets, now)
  if (held.length + places.length + drafts.length + failed.length === 0) return null
  return (
    <View style={styles.box}>
      <Caption color={amber.color}>FINISH YOUR BOOKING</Caption>
      {held.map((booking) => (
        <Entry
          key={booking.id}
          title={booking.listing?.title}
          when={bookedFor(booking)}
          note={`Held for you · ${timeLeft(booking.holdExpiresAt ?? '', now)} left · ${formatKes(ownPartCents(booking))}`}
          urgent
        >
          <Button
            variant="mpesa"
            title="Pay now"
            style={styles.button}
            onPress={() =>
              router.push({ pathname: '/pay/[bookingId]', params: { bookingId: booking.id } })
            }
          />
        </Entry>
      ))}
      {places.map(({ id, status, adventure, session, holdExpiresAt, totalCents, walletCents }) => (
        <Entry
          key={id}
          title={adventure.title}
          when={whenText(session.startAt)}
          note={`${status === 'offered' ? 'A place opened for you' : 'Ticket held'} · ${timeLeft(holdExpiresAt ?? '', now)} left · ${formatKes(totalCents - (walletCents ?? 0))}`}
          urgent
        >
          <Button
            variant="mpesa"
            title="Pay now"
            style={styles.button}
            onPress={() => router.push({ pathname: '/adventure/ticket/[id]', params: { id } })}
          />
        </Entry>
      ))}
      {drafts.map((draft) => (
        <Entry
          key={draft.key}
          title={draft.title}
          when={draftDates(draft)}
          note={joined(
            'You picked this but didn’t book',
            draft.totalCents && formatKes(draft.totalCents),
          )}
        >
          <Button
            title="Continue"
            style={styles.button}
            onPress={() => router.push(continueDraft(draft))}
          />
          <Pressable
            role="button"
            aria-label={`Dismiss ${draft.title}`}
            onPress={() => clearDraft(draft.kind, draft.listingId)}
            style={styles.dismiss}
          >
            <Icon name="close" size={16} color={colors.muted} />
          </Pressable>
        </Entry>
      ))}
      {failed.map((booking) => (
        <Entry
          key={booking.id}
          title={booking.listing?.title}
          when={bookedFor(booking)}
          note="Not paid in time — the hold ended"
        >
          <Button
            variant="secondary"
            title="Try again"
            style={styles.button}
            onPress={() => router.push(bookAgain(booking))}
          />
        </Entry>
      ))}
    </View>
  )
}

type EntryProps = {
  title?: string
  when: string
  note: string
  /** Time runs out. */
  urgent?: boolean
  /** The way on. */
  children: ReactNode
}

const Entry = ({ title = 'Your booking', when, note, urgent = false, children }: EntryProps) => (
  <View style={styles.entry}>
    <View style={styles.texts}>
      <Prose numberOfLines={2} style={styles.title}>
        {title}
      </Prose>
      <Text style={type.caption}>{when}</Text>
      <Prose style={[type.caption, urgent && styles.urgent]}>{note}</Prose>
    </View>
    {children}
  </View>
)

/** The colours of whatever waits for its payment. */
const amber = STATUS.pending_payment

const styles = StyleSheet.create({
  box: {
    marginHorizontal: space.lg,
    paddingHorizontal: space.md,
    paddingTop: space.md,
    borderRadius: radius.lg,
    borderWidth: 1,
    borderColor: colors.amberLine,
    backgroundColor: amber.tint,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingVertical: space.md },
  texts: { flex: 1, gap: 1 },
  title: type.title,
  urgent: { fontFamily: font.semibold, color: amber.color },
  button: { minHeight: 44, paddingHorizontal: space.lg },
  dismiss: {
    width: 44,
    height: 44,
    marginHorizontal: -space.sm,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
