import { router, type Href } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { BookingListItem } from '@/core/api/records/booking'
import { useT } from '@/core/i18n/language'
import { Choices } from '@/core/ui/Choices'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

import { usefulFilters, type HistoryFilter } from './bookingsLists'

type HistoryTopProps = {
  bookings: readonly BookingListItem[]
  /** How much the person has behind them of each sort, with the latest of it. */
  past: readonly { total: number; items: { canReview: boolean }[] }[]
  /** Null shows all. */
  filter: HistoryFilter | null
  onFilter: (filter: HistoryFilter | null) => void
}

/** What stands above the bookings that are over: the ways to what they add up to, and the filter. */
export function HistoryTop({ bookings, past, filter, onFilter }: HistoryTopProps) {
  const t = useT()
  const filters = usefulFilters(bookings)
  const total = past.reduce((sum, sort) => sum + sort.total, 0)
  const toRate = past.flatMap(({ items }) => items).filter(({ canReview }) => canReview).length

  return (
    <View style={styles.top}>
      <View>
        <LinkRow
          title={t('Your insights')}
          caption={t('Spending, busiest days and favourite categories')}
          to="/insights"
        />
        {total > 0 ? (
          <LinkRow
            title={t('Everything you’ve done')}
            caption={`${total} so far${toRate > 0 ? ` · ${toRate} to rate` : ''}`}
            badge={toRate}
            to="/past"
          />
        ) : null}
      </View>
      {filters.length > 0 ? (
        <View style={styles.filters}>
          <Choices
            values={[null, ...filters]}
            labelOf={(one) => t(one ?? 'All')}
            color={colors.ink}
            selected={filter}
            onPick={onFilter}
          />
        </View>
      ) : null}
    </View>
  )
}

type LinkRowProps = { title: string; caption: string; badge?: number; to: Href }

const LinkRow = ({ title, caption, badge = 0, to }: LinkRowProps) => (
  <Pressable
    role="button"
    onPress={() => router.push(to)}
    style={({ pressed }) => [styles.link, pressed && styles.pressed]}
  >
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      <Text style={type.caption}>{caption}</Text>
    </View>
    {badge > 0 ? <Text style={styles.badge}>{badge}</Text> : null}
    <Icon name="chevronRight" size={18} color={colors.placeholder} />
  </Pressable>
)

const styles = StyleSheet.create({
  top: { gap: space.md },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 56,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flex: 1 },
  title: type.title,
  badge: {
    ...type.tag,
    lineHeight: 20,
    minWidth: 20,
    textAlign: 'center',
    color: colors.forest,
    backgroundColor: colors.lime,
    borderRadius: radius.pill,
    overflow: 'hidden',
  },
  filters: { paddingHorizontal: space.lg },
})
