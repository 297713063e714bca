import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Leaving, LiveListing } from '@/core/api/records/figures'
import { useStillToCome } from '@/core/cache/useStillToCome'
import { formatDate, formatTime } from '@/core/format/dates'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Meter } from '@/core/ui/Meter'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, font, space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { openBooking } from '@/entities/booking/openBooking'
import { eatDateOf, type DateText } from '@/rules'

import { liveQuery } from '../queries'
import { percent } from './share'
import { TodayBars } from './TodayBars'

const POLL_MS = 30_000
const NEARLY_FULL = 0.9
const MANY = 8

/** Whether a page should still wait for it, since it stands above the rest. */
export const useLiveToCome = () => useStillToCome(useQuery(liveQuery))

/** What happens at a host's places right now. Shows nothing until that is known. */
export function LiveNow() {
  const { data } = useQuery({ ...liveQuery, refetchInterval: POLL_MS })
  if (!data || data.listings.length === 0) return null
  const { listings, overtime, endingSoon, today } = data
  return (
    <Card style={styles.card}>
      <Caption color={colors.good}>● LIVE NOW</Caption>
      {overtime.map((late) => (
        <LeavingLine key={late.bookingId} booking={late} color={colors.error}>
          {`⚠️ ${late.listing}: ${late.renter} is in overtime (ended ${formatTime(late.endsAt)})`}
        </LeavingLine>
      ))}
      {endingSoon.map((soon) => (
        <LeavingLine key={soon.bookingId} booking={soon} color={colors.amber}>
          {`⏱ ${soon.listing}: ${soon.renter} ends at ${formatTime(soon.endsAt)}`}
        </LeavingLine>
      ))}
      {listings.every(({ occupied }) => occupied === 0) ? (
        <Text style={type.bodyS}>Nobody is using your spaces right now.</Text>
      ) : null}
      <LiveRows listings={listings.filter(({ status }) => status === 'active')} />
      <TodayBars today={today} />
    </Card>
  )
}

/** Whoever has many places looks for those where somebody is or comes. */
function LiveRows({ listings }: { listings: readonly LiveListing[] }) {
  const [showsAll, setShowsAll] = useState(false)
  const busy = listings.filter(({ sessions, next }) => sessions.length > 0 || next)
  const hidden = showsAll || listings.length <= MANY ? 0 : listings.length - busy.length
  return (
    <>
      {(hidden > 0 ? busy : listings).map((listing) => (
        <LiveRow key={listing.id} listing={listing} />
      ))}
      {hidden > 0 ? (
        <TextLink title={`Show ${hidden} without bookings`} onPress={() => setShowsAll(true)} />
      ) : null}
    </>
  )
}

type LeavingLineProps = { booking: Leaving; color: string; children: string }

const LeavingLine = ({ booking, color, children }: LeavingLineProps) => (
  <Pressable role="button" hitSlop={6} onPress={() => openBooking(booking.bookingId)}>
    <Text style={[styles.leaving, { color }]}>{children}</Text>
  </Pressable>
)

function LiveRow({ listing }: { listing: LiveListing }) {
  const { id, title, occupied, capacity, pct } = listing
  const isShared = capacity > 1
  return (
    <Pressable
      role="button"
      aria-label={`${title}: ${occupied} of ${capacity} in use`}
      onPress={() => router.push({ pathname: '/owner/insights/[id]', params: { id } })}
      style={styles.row}
    >
      <View style={styles.line}>
        <Text style={styles.title}>{title}</Text>
        <Text style={[styles.use, occupied > 0 && styles.inUse]}>
          {isShared ? `${occupied}/${capacity} · ${percent(pct)}` : occupied ? 'In use' : 'Free'}
        </Text>
      </View>
      {isShared ? (
        <Meter
          value={occupied}
          of={capacity}
          color={pct >= NEARLY_FULL ? colors.warning : colors.success}
        />
      ) : null}
      <Prose style={type.caption}>{whoIsThere(listing, useToday())}</Prose>
    </Pressable>
  )
}

/** Who is there and for how long, else who comes next. */
function whoIsThere({ sessions, next }: LiveListing, today: DateText): string {
  if (sessions.length === 0) {
    return next ? `Next: ${next.renter} at ${when(next.startsAt, today)}` : NOBODY
  }
  return sessions
    .slice(0, 2)
    .map(({ renter, spots, overtime, endsAt }) =>
      [
        spots > 1 ? `${renter} (${spots})` : renter,
        overtime ? 'overtime' : `until ${when(endsAt, today)}`,
      ].join(' · '),
    )
    .join(' · ')
}

const NOBODY = 'No upcoming bookings'

/** A time of day alone means today. */
const when = (at: string, today: DateText) =>
  eatDateOf(Date.parse(at)) === today ? formatTime(at) : `${formatTime(at)}, ${formatDate(at)}`

const styles = StyleSheet.create({
  card: { gap: space.md },
  leaving: { ...type.note, fontFamily: font.semibold },
  row: { gap: 3 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: space.sm },
  title: { ...type.label, flex: 1 },
  use: { ...type.note, fontVariant: ['tabular-nums'] },
  inUse: { fontFamily: font.bold, color: colors.good },
})
