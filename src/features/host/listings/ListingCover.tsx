import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { categoryKey } from '@/core/format/prices'
import { Badge } from '@/core/ui/Badge'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { category as looks, emoji, iconFor, radius, space, type } from '@/core/ui/theme'

import { listingStatus } from '../listingStatus'

/** The first photo with how the place stands on it, or the way to add one. */
export function ListingCover({ listing }: { listing: OwnListing }) {
  const { id, title, category, status, images, _count } = listing
  const look = listingStatus(status)
  const { card, thumb } = images[0]?.cloudinaryVersions ?? {}
  const photos = _count?.images ?? 0
  const group = categoryKey(category)
  return (
    <View>
      {card || thumb ? (
        <Picture path={card || thumb} style={styles.cover} />
      ) : (
        <Pressable
          role="button"
          aria-label={`Add photos: ${title}`}
          onPress={() => router.push({ pathname: '/owner/photos/[id]', params: { id } })}
          style={[styles.cover, styles.none, { backgroundColor: looks[group].tint }]}
        >
          <Text style={emoji(40)}>{iconFor(category, group)}</Text>
          <Text style={[type.link, { color: looks[group].color }]}>+ Add photos</Text>
        </Pressable>
      )}
      <Badge look={look} style={styles.status}>
        {`${look.icon} ${look.label.toUpperCase()}`}
      </Badge>
      {photos > 0 ? <Badge style={styles.count}>{`📷 ${photos}`}</Badge> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  cover: {
    width: '100%',
    aspectRatio: 16 / 9,
    borderTopLeftRadius: radius.lg,
    borderTopRightRadius: radius.lg,
  },
  none: { alignItems: 'center', justifyContent: 'center', gap: space.sm },
  status: { position: 'absolute', top: space.md, left: space.md },
  count: { position: 'absolute', right: space.md, bottom: space.md },
})
