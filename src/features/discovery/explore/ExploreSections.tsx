import { StyleSheet, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { List } from '@/core/ui/List'
import { space } from '@/core/ui/theme'
import { TileRow } from '@/core/ui/TileRow'
import { useStayAtTop } from '@/core/ui/useStayAtTop'
import { RowTile } from '@/entities/listing/RowTile'

import { exploreSections, type ExploreSection } from './exploreResults'
import { ListHead } from './ListHead'
import { openPlace } from './openPlace'
import type { ExploreState } from './useExplore'

type Shared = Pick<ExploreState, 'sort' | 'choice' | 'narrow'>

const renderSection = ({ item, extraData }: { item: ExploreSection; extraData?: Shared }) =>
  extraData ? <Section section={item} {...extraData} /> : null

/** A tab's places by kind, each kind a row that scrolls sideways. */
export function ExploreSections({
  explore: { places, sponsored, sort, choice, narrow, nearby },
}: {
  explore: ExploreState
}) {
  const { inList } = useStayAtTop<ExploreSection>()
  return (
    <List
      {...inList}
      data={exploreSections(places, sponsored, choice.group)}
      extraData={{ sort, choice, narrow }}
      keyExtractor={({ key }) => key}
      // A row that is used again would open where another one was scrolled to.
      getItemType={({ key }) => key}
      renderItem={renderSection}
      onRefresh={nearby.refetch}
      ListHeaderComponent={
        <View style={styles.before}>
          <ListHead explore={{ choice, nearby }} />
        </View>
      }
      contentContainerStyle={styles.content}
    />
  )
}

function Section({ section, sort, choice, narrow }: Shared & { section: ExploreSection }) {
  const t = useT()
  const { key, places } = section
  const seeAll = () =>
    key === 'offers'
      ? narrow({ sub: null, filters: { ...choice.filters, offers: true } })
      : key !== 'featured' && narrow({ sub: key })
  return (
    <TileRow
      title={t(section.title)}
      items={places}
      sponsored={key === 'featured'}
      onSeeAll={seeAll}
      renderTile={(place, width) => (
        <RowTile key={place.id} item={place} onPress={openPlace} width={width} emphasis={sort} />
      )}
    />
  )
}

const styles = StyleSheet.create({
  // Room below for the button that floats over the end.
  content: { paddingTop: space.sm, paddingBottom: 88 },
  before: { paddingHorizontal: space.lg },
})
