import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { mapsAvailable } from '@/core/device/MapView'
import { FloatingButton } from '@/core/ui/FloatingButton'
import { colors, space } from '@/core/ui/theme'

import { ExploreHeader } from './ExploreHeader'
import { ExploreList } from './ExploreList'
import { ExploreMap } from './ExploreMap'
import { ExploreSections } from './ExploreSections'
import { FilterSheet } from './FilterSheet'
import { useExplore } from './useExplore'

/** The first screen: what can be booked around here, on a map or as a list. */
export function Explore() {
  const explore = useExplore()
  const { choice, view, places, sponsored, narrow } = explore
  const [filtering, setFiltering] = useState(false)

  const { top } = useSafeAreaInsets()
  const [measured, setMeasured] = useState<number>()
  const onMap = view === 'map'

  const inSections =
    choice.sub === null && !choice.filters.offers && (places.length > 0 || sponsored.length > 0)
  return (
    <View style={styles.screen}>
      <ExploreHeader
        explore={explore}
        onFilters={() => setFiltering(true)}
        onLayout={({ nativeEvent }) => onMap && setMeasured(Math.round(nativeEvent.layout.height))}
        style={onMap && styles.over}
      />
      {onMap ? (
        <ExploreMap explore={explore} covered={measured ?? top + 150} />
      ) : (
        <View style={styles.screen}>
          {inSections ? <ExploreSections explore={explore} /> : <ExploreList explore={explore} />}
          {mapsAvailable && (
            <FloatingButton
              label="🗺  Map"
              onPress={() => explore.setView('map')}
              bottom={space.lg}
            />
          )}
        </View>
      )}
      <FilterSheet
        visible={filtering}
        cat={choice.group}
        value={choice.filters}
        countFor={explore.countFor}
        onClose={() => setFiltering(false)}
        onApply={(filters) => {
          setFiltering(false)
          narrow({ filters })
        }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  over: { position: 'absolute', top: 0, left: 0, right: 0 },
})
