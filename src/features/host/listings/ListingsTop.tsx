import { useQuery } from '@tanstack/react-query'
import { ScrollView, StyleSheet, View } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { Figure } from '@/core/ui/Figure'
import { space } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { listingStatus } from '../listingStatus'
import { hostStatsQuery } from '../queries'

/** Which places are listed: null for all of them. */
export type StatusFilter = OwnListing['status'] | null

const FILTERS: readonly StatusFilter[] = [null, 'active', 'pending_review', 'rejected', 'paused']

const sumOf = (listings: readonly OwnListing[], figure: (stats: OwnListing['stats']) => number) =>
  listings.reduce((sum, { stats }) => sum + figure(stats), 0)

/** The month in three figures. */
export function MonthCard({ listings }: { listings: readonly OwnListing[] }) {
  const { data } = useQuery(hostStatsQuery)
  const earnedCents =
    data?.earnedThisMonth ?? sumOf(listings, ({ earnedThisMonthCents }) => earnedThisMonthCents)
  const ofActivities = data?.earnedFromAdventures
    ? ` · incl. ${formatKes(data.earnedFromAdventures)} adventures`
    : ''
  const live = listings.filter(({ status }) => status === 'active').length
  return (
    <Card style={styles.card}>
      <Figure
        size="main"
        value={formatKes(earnedCents)}
        label={`Earned this month${ofActivities}`}
      />
      <View style={styles.row}>
        <Figure
          value={sumOf(listings, ({ upcomingBookings }) => upcomingBookings)}
          label="Upcoming bookings"
        />
        <Figure value={`${live}/${listings.length}`} label="Live" />
      </View>
    </Card>
  )
}

type StatusChipsProps = {
  listings: readonly OwnListing[]
  selected: StatusFilter
  onSelect: (filter: StatusFilter) => void
}

/** How many places stand how, and a way to see only those. */
export const StatusChips = ({ listings, selected, onSelect }: StatusChipsProps) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    style={styles.strip}
    contentContainerStyle={styles.chips}
  >
    {FILTERS.map((filter) => {
      const count = listings.filter(({ status }) => !filter || status === filter).length
      return count > 0 ? (
        <Chip
          key={filter}
          label={`${filter ? listingStatus(filter).label : 'All'} · ${count}`}
          selected={filter === selected}
          onPress={() => onSelect(filter)}
        />
      ) : null
    })}
  </ScrollView>
)

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.lg },
  // Out to the edges of the page, so that people see that there is more.
  strip: { flexGrow: 0, marginHorizontal: -space.lg },
  chips: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.xs },
})
