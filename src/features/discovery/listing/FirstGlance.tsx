import { ScrollView, StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { useT } from '@/core/i18n/language'
import { Loading } from '@/core/ui/Loading'
import { LoadState } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'

import { ListingHeaderPhotos } from './ListingHeaderPhotos'
import { ListingName } from './ListingHeaderText'
import { BarButton, PageFoot } from './PageFoot'
import { useListedPlace } from './useListedPlace'

type FirstGlanceProps = { id: string; state: Parameters<typeof LoadState>[0]['query'] }

/** A place's page until the place is loaded: what the tile said, which people have just tapped. */
export function FirstGlance({ id, state }: FirstGlanceProps) {
  const t = useT()
  const { label } = useRenterPrice()
  const place = useListedPlace(id)
  if (!place) return <LoadState query={state} />
  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={styles.page}>
        <ListingHeaderPhotos l={place} />
        <View style={styles.name}>
          <ListingName l={place} />
        </View>
        {state.error ? null : <Loading />}
      </ScrollView>
      {/* Below the photo, "Try again" would be out of sight on a small phone. */}
      <PageFoot
        price={label(place)}
        caption={t('incl. fees')}
        problem={state.error ? errorMessage(state.error) : undefined}
      >
        {state.error ? <BarButton title="Try again" onPress={() => void state.refetch()} /> : null}
      </PageFoot>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flexGrow: 1, gap: space.xl },
  name: { gap: space.xs, paddingHorizontal: space.lg },
})
