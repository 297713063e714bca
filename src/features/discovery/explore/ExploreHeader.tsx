import { router } from 'expo-router'
import { ScrollView, StyleSheet, Text, View, type ViewProps } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useT } from '@/core/i18n/language'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { colors, emoji, font, radius, space, type } from '@/core/ui/theme'
import { activityFilterCount } from '@/entities/activity/activityFilters'
import { SortBar } from '@/entities/listing/SortBar'

import { Bell, FilterButton } from './HeaderButtons'
import { filterCount } from './listingFilters'
import { TabChips } from './TabChips'
import { isPlacesTab, tabsWith, type TabBodies } from './tabs'
import type { ExploreState } from './useExplore'

type ExploreHeaderProps = Pick<ViewProps, 'style' | 'onLayout'> & {
  explore: ExploreState
  bodies: TabBodies
  onFilters: () => void
}

/** Search, the tabs of Explore and the kinds within one. */
export function ExploreHeader({ explore, bodies, onFilters, style, onLayout }: ExploreHeaderProps) {
  const t = useT()
  const { top } = useSafeAreaInsets()
  const { tab, choice, activities } = explore
  const filtersOn = isPlacesTab(tab)
    ? filterCount(choice.filters)
    : activityFilterCount(activities.filters)

  return (
    <View onLayout={onLayout} style={[styles.header, { paddingTop: top + space.sm }, style]}>
      <View style={styles.top}>
        <Pressable
          role="searchbox"
          aria-label={t('Search pitches, cars, venues, hikes, teams…')}
          onPress={() => router.push('/search')}
          style={({ pressed }) => [styles.search, pressed && styles.pressed]}
        >
          <Icon name="search" size={18} color={colors.muted} />
          <Text style={styles.searchLabel}>{t('Search')}</Text>
        </Pressable>
        {tab !== 'happening' && <FilterButton on={filtersOn} onPress={onFilters} />}
        <Bell />
      </View>

      <TabRow explore={explore} bodies={bodies} />
      {/* Each tab's row begins at its own start. */}
      <ScrollView
        key={tab}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.chips}
      >
        <TabChips explore={explore} />
      </ScrollView>

      {isPlacesTab(tab) && explore.view === 'list' && <Sorting explore={explore} />}
    </View>
  )
}

function TabRow({ explore, bodies }: { explore: ExploreState; bodies: TabBodies }) {
  const t = useT()
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="tablist"
      contentContainerStyle={styles.tabs}
    >
      {tabsWith(bodies).map(({ key, icon, label }) => {
        const selected = key === explore.tab
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={t(label)}
            aria-selected={selected}
            onPress={() => explore.openTab(key)}
            style={styles.tab}
          >
            <Text style={[styles.tabIcon, !selected && styles.faded]}>{icon}</Text>
            <Text style={[styles.tabLabel, selected && styles.tabLabelOn]}>{t(label)}</Text>
            <View style={[styles.underline, selected && styles.underlineOn]} />
          </Pressable>
        )
      })}
    </ScrollView>
  )
}

function Sorting({ explore }: { explore: ExploreState }) {
  const t = useT()
  const { nearby, failed, places, sort, chooseSort } = explore
  const count = places.length === 1 ? t('1 result') : t('{n} results', { n: places.length })
  const summary = nearby.isLoading ? t('Searching…') : failed ? '' : count
  return <SortBar value={sort} onChange={chooseSort} summary={summary} />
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
  tabs: { paddingHorizontal: space.sm, paddingTop: space.sm },
  tab: { minWidth: 60, minHeight: 50, alignItems: 'center', paddingHorizontal: space.sm },
  tabIcon: emoji(19),
  faded: { opacity: 0.45 },
  tabLabel: { ...type.caption, fontFamily: font.medium },
  tabLabelOn: { fontFamily: font.semibold, color: colors.ink },
  underline: { width: 22, height: 3, marginTop: 3, borderRadius: 2 },
  underlineOn: { backgroundColor: colors.ink },
  chips: { gap: space.sm, paddingHorizontal: space.lg, minHeight: space.sm },
})
