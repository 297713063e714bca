/*
 * Draws the top picture of a listing’s page, from the full record or from the shorter one a tile
 * has. A record with images gets the carousel, a summary its single card photo, and where there is
 * no photo a tinted box with the category’s icon takes the place.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { Listing, ListingSummary } from '@/core/api/records/listing'
import { categoryKey } from '@/core/format/prices'
import { PhotoCarousel } from '@/core/photos/PhotoCarousel'
import { FRAMES } from '@/core/photos/photoFrames'
import { Picture } from '@/core/ui/Picture'
import { category, emoji, space, type } from '@/core/ui/theme'

/** The photos of a place or, as long as only its tile is known, the one from there. */
export function ListingHeaderPhotos({ l }: { l: Listing | ListingSummary }) {
  // The presence of the images key, even with an empty list, tells the full record from the
  // summary and narrows the type for the line below.
  if ('images' in l) return <PhotoCarousel photos={l.images} fallback={<NoPhotos l={l} />} />
  return l.photo_card ? <Picture path={l.photo_card} style={styles.frame} /> : <NoPhotos l={l} />
}

function NoPhotos({ l }: { l: Pick<Listing, 'category'> }) {
  const { tint, color, icon } = category[categoryKey(l.category)]
  return (
    <View style={[styles.frame, styles.box, { backgroundColor: tint }]}>
      <Text aria-hidden style={[styles.icon, { color }]}>
        {icon}
      </Text>
      <Text style={[type.caption, { color }]}>No photos yet</Text>
    </View>
  )
}

/**
 * The single photo and the empty box share one frame, so both take the same height.
 */
const styles = StyleSheet.create({
  frame: { width: '100%', aspectRatio: FRAMES.hero },
  box: { alignItems: 'center', justifyContent: 'center' },
  icon: { ...emoji(56), marginBottom: space.xs },
})
