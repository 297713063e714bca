import { usePrefetchQuery } from '@tanstack/react-query'
import { Fragment, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { mapsAvailable } from '@/core/map/MapView'
import { useWaitBehind } from '@/core/nav/useWaitBehind'
import { FloatingButton } from '@/core/ui/FloatingButton'
import { colors, space } from '@/core/ui/theme'
import { liveCampaignsQuery } from '@/entities/campaign/queries'

import { ExploreHeader } from './ExploreHeader'
import { ExploreList } from './ExploreList'
import { ExploreMap } from './ExploreMap'
import { ExploreSections } from './ExploreSections'
import { FilterSheet } from './FilterSheet'
import { isPlacesTab, type TabBodies } from './tabs'
import { useExplore, type ExploreState } from './useExplore'

const ONLY_PLACES: TabBodies = {}

const BROWSED = [['nearby'], ['sponsored'], ['happening'], ['activity-sponsored']] as const

/** The first screen: what there is around here. Tabs without places bring their own content. */
export function Explore({ bodies = ONLY_PLACES }: { bodies?: TabBodies }) {
  const explore = useExplore()
  useWaitBehind(BROWSED)
  // Coming after the list, their banner would push away the tile that is being pressed.
  usePrefetchQuery(liveCampaignsQuery)
  const { tab, choice, view, setView, here, narrow, activities } = explore
  const [filtering, setFiltering] = useState(false)
  const closeFilters = () => setFiltering(false)

  const { top } = useSafeAreaInsets()
  const [measured, setMeasured] = useState<number>()
  // The map of places reaches up below the header. Everything else begins under it.
  const overMap = isPlacesTab(tab) && view === 'map'

  return (
    <View style={styles.screen}>
      <ExploreHeader
        explore={explore}
        bodies={bodies}
        onFilters={() => setFiltering(true)}
        onLayout={({ nativeEvent }) =>
          overMap && setMeasured(Math.round(nativeEvent.layout.height))
        }
        style={overMap && styles.over}
      />
      {overMap ? (
        <ExploreMap explore={explore} covered={measured ?? top + 150} />
      ) : isPlacesTab(tab) ? (
        <PlacesList explore={explore} />
      ) : tab === 'happening' ? (
        bodies.happening?.({ here })
      ) : (
        <Fragment key={tab}>
          {bodies.activities?.({
            mode: tab,
            kind: activities.types[tab],
            onPickKind: (type) => activities.pickType(tab, type),
            here,
            view,
            onView: setView,
            filters: activities.filters,
            onFilters: activities.setFilters,
            sheetOpen: filtering,
            onCloseSheet: closeFilters,
          })}
        </Fragment>
      )}
      <FilterSheet
        visible={filtering && isPlacesTab(tab)}
        cat={choice.group}
        value={choice.filters}
        countFor={explore.countFor}
        onClose={closeFilters}
        onApply={(filters) => {
          closeFilters()
          narrow({ filters })
        }}
      />
    </View>
  )
}

function PlacesList({ explore }: { explore: ExploreState }) {
  const { choice, places, sponsored, setView } = explore
  const inSections =
    choice.sub === null && !choice.filters.offers && (places.length > 0 || sponsored.length > 0)
  return (
    <View style={styles.screen}>
      {inSections ? (
        // Each tab begins at its own top.
        <ExploreSections key={choice.group} explore={explore} />
      ) : (
        <ExploreList explore={explore} />
      )}
      {mapsAvailable && (
        <FloatingButton label="🗺  Map" onPress={() => setView('map')} bottom={space.lg} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  over: { position: 'absolute', top: 0, left: 0, right: 0 },
})
