import { StyleSheet, Text, View } from 'react-native'

import { inNarrowLines } from '@/core/format/lines'
import { useT } from '@/core/i18n/language'
import { OFFER_LOOK, PhotoBadges } from '@/core/photos/PhotoBadges'
import { cardText } from '@/core/ui/cardText'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { space } from '@/core/ui/theme'

import { ListingPhoto } from './ListingPhoto'
import { SaveHeart } from './SaveHeart'
import type { SortMode } from './SortBar'
import { usePlaceCard, type PlaceItem } from './usePlaceCard'

type RowTileProps = {
  item: PlaceItem
  onPress: (item: PlaceItem) => void
  width: number
  emphasis?: SortMode
}

/** The narrow tile of a row that scrolls sideways. */
export function RowTile({ item, onPress, width, emphasis }: RowTileProps) {
  const t = useT()
  const { spoken, prefetch, price, distance, rating, kind } = usePlaceCard(item)
  const photo = item.photo_card ?? item.photo_thumb
  return (
    <View style={{ width }}>
      <Pressable
        role="button"
        aria-label={item.offer_badge ? `${spoken}, offer ${item.offer_badge}` : spoken}
        onPress={() => onPress(item)}
        onPressIn={prefetch}
        style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      >
        <ListingPhoto item={item} path={photo} />
        {item.offer_percent ? (
          <PhotoBadges badges={[{ text: `−${item.offer_percent}%`, ...OFFER_LOOK }]} />
        ) : emphasis === 'near' ? (
          <PhotoBadges badges={[{ text: `📍 ${distance}` }]} />
        ) : null}
        <View>
          {item.sponsored && <Text style={cardText.small}>{t('Sponsored')}</Text>}
          <Prose numberOfLines={2} style={cardText.rowTitle}>
            {item.title}
          </Prose>
          <Text numberOfLines={1} style={cardText.small}>
            {kind} · {distance}
          </Text>
          <Text numberOfLines={3} style={cardText.meta}>
            {price ? <Text style={cardText.rowPrice}>{inNarrowLines(price)} · </Text> : null}
            {rating ? `★\u00a0${rating}` : t('New')}
          </Text>
        </View>
      </Pressable>
      <SaveHeart kind="listing" id={item.id} onLight={!photo} />
    </View>
  )
}

const styles = StyleSheet.create({
  tile: { gap: space.sm },
  pressed: { opacity: 0.85 },
})
