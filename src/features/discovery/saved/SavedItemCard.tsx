import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { SavedItem } from '@/core/api/records/wishlist'
import { formatDate } from '@/core/format/dates'
import { Badge } from '@/core/ui/Badge'
import { cardText } from '@/core/ui/cardText'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, radius, space } from '@/core/ui/theme'
import { Heart } from '@/entities/listing/SaveHeart'
import { isStayCategory, formatKes } from '@/rules'

const open = ({ kind, id }: SavedItem) =>
  kind === 'listing'
    ? router.push({ pathname: '/listing/[id]', params: { id } })
    : router.push({ pathname: '/adventure/[id]', params: { id } })

function priceOf({ kind, priceCents, pricePerHour, pricePerDay, category }: SavedItem) {
  if (kind === 'adventure') return priceCents ? formatKes(priceCents) : 'Free'
  if (pricePerHour) return `${formatKes(pricePerHour)} / hour`
  return pricePerDay
    ? `${formatKes(pricePerDay)} / ${isStayCategory(category) ? 'night' : 'day'}`
    : null
}

/** A saved place or activity, with the way out of its list. */
export function SavedItemCard({ item, onRemove }: { item: SavedItem; onRemove: () => void }) {
  const { title, subtitle, photo, rating, available, nextAt } = item
  return (
    <View style={!available && styles.gone}>
      <Pressable
        role="button"
        aria-label={title}
        onPress={() => open(item)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <View style={styles.photo}>
          {photo ? (
            <Picture path={photo} style={StyleSheet.absoluteFill} />
          ) : (
            <Text style={styles.noPhoto}>♡</Text>
          )}
          {available ? null : <Badge style={styles.note}>No longer available</Badge>}
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {rating ? <Text style={styles.rating}>★ {rating.toFixed(1)}</Text> : null}
        </View>
        <Text numberOfLines={1} style={cardText.meta}>
          {subtitle}
        </Text>
        <Prose style={cardText.price}>
          {priceOf(item)}
          {nextAt ? <Prose style={cardText.small}> · next {formatDate(nextAt)}</Prose> : null}
        </Prose>
      </Pressable>
      <Pressable
        role="button"
        aria-label="Remove from this list"
        onPress={onRemove}
        style={styles.remove}
      >
        <Heart saved />
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  gone: { opacity: 0.55 },
  pressed: { opacity: 0.85 },
  photo: {
    aspectRatio: 16 / 9,
    borderRadius: radius.lg,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.page,
    marginBottom: space.sm,
  },
  noPhoto: { ...emoji(48), color: colors.muted },
  note: { position: 'absolute', left: space.sm, bottom: space.sm },
  line: { flexDirection: 'row', gap: space.sm },
  title: { ...cardText.title, flex: 1 },
  rating: { ...cardText.meta, color: colors.amber },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
