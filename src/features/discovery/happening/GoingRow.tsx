/*
 * Turns the person's tickets into a row of chips, each leading to its ticket. Tickets are asked
 * for only when signed in, then filtered, put in order of start and cut to a few. Each chip keeps
 * its own clock, so its wording moves on without new data from the server.
 */
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { useAuth } from '@/core/session/AuthProvider'
import { Caption } from '@/core/ui/Caption'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { typeIcon } from '@/entities/activity/looks'
import { myTicketsQuery } from '@/entities/activity/queries'
import { eatDateOf } from '@/rules'

import { dayKey, dayTitle, startsIn } from './days'

const MOST = 6

/** The dates that the person has a ticket for; nothing while there are none. */
export function GoingRow() {
  const { status } = useAuth()
  const { data = [] } = useQuery({ ...myTicketsQuery, enabled: status === 'signed_in' })
  // `filter` makes a new array, so sorting in place leaves the cached tickets as they were.
  // Comparing starts as text gives the order of time as long as they share one format and offset.
  // The cut comes last: of eight tickets, the six soonest stay.
  const tickets = data
    .filter((ticket) => ticket.upcoming && ticket.status === 'confirmed')
    .sort((a, b) => a.session.startAt.localeCompare(b.session.startAt))
    .slice(0, MOST)
  if (tickets.length === 0) return null
  return (
    <View style={styles.going}>
      <View style={styles.caption}>
        <Caption>🎟️ YOU’RE GOING</Caption>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
      >
        {tickets.map((ticket) => (
          <TicketChip key={ticket.id} ticket={ticket} />
        ))}
      </ScrollView>
    </View>
  )
}

function TicketChip({ ticket }: { ticket: AdventureTicket }) {
  const { id, spots, adventure, session } = ticket
  const { startAt } = session
  const now = useNow(60_000)
  // Null unless the start is close enough to count down to; then it takes the place of day and
  // time and turns the line amber. At 17:01, a start at 17:30 reads "In 29 min".
  const soon = startsIn(startAt, now)
  // The day is named relative to the date of `now`, so "Tomorrow" becomes "Today" once midnight
  // has passed. The spoken label always uses this form, without the dot: "Tomorrow 17:30".
  const when = `${dayTitle(dayKey(startAt), eatDateOf(now))} · ${formatTime(startAt)}`
  return (
    <Pressable
      role="button"
      aria-label={`Your ticket: ${adventure.title}, ${when.replace(' · ', ' ')}`}
      onPress={() => router.push({ pathname: '/adventure/ticket/[id]', params: { id } })}
      style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
    >
      <Text style={styles.icon}>{typeIcon(adventure.type)}</Text>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={type.title}>
          {adventure.title}
        </Text>
        <Prose style={[type.caption, soon !== null && styles.soon]}>
          {soon ?? when}
          {spots > 1 ? ` · ${countOf(spots, 'spot')}` : ''}
        </Prose>
      </View>
    </Pressable>
  )
}

/**
 * The texts may shrink, so a long title is cut off within the 260 of the chip and doesn't run out
 * of it.
 */
const styles = StyleSheet.create({
  going: { gap: space.sm },
  caption: { paddingHorizontal: space.lg },
  row: { gap: space.sm, paddingHorizontal: space.lg },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    maxWidth: 260,
    minHeight: 56,
    paddingHorizontal: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  pressed: { opacity: 0.85 },
  icon: emoji(20),
  texts: { flexShrink: 1 },
  soon: { color: colors.amber },
})
