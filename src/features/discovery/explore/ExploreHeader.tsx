import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { Pressable, ScrollView, StyleSheet, Text, View, type ViewProps } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useT } from '@/core/i18n/language'
import { Icon } from '@/core/ui/Icon'
import { shadow } from '@/core/ui/shadow'
import { SubChip } from '@/core/ui/SubChip'
import { category, colors, emoji, font, radius, space, type } from '@/core/ui/theme'
import { GROUP_KEYS } from '@/entities/listing/groupKeyOf'
import { SortBar } from '@/entities/listing/SortBar'
import { notificationsQuery } from '@/entities/person/queries'
import { CATEGORY_LABEL, subcategoriesOf } from '@/rules'

import { filterCount, NO_FILTERS } from './listingFilters'
import type { ExploreState } from './useExplore'

type ExploreHeaderProps = Pick<ViewProps, 'style' | 'onLayout'> & {
  explore: ExploreState
  onFilters: () => void
}

/** Search, the tabs of Explore and the kinds within one. */
export function ExploreHeader({ explore, onFilters, style, onLayout }: ExploreHeaderProps) {
  const t = useT()
  const { top } = useSafeAreaInsets()
  const { choice, narrow, view, nearby, failed, places, sort, chooseSort } = explore
  const count = places.length === 1 ? t('1 result') : t('{n} results', { n: places.length })
  const summary = nearby.isLoading ? t('Searching…') : failed ? '' : count

  return (
    <View onLayout={onLayout} style={[styles.header, { paddingTop: top + space.sm }, style]}>
      <View style={styles.top}>
        <Pressable
          accessibilityRole="search"
          accessibilityLabel={t('Search pitches, cars, venues, hikes, teams…')}
          onPress={() => router.push('/search')}
          style={({ pressed }) => [styles.search, pressed && styles.pressed]}
        >
          <Icon name="search" size={18} color={colors.muted} />
          <Text style={styles.searchLabel}>{t('Search')}</Text>
        </Pressable>
        <FilterButton on={filterCount(choice.filters)} onPress={onFilters} />
        <Bell />
      </View>

      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        accessibilityRole="tablist"
        contentContainerStyle={styles.tabs}
      >
        {GROUP_KEYS.map((group) => {
          const selected = group === choice.group
          return (
            <Pressable
              key={group}
              accessibilityRole="tab"
              accessibilityLabel={t(category[group].label)}
              aria-selected={selected}
              onPress={() => narrow({ group, sub: null, filters: NO_FILTERS })}
              style={styles.tab}
            >
              <Text style={[styles.tabIcon, !selected && styles.faded]}>
                {category[group].icon}
              </Text>
              <Text style={[styles.tabLabel, selected && styles.tabLabelOn]}>
                {t(category[group].label)}
              </Text>
              <View style={[styles.underline, selected && styles.underlineOn]} />
            </Pressable>
          )
        })}
      </ScrollView>

      {/* Each tab's row begins at its own start. */}
      <ScrollView
        key={choice.group}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.chips}
      >
        <KindChips explore={explore} />
      </ScrollView>

      {view === 'list' && <SortBar value={sort} onChange={chooseSort} summary={summary} />}
    </View>
  )
}

function KindChips({ explore: { choice, narrow, found } }: { explore: ExploreState }) {
  const t = useT()
  const { group, sub, filters } = choice
  const withOffers = (offers: boolean) => ({ ...filters, offers })
  return (
    <>
      <SubChip
        label={t('All')}
        selected={sub === null && !filters.offers}
        onPress={() => narrow({ sub: null, filters: withOffers(false) })}
      />
      {(filters.offers || found.some((place) => place.offer_percent)) && (
        <SubChip
          label={t('🏷️ Offers')}
          selected={filters.offers}
          onPress={() => narrow({ sub: null, filters: withOffers(!filters.offers) })}
        />
      )}
      {subcategoriesOf(group).map((kind) => (
        <SubChip
          key={kind}
          label={t(CATEGORY_LABEL[kind])}
          selected={kind === sub}
          onPress={() => narrow({ sub: kind, filters: withOffers(false) })}
        />
      ))}
    </>
  )
}

function FilterButton({ on, onPress }: { on: number; onPress: () => void }) {
  const t = useT()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={on ? t('Filters, {n} on', { n: on }) : t('Filters')}
      onPress={onPress}
      style={({ pressed }) => [styles.round, on > 0 && styles.dark, pressed && styles.pressed]}
    >
      <Icon name="sliders" color={on ? colors.white : colors.ink} />
      {on > 0 && (
        <View style={[styles.badge, styles.lime]}>
          <Text style={[styles.count, styles.onLime]}>{on}</Text>
        </View>
      )}
    </Pressable>
  )
}

function Bell() {
  const t = useT()
  const unread = useQuery(notificationsQuery).data?.unread ?? 0
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={
        unread ? t('Notifications, {n} unread', { n: unread }) : t('Notifications')
      }
      onPress={() => router.push('/notifications')}
      style={({ pressed }) => [styles.round, pressed && styles.pressed]}
    >
      <Icon name="bell" />
      {unread > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{unread > 9 ? '9+' : unread}</Text>
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  header: {
    zIndex: 1,
    borderBottomLeftRadius: radius.lg,
    borderBottomRightRadius: radius.lg,
    backgroundColor: colors.white,
    ...shadow,
  },
  pressed: { opacity: 0.7 },
  top: { flexDirection: 'row', gap: space.sm, paddingHorizontal: space.lg },
  search: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 46,
    paddingHorizontal: space.lg,
    borderRadius: radius.pill,
    backgroundColor: colors.page,
  },
  searchLabel: { ...type.body, fontFamily: font.medium, color: colors.muted },
  round: {
    width: 46,
    height: 46,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.page,
  },
  dark: { backgroundColor: colors.ink },
  badge: {
    position: 'absolute',
    top: -2,
    right: -2,
    minWidth: 19,
    height: 19,
    paddingHorizontal: 4,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.error,
  },
  lime: { backgroundColor: colors.lime },
  count: { ...type.tiny, fontFamily: font.bold, color: colors.white },
  onLime: { color: colors.ink },
  tabs: { paddingHorizontal: space.sm, paddingTop: space.sm },
  tab: { minWidth: 60, minHeight: 50, alignItems: 'center', paddingHorizontal: space.sm },
  tabIcon: emoji(19),
  faded: { opacity: 0.45 },
  tabLabel: { ...type.caption, fontFamily: font.medium },
  tabLabelOn: { fontFamily: font.semibold, color: colors.ink },
  underline: { width: 22, height: 3, marginTop: 3, borderRadius: 2 },
  underlineOn: { backgroundColor: colors.ink },
  chips: { gap: space.sm, paddingHorizontal: space.lg },
})
