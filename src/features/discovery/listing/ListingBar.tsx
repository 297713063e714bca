import { router } from 'expo-router'
import { Pressable, StyleSheet, Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { colors, space, type } from '@/core/ui/theme'
import { isAircraftCategory, type Interval } from '@/rules'

import type { HowToBook } from './howToBook'
import { openDayPass } from './PassCards'
import { PriceBlock } from './PriceBlock'
import { chosenTime, problemWith, type Choice, type Timetable } from './slots'

type ListingBarProps = {
  table: Timetable
  choice: Choice
  now: number
  how: HowToBook
  /** Leads to what is still to be chosen. */
  onMissing: () => void
}

/** At the foot of a place's page, always in sight: its price and the way in. */
export function ListingBar({ table, choice, now, how, onMissing }: ListingBarProps) {
  const t = useT()
  const time = chosenTime(table, choice, now)
  const bookable = time && !problemWith(table, time, choice, now) ? time : null
  return (
    // Until there is a time to book, a tap anywhere here leads to them, also on the grey button.
    <Pressable
      accessible={false}
      onPress={how.by === 'time' && !bookable ? onMissing : undefined}
      style={styles.bar}
    >
      <PriceBlock table={table} choice={choice} now={now} mine={how.by === 'own'} />
      {how.tooYoung ? (
        <Text style={styles.tooYoung}>{t('Not open to under-18s on their own')}</Text>
      ) : (
        <Action table={table} spots={choice.spots} time={bookable} how={how} />
      )}
    </Pressable>
  )
}

type ActionProps = { table: Timetable; spots: number; time: Interval | null; how: HowToBook }

function Action({ table, spots, time, how: { by, canBuy } }: ActionProps) {
  const { listing } = table
  switch (by) {
    case 'own':
      return <BarButton title="Manage →" onPress={() => openManage(listing)} />
    case 'enquiry':
      return (
        <BarButton
          title={isAircraftCategory(listing.category) ? 'Request a quote →' : 'Send enquiry →'}
          disabled={!canBuy}
          onPress={() => openEnquiry(listing)}
        />
      )
    case 'pass':
      return (
        <BarButton
          title="Buy a day pass →"
          disabled={!canBuy}
          onPress={() => openDayPass(listing)}
        />
      )
    case 'time':
      return (
        <BarButton
          title="Book now →"
          disabled={!canBuy || !time}
          onPress={() => time && openBooking(listing, time, table.isShared ? spots : 1)}
        />
      )
  }
}

export const openManage = ({ id }: Listing) =>
  router.push({ pathname: '/owner/manage/[id]', params: { id } })

const openEnquiry = ({ id, title, category, capacity }: Listing) =>
  router.push({
    pathname: '/enquiry/new',
    params: {
      listingId: id,
      title,
      ...(isAircraftCategory(category) && { charter: '1', seats: String(capacity ?? 1) }),
    },
  })

const openBooking = ({ id, title, category }: Listing, { start, end }: Interval, spots: number) =>
  router.push({
    pathname: '/book/[listingId]',
    params: {
      listingId: id,
      start: new Date(start).toISOString(),
      end: new Date(end).toISOString(),
      title,
      category,
      ...(spots > 1 && { spots: String(spots) }),
    },
  })

type BarButtonProps = { title: string; disabled?: boolean; onPress: () => void }

function BarButton({ title, disabled, onPress }: BarButtonProps) {
  const t = useT()
  return (
    <Button
      title={t(title)}
      disabled={disabled}
      onPress={onPress}
      // A browser's disabled button would keep the tap from the bar.
      style={[styles.button, disabled && { pointerEvents: 'none' }]}
    />
  )
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
  button: { paddingHorizontal: space.lg },
  tooYoung: { ...type.caption, flex: 1, textAlign: 'right' },
})
