/*
 * Fetches one kind of activity for a place, a type and an order, filters the result on the device
 * and mixes in the sponsored ones. The filtered items then feed one of three views: the map, rows
 * by type while no type is picked, or a plain list, which also covers loading, failure and having
 * nothing to show. Place, type, view and filters belong to the parent and change through its
 * callbacks; only the order is kept here.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { AdventureSummary } from '@/core/api/records/activity'
import { countOf } from '@/core/format/figures'
import { mapsAvailable } from '@/core/map/MapView'
import { useWaitBehind } from '@/core/nav/useWaitBehind'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { FloatingButton } from '@/core/ui/FloatingButton'
import { List } from '@/core/ui/List'
import { Loading } from '@/core/ui/Loading'
import { LoadFailed, RefreshFailed } from '@/core/ui/LoadState'
import { SubChip } from '@/core/ui/SubChip'
import { colors, space, type } from '@/core/ui/theme'
import { TileRow } from '@/core/ui/TileRow'
import { useNow } from '@/core/ui/useNow'
import { useSayChanges } from '@/core/ui/useSay'
import {
  activityFilterCount,
  matchesActivity,
  NO_ACTIVITY_FILTERS,
  type ActivityFilters,
} from '@/entities/activity/activityFilters'
import type { ActivityTab } from '@/entities/activity/activityTab'
import { AdventureRowTile } from '@/entities/activity/AdventureRowTile'
import { AdventureTile } from '@/entities/activity/AdventureTile'
import { inWeekend } from '@/entities/activity/dates'
import { HostNudge } from '@/entities/activity/HostNudge'
import { KIND_NOUNS } from '@/entities/activity/looks'
import { sponsoredTap, useActivitySponsored } from '@/entities/promotion/sponsored'
import { insertSponsored, type AdventureKind } from '@/rules'

import { ActivityFilterSheet } from './ActivityFilterSheet'
import { activityGroups, type ActivityGroup, type ActivityItem } from './activityGroups'
import { ActivityMap } from './ActivityMap'
import { adventuresQuery, knownActivities, type Sort } from './queries'

function open(item: ActivityItem) {
  // The report needs the id of the promotion, the route that of the activity; a sponsored item
  // carries both.
  if (item.sponsored) sponsoredTap({ promotion_id: item.promotionId })
  router.push({ pathname: '/adventure/[id]', params: { id: item.id } })
}

/**
 * Takes filters and time first, so that the result can be handed straight to filter. The list, the
 * sponsored ones and the count for a draft in the sheet all go through it and can't disagree on
 * what matches.
 */
const fits = (filters: ActivityFilters, now: number) => (item: AdventureSummary) =>
  matchesActivity(item, filters, (startAt) => inWeekend(startAt, now), now)

/**
 * Stands outside the component so that it stays the same function from one render to the next, and
 * gives the list no cause to draw its tiles again.
 */
const renderTile = ({ item }: { item: ActivityItem }) => (
  <AdventureTile a={item} sponsored={item.sponsored} onPress={open} />
)

/** One kind of activity around here: by type, as a list of one type, or on the map. */
export function AdventuresBrowse(tab: ActivityTab) {
  const { mode, kind, here, view, onView, filters, onFilters, sheetOpen, onCloseSheet } = tab
  const [sort, setSort] = useState<Sort>('soon')
  const search = { kind: mode, type: kind, here }
  const client = useQueryClient()
  const list = useQuery({
    ...adventuresQuery({ ...search, sort }),
    // A search that hasn't been made before has no data of its own yet. What is known from others
    // fills in, so the list needn't go blank after a move or a change of type. Dating it to 0
    // marks it as long out of date, so it doesn't pass for a fresh answer.
    initialData: () => knownActivities(client, search),
    initialDataUpdatedAt: 0,
  })
  const slots = useActivitySponsored(search)
  useWaitBehind([['adventures', mode]])

  // The sheet counts with clock itself and not with now. A draft may have "When" set while the
  // filters in force don't, and a now of 0 would place its "today" in 1970.
  const clock = useNow(60_000)
  // Only "When" follows the clock: without it, a minute draws no list anew.
  const now = filters.when === 'any' ? 0 : clock
  // Kept apart from found, because the empty list has to tell "nothing here" from "nothing
  // matches".
  const all = list.data ?? []
  const found = all.filter(fits(filters, now))
  // Gets undefined until there is data, so a list that is still loading isn't given out as "0
  // events".
  useSayChanges(list.data && `${found.length} ${KIND_NOUNS[mode][found.length === 1 ? 0 : 1]}`)
  // Alone, they would look like all there is.
  const sponsored = (list.data ? slots : [])
    .filter(fits(filters, now))
    .map((slot): ActivityItem => ({ ...slot, sponsored: true }))
  const clear = () => onFilters(NO_ACTIVITY_FILTERS)
  // An error with data at hand isn't counted: the list stays and RefreshFailed in its head gets
  // the query. Only a failure with nothing to show takes away the map and its button, which leaves
  // the plain list to offer another try.
  const hasFailed = list.error !== null && !list.data

  const head = (
    <View style={styles.head}>
      <SortAndFilters sort={sort} onSort={setSort} filters={filters} onClear={clear} />
      {sort === 'near' && !here ? (
        <Text style={type.caption}>Turn on location to sort by distance.</Text>
      ) : null}
      <RefreshFailed query={list} />
      <HostNudge kind={mode} />
    </View>
  )
  // With a type picked, or when grouping yields nothing, the length is 0 and the plain list takes
  // over, along with its words for an empty result.
  const groups = kind === null ? activityGroups(found, sponsored) : []
  // What else is asked for begins at its top, however far down "See all" stood.
  const top = JSON.stringify([mode, kind, filters])
  return (
    <View style={styles.screen}>
      {/* Before the map, or a keyboard would have to pass all its pins to get to the list. */}
      {mapsAvailable && !hasFailed ? (
        <FloatingButton
          label={view !== 'map' ? '🗺  Map' : list.data ? `≡  List · ${found.length}` : '≡  List'}
          onPress={() => onView(view === 'map' ? 'list' : 'map')}
          bottom={space.lg}
        />
      ) : null}
      {view === 'map' && mapsAvailable && !hasFailed ? (
        <ActivityMap
          items={insertSponsored<ActivityItem>(found, sponsored)}
          mode={mode}
          here={here}
          onOpen={open}
          filtered={activityFilterCount(filters) > 0}
          onClearFilters={clear}
          isLoading={list.isLoading}
        />
      ) : groups.length > 0 ? (
        <List
          key={top}
          data={groups}
          extraData={tab.onPickKind}
          keyExtractor={({ key }) => key}
          getItemType={({ key }) => key}
          renderItem={renderGroup}
          onRefresh={list.refetch}
          ListHeaderComponent={<View style={styles.inset}>{head}</View>}
          contentContainerStyle={styles.rows}
        />
      ) : (
        <List
          key={top}
          data={insertSponsored<ActivityItem>(found, sponsored)}
          keyExtractor={({ id, sponsored: isPaid }) => (isPaid ? `sp-${id}` : id)}
          renderItem={renderTile}
          onRefresh={list.refetch}
          ListHeaderComponent={head}
          ListEmptyComponent={
            list.data ? (
              <Nothing mode={mode} count={all.length} filters={filters} onClear={clear} />
            ) : hasFailed ? (
              <LoadFailed error={list.error} onRetry={list.refetch} />
            ) : (
              <Loading />
            )
          }
          ItemSeparatorComponent={Gap}
          contentContainerStyle={styles.list}
        />
      )}
      <ActivityFilterSheet
        visible={sheetOpen}
        mode={mode}
        located={here !== null}
        value={filters}
        countFor={(draft) => list.data?.filter(fits(draft, clock)).length}
        onClose={onCloseSheet}
        onApply={(chosen) => {
          // Only here does the draft become the filters in force. Closing the sheet without
          // applying calls onCloseSheet alone and leaves them as they were.
          onFilters(chosen)
          onCloseSheet()
        }}
      />
    </View>
  )
}

/**
 * extraData carries onPickKind to renderGroup, which stands outside the component and can't reach
 * the props. "See all" calls it with the key of the group.
 */
type GroupItem = { item: ActivityGroup; extraData?: (type: string) => void }

const renderGroup = ({ item: { key, label, items }, extraData: pick }: GroupItem) => (
  <TileRow
    title={label}
    items={items}
    sponsored={key === 'sponsored'}
    onSeeAll={() => pick?.(key)}
    renderTile={(item, width) => (
      <AdventureRowTile
        key={item.id}
        a={item}
        sponsored={item.sponsored}
        width={width}
        onPress={open}
      />
    )}
  />
)

type SortAndFiltersProps = {
  sort: Sort
  onSort: (sort: Sort) => void
  filters: ActivityFilters
  onClear: () => void
}

function SortAndFilters({ sort, onSort, filters, onClear }: SortAndFiltersProps) {
  // From 1 up there is a chip that clears all filters at once; the order isn't a filter and stays.
  const count = activityFilterCount(filters)
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      <SubChip label="Soonest" selected={sort === 'soon'} onPress={() => onSort('soon')} />
      <SubChip label="Nearest" selected={sort === 'near'} onPress={() => onSort('near')} />
      {count > 0 ? (
        <SubChip label={`✕ Clear ${countOf(count, 'filter')}`} selected={false} onPress={onClear} />
      ) : null}
    </ScrollView>
  )
}

/**
 * The Record type asks for an entry for each kind, so a new one doesn't compile until it has its
 * words.
 */
const NONE: Record<AdventureKind, { title: string; body: string }> = {
  adventure: {
    title: 'No adventures yet',
    body: 'Be the first — host a hike, a run club or a camping trip.',
  },
  event: {
    title: 'No events yet',
    body: 'Be the first — list a concert, a party, a harambee or a conference.',
  },
  class: {
    title: 'No classes yet',
    body: 'Run a gym, pool or studio? Post your first class — bootcamp, yoga, swimming, dance.',
  },
}

type NothingProps = {
  mode: AdventureKind
  /** How many there are without filters. */
  count: number
  filters: ActivityFilters
  onClear: () => void
}

/**
 * Both conditions are needed. With 8 loaded and 2 filters that none of them passes, it says that 8
 * don't match and offers to clear the filters. With 0 loaded, clearing them would bring nothing,
 * so the words for an empty kind appear even if filters are set.
 */
const Nothing = ({ mode, count, filters, onClear }: NothingProps) =>
  count > 0 && activityFilterCount(filters) > 0 ? (
    <Empty
      title="Nothing matches your filters"
      body={`${count} ${KIND_NOUNS[mode][1]} here don’t match. Try fewer filters.`}
      action={<Button variant="secondary" title="Clear filters" onPress={onClear} />}
    />
  ) : (
    <Empty {...NONE[mode]} />
  )

const Gap = () => <View style={styles.gap} />

/**
 * Rows of tiles run to the edges of the screen, so there only the head is inset; the plain list
 * pads all its content instead. The 120 below leaves the last tile room to scroll clear of the
 * floating button.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  head: { gap: space.md, paddingBottom: space.lg },
  chips: { gap: space.sm },
  inset: { paddingHorizontal: space.lg },
  rows: { paddingTop: space.sm, paddingBottom: 120 },
  list: { paddingHorizontal: space.lg, paddingTop: space.sm, paddingBottom: 120 },
  gap: { height: space.xxl },
})
