import { StyleSheet, Text, View } from 'react-native'

import { formatDistance } from '@/core/format'
import { cardText } from '@/core/ui/cardText'
import { PhotoBadges } from '@/core/ui/PhotoBadges'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space } from '@/core/ui/theme'
import { SaveHeart } from '@/entities/listing/SaveHeart'

import { AdventureCover } from './AdventureCover'
import type { AdventureTileProps } from './AdventureTile'
import { whenText } from './dates'
import { kindBadge } from './looks'
import { priceLine } from './tileText'

/** An activity in a row that scrolls sideways. */
export function AdventureRowTile({
  a,
  onPress,
  width,
  sponsored = false,
}: AdventureTileProps & { width: number }) {
  const badge = kindBadge(a)
  const when = a.next && whenText(a.next.startAt)
  return (
    <View style={{ width }}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={when ? `${a.title}, ${when}` : a.title}
        onPress={() => onPress(a)}
        style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      >
        <AdventureCover path={a.cover?.card} type={a.type} aspectRatio={1} />
        {badge && <PhotoBadges badges={[badge]} />}
        <View>
          {sponsored && <Text style={cardText.small}>Sponsored</Text>}
          <Text numberOfLines={2} style={cardText.rowTitle}>
            {a.title}
          </Text>
          {when && (
            <Text style={cardText.small}>
              {when}
              {a.distance_m == null ? '' : ` · ${formatDistance(a.distance_m)}`}
            </Text>
          )}
          <Text style={[cardText.rowPrice, a.priceCents <= 0 && styles.free]}>
            {priceLine(a, 'Any amount')}
            {a.rating ? <Text style={cardText.meta}> · ★ {a.rating.toFixed(1)}</Text> : null}
          </Text>
        </View>
      </Pressable>
      <SaveHeart kind="adventure" id={a.id} onLight={!a.cover} />
    </View>
  )
}

const styles = StyleSheet.create({
  tile: { gap: space.sm },
  pressed: { opacity: 0.9 },
  free: { color: colors.success },
})
