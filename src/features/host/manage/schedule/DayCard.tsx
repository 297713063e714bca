import { useQueryClient, type UseQueryResult } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type {
  ListingBlock,
  ListingSchedule,
  ManagedListing,
  ScheduledBooking,
} from '@/core/api/records/listing'
import { refresh } from '@/core/cache/refresh'
import { dayLabel } from '@/core/format/dates'
import { unbroken } from '@/core/format/lines'
import { useAuth } from '@/core/session/AuthProvider'
import { Card } from '@/core/ui/Card'
import { ask, tell } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { openBooking } from '@/entities/booking/openBooking'
import { formatKes, type DateText } from '@/rules'

import { entriesOn, spanText } from './calendar'

type DayCardProps = {
  listing: ManagedListing
  query: UseQueryResult<ListingSchedule>
  date: DateText
  today: DateText
  now: number
}

/** Who comes on a day, and what is kept free then. */
export function DayCard({ listing: { id, ownerId }, query, date, today, now }: DayCardProps) {
  const { me } = useAuth()
  const { unblock, busy } = useUnblock(id)
  return (
    <Card style={styles.card}>
      <Heading>{date === today ? 'Today' : dayLabel(date)}</Heading>
      <RefreshFailed query={query} />
      <LoadState query={query}>
        {(schedule) => {
          const entries = entriesOn(schedule, date, now)
          if (entries.length === 0) {
            return <Text style={type.bodyS}>Nothing booked or blocked — fully open.</Text>
          }
          return entries.map((entry) =>
            entry.kind === 'booking' ? (
              <BookingRow key={entry.id} booking={entry} isOwner={me?.id === ownerId} />
            ) : (
              <BlockRow
                key={entry.id}
                block={entry}
                busy={busy}
                onUnblock={() => void unblock(entry)}
              />
            ),
          )
        }}
      </LoadState>
    </Card>
  )
}

type BookingRowProps = { booking: ScheduledBooking; isOwner: boolean }

const BookingRow = ({ booking, isOwner }: BookingRowProps) => (
  <Pressable
    role="button"
    onPress={() => openBooking(booking.id)}
    style={({ pressed }) => [styles.row, styles.booking, pressed && styles.pressed]}
  >
    <Words title={`${spanText(booking)} · ${booking.who}`}>
      {`${booking.ref} · ${booking.status.replaceAll('_', ' ')} · ${isOwner ? 'you get' : 'the owner gets'} ${unbroken(`${formatKes(booking.ownerPayout)} ›`)}`}
    </Words>
  </Pressable>
)

type BlockRowProps = { block: ListingBlock; busy: boolean; onUnblock: () => void }

const BlockRow = ({ block, busy, onUnblock }: BlockRowProps) => (
  <View style={styles.row}>
    <Words title={`🚫 ${spanText(block)} · Blocked`}>
      {`${block.reason ?? 'No reason'}${block.seriesId ? ' · repeats weekly' : ''}`}
    </Words>
    {block.fromCalendar ? null : <TextLink title="Unblock" disabled={busy} onPress={onUnblock} />}
  </View>
)

const Words = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.words}>
    <Prose style={type.title}>{title}</Prose>
    <Prose style={type.caption}>{children}</Prose>
  </View>
)

/** Lets renters have a time again, once its host is sure which. */
function useUnblock(listingId: string) {
  const client = useQueryClient()
  const { run, busy } = useAction()
  const unblock = ({ id, seriesId }: ListingBlock) =>
    run(async () => {
      const answer = await ask({
        title: 'Unblock this time?',
        message: 'Renters will be able to book it again.',
        buttons: [
          { key: 'cancel', label: 'Cancel', style: 'cancel' },
          ...(seriesId ? [{ key: 'series', label: 'Whole weekly series' } as const] : []),
          { key: 'one', label: seriesId ? 'Just this one' : 'Unblock', style: 'destructive' },
        ],
      })
      if (answer !== 'series' && answer !== 'one') return
      const path = at`/listings/${listingId}/blocks/${id}`
      await api('DELETE', answer === 'series' ? `${path}?series=true` : path).catch(
        (error: unknown) => tell('Couldn’t remove', errorMessage(error)),
      )
      // Also after a failure: it may be gone, and only the answer lost.
      await refresh(client, 'listing', listingId)
    })
  return { unblock, busy }
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.md,
    paddingLeft: space.md,
    paddingVertical: space.xs,
    borderLeftWidth: 3,
    borderLeftColor: colors.taken,
  },
  booking: { borderLeftColor: colors.success },
  pressed: { opacity: 0.7 },
  // With large letters, what can be done gets a line of its own.
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 200, gap: 2 },
})
