import { StyleSheet, Text, View } from 'react-native'

import { withWholeAmounts } from '@/core/format/lines'
import { useT } from '@/core/i18n/language'
import { PhotoBadges } from '@/core/photos/PhotoBadges'
import { Card } from '@/core/ui/Card'
import { cardText } from '@/core/ui/cardText'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, space, type } from '@/core/ui/theme'

import { ListingPhoto } from './ListingPhoto'
import { SaveHeart } from './SaveHeart'
import type { SortMode } from './SortBar'
import { usePlaceCard, type PlaceCard, type PlaceItem } from './usePlaceCard'

type ListingTileProps = {
  item: PlaceItem
  onPress: (item: PlaceItem) => void
  /** The low card over a map, instead of the large one of a list. */
  compact?: boolean
  /** Gives the compact card its "✕". */
  onClose?: () => void
  /** What the list is sorted by is what the tile tells loudest. */
  emphasis?: SortMode
}

export function ListingTile({ item, onPress, compact, onClose, emphasis }: ListingTileProps) {
  const card = usePlaceCard(item)
  const { spoken, prefetch, price, distance, rating } = card
  const button = {
    role: 'button',
    'aria-label': spoken,
    onPress: () => onPress(item),
    onPressIn: prefetch,
  } as const

  if (compact) {
    return (
      <Card style={styles.card}>
        <Pressable {...button} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
          <ListingPhoto
            item={item}
            path={item.photo_thumb ?? item.photo_card}
            width={88}
            iconSize={32}
          />
          <Facts item={item} card={card} emphasis={emphasis} roomForClose={onClose !== undefined} />
        </Pressable>
        {onClose && (
          <Pressable
            role="button"
            aria-label="Close preview"
            onPress={onClose}
            style={styles.close}
          >
            <Text style={styles.closeMark}>✕</Text>
          </Pressable>
        )}
      </Card>
    )
  }

  const badge = {
    near: `📍 ${distance}`,
    price,
    rating: rating && `★ ${rating}`,
    none: null,
  }[emphasis ?? 'none']
  return (
    <View>
      <Pressable {...button} style={({ pressed }) => [styles.tile, pressed && styles.pressed]}>
        <ListingPhoto item={item} path={item.photo_card} aspectRatio={16 / 9} iconSize={56} />
        {badge ? <PhotoBadges badges={[{ text: badge }]} /> : null}
        <Facts item={item} card={card} emphasis={emphasis} />
      </Pressable>
      <SaveHeart kind="listing" id={item.id} onLight={!item.photo_card} />
    </View>
  )
}

type FactsProps = {
  item: PlaceItem
  card: PlaceCard
  emphasis?: SortMode
  roomForClose?: boolean
}

function Facts({ item, card, emphasis, roomForClose = false }: FactsProps) {
  const t = useT()
  const { price, distance, rating, kind } = card
  return (
    <View style={styles.facts}>
      {item.sponsored && <Text style={cardText.small}>{t('Sponsored')}</Text>}
      <View style={[styles.heading, roomForClose && styles.roomForClose]}>
        <Text numberOfLines={roomForClose ? 2 : 1} style={[cardText.title, styles.title]}>
          {item.title}
        </Text>
        {rating ? (
          <Text style={[cardText.meta, styles.rating]}>
            ★ {rating} <Text style={cardText.meta}>({item.review_count})</Text>
          </Text>
        ) : (
          <Text style={cardText.meta}>{t('New')}</Text>
        )}
      </View>
      <Text numberOfLines={1} style={cardText.meta}>
        {kind} · <Text style={emphasis === 'near' && styles.near}>{distance} away</Text>
      </Text>
      {price ? (
        <Text style={emphasis === 'price' ? styles.loudPrice : cardText.price}>
          {withWholeAmounts(price)}{' '}
          <Text style={cardText.small}>{withWholeAmounts(t('incl. fees'))}</Text>
        </Text>
      ) : null}
      {item.offer_badge ? (
        <Text numberOfLines={1} style={styles.offer}>
          🏷️ {item.offer_badge}
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  tile: { gap: space.sm },
  pressed: { opacity: 0.85 },
  card: { padding: space.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  close: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closeMark: { ...type.h3, color: colors.muted },
  facts: { flex: 1, gap: 1 },
  heading: { flexDirection: 'row', alignItems: 'baseline', gap: space.sm },
  roomForClose: { paddingRight: 26 },
  title: { flex: 1 },
  rating: { fontFamily: font.semibold, color: colors.amber },
  near: { fontFamily: font.semibold, color: colors.ink },
  loudPrice: { ...type.h2, fontFamily: font.display, color: colors.forest },
  offer: { ...cardText.small, fontFamily: font.semibold, color: colors.good },
})
