import { router, type Href } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { endText, formatDate, formatTime } from '@/core/format/dates'
import { joined, unbroken } from '@/core/format/lines'
import { categoryKey, priceLabel } from '@/core/format/prices'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Figure } from '@/core/ui/Figure'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { category as looks, colors, font, iconFor, radius, space, type } from '@/core/ui/theme'
import { openBooking } from '@/entities/booking/openBooking'
import { CATEGORY_LABEL, formatKes } from '@/rules'

import { ListingCover } from './ListingCover'
import { ToDo } from './ToDo'

export type ListingCardProps = {
  listing: OwnListing
  /** It is being paused or brought back. */
  busy: boolean
  /** Why that didn't work. */
  error?: string
  onToggle: (listing: OwnListing) => void
}

/** One place of a host: how it stands, what it brings in, who comes next, and the way to the rest. */
export function ListingCard({ listing, busy, error, onToggle }: ListingCardProps) {
  const { id, title, category, status, addressText, stats } = listing
  const { earnedThisMonthCents, upcomingBookings, completedBookings, rating, reviewCount } = stats
  const group = categoryKey(category)
  const about = [
    `${iconFor(category, group)} ${CATEGORY_LABEL[category] ?? looks[group].label}`,
    addressText,
    rating !== null && unbroken(`⭐ ${rating.toFixed(1)} (${reviewCount})`),
  ]
  return (
    <Card style={styles.card}>
      {/* A screen reader finds the same way on the first button below. */}
      <Pressable
        accessible={false}
        onPress={() => router.push({ pathname: '/owner/manage/[id]', params: { id } })}
      >
        <ListingCover listing={listing} />
        <View style={styles.body}>
          <View style={styles.head}>
            <Heading style={styles.title}>{title}</Heading>
            <Prose style={styles.price}>{priceLabel(listing)}</Prose>
          </View>
          <Prose style={type.note}>{joined(...about)}</Prose>
          {status === 'active' || upcomingBookings || earnedThisMonthCents ? (
            <View style={styles.figures}>
              <Figure size="small" value={upcomingBookings} label="Upcoming" />
              <Figure size="small" value={formatKes(earnedThisMonthCents)} label="This month" />
              <Figure size="small" value={completedBookings} label="Completed" />
            </View>
          ) : null}
          <NextBooking next={stats.nextBooking} />
          <ToDo listing={listing} />
          <ErrorText>{error}</ErrorText>
          <Actions listing={listing} busy={busy} onToggle={onToggle} />
        </View>
      </Pressable>
    </Card>
  )
}

function NextBooking({ next }: { next: OwnListing['stats']['nextBooking'] }) {
  if (!next) return null
  const { id, status, startDatetime, endDatetime } = next
  const time = `${formatDate(startDatetime)} ${formatTime(startDatetime)}–${endText(startDatetime, endDatetime)}`
  const isOn = status === 'active'
  return (
    <Pressable
      role="button"
      onPress={() => openBooking(id)}
      style={({ pressed }) => [styles.next, isOn && styles.on, pressed && styles.pressed]}
    >
      <Prose style={[styles.nextText, isOn && styles.onText]}>
        {`${isOn ? '● ON NOW' : 'NEXT'} · ${time} ›`}
      </Prose>
    </Pressable>
  )
}

function Actions({ listing, busy, onToggle }: Omit<ListingCardProps, 'error'>) {
  const { id, status } = listing
  const params = { id }
  const isLive = status === 'active'
  const link = (label: string, to: Href) => (
    <Chip whole label={label} onPress={() => router.push(to)} />
  )
  return (
    <View style={styles.actions}>
      {link('⚙️ Manage · block times · price', { pathname: '/owner/manage/[id]', params })}
      {link('📷 Photos', { pathname: '/owner/photos/[id]', params })}
      {isLive ? link('🔳 QR', { pathname: '/owner/qr/[id]', params }) : null}
      {isLive ? link('📊 Insights', { pathname: '/owner/insights/[id]', params }) : null}
      {isLive || status === 'paused' ? (
        <Chip
          label={isLive ? '❚❚ Pause' : '▶ Resume'}
          disabled={busy}
          onPress={() => onToggle(listing)}
        />
      ) : null}
      {isLive ? link('View ›', { pathname: '/listing/[id]', params }) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { padding: 0, marginBottom: space.lg },
  body: { gap: space.sm, padding: space.lg },
  // A long price gets a line of its own.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', columnGap: space.md },
  title: { flexGrow: 1, flexShrink: 1, flexBasis: 140 },
  price: { ...type.label, lineHeight: 24, fontFamily: font.bold },
  figures: { flexDirection: 'row', flexWrap: 'wrap', gap: space.md, paddingVertical: space.xs },
  next: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: space.md,
    borderRadius: radius.sm,
    backgroundColor: colors.forestTint,
  },
  on: { backgroundColor: colors.goodSoft },
  nextText: { ...type.note, fontFamily: font.bold, color: colors.forest },
  onText: { color: colors.good },
  pressed: { opacity: 0.7 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm, marginTop: space.xs },
})
