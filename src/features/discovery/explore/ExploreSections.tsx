import { useState } from 'react'
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { cardText } from '@/core/ui/cardText'
import { List } from '@/core/ui/List'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'
import { RowTile } from '@/entities/listing/RowTile'

import { exploreSections, type ExploreSection } from './exploreResults'
import { ListHead } from './ListHead'
import { openPlace } from './openPlace'
import type { ExploreState } from './useExplore'

const TILES_IN_A_ROW = 10
const GAP = space.md

type Shared = Pick<ExploreState, 'sort' | 'choice' | 'narrow'>

const renderSection = ({ item, extraData }: { item: ExploreSection; extraData?: Shared }) =>
  extraData ? <Section section={item} {...extraData} /> : null

/** A tab's places by kind, each kind a row that scrolls sideways. */
export function ExploreSections({
  explore: { places, sponsored, sort, choice, narrow, nearby },
}: {
  explore: ExploreState
}) {
  const [atTop, setAtTop] = useState(true)
  return (
    <List
      data={exploreSections(places, sponsored, choice.group)}
      extraData={{ sort, choice, narrow }}
      keyExtractor={({ key }) => key}
      // A row that is used again would open where another one was scrolled to.
      getItemType={({ key }) => key}
      renderItem={renderSection}
      onRefresh={nearby.refetch}
      ListHeaderComponent={
        <View style={styles.before}>
          <ListHead group={choice.group} />
        </View>
      }
      // What comes later stands first, in sight, unless somebody has scrolled on to read.
      onScroll={({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y < space.lg)}
      maintainVisibleContentPosition={{ disabled: atTop }}
      contentContainerStyle={styles.content}
    />
  )
}

function Section({ section, sort, choice, narrow }: Shared & { section: ExploreSection }) {
  const t = useT()
  const { width } = useWindowDimensions()
  // The third tile peeks in, to show that there is more.
  const tileWidth = Math.min(200, Math.round((width - 40) / 2.25))
  const { key, places } = section
  const title = t(section.title)

  const seeAll = () =>
    key === 'offers'
      ? narrow({ sub: null, filters: { ...choice.filters, offers: true } })
      : key !== 'featured' && narrow({ sub: key })

  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {title}
          {key !== 'featured' && <Text style={styles.count}> · {places.length}</Text>}
        </Text>
        {key === 'featured' ? (
          <Text style={cardText.small}>{t('Sponsored')}</Text>
        ) : (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('See all {what}', { what: title })}
            onPress={seeAll}
            style={styles.seeAll}
          >
            <Text style={styles.seeAllLabel}>{t('See all ›')}</Text>
          </Pressable>
        )}
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        snapToInterval={tileWidth + GAP}
        decelerationRate="fast"
        contentContainerStyle={styles.rail}
      >
        {places.slice(0, TILES_IN_A_ROW).map((place) => (
          <RowTile
            key={place.id}
            item={place}
            onPress={openPlace}
            width={tileWidth}
            emphasis={sort}
          />
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  // Room below for the button that floats over the end.
  content: { paddingTop: space.sm, paddingBottom: 88 },
  before: { paddingHorizontal: space.lg },
  section: { paddingBottom: space.xl },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.md,
    minHeight: 48,
    paddingHorizontal: space.lg,
  },
  title: { ...type.h2, flex: 1 },
  count: { ...type.label, color: colors.muted },
  seeAll: { minHeight: 44, justifyContent: 'center' },
  seeAllLabel: type.link,
  rail: { gap: GAP, paddingHorizontal: space.lg },
})
