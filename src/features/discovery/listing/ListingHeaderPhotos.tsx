import { StyleSheet, Text, View } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { categoryKey } from '@/core/format'
import { PhotoCarousel } from '@/core/ui/PhotoCarousel'
import { category, emoji, space, type } from '@/core/ui/theme'

export function ListingHeaderPhotos({ l }: { l: Listing }) {
  return <PhotoCarousel photos={l.images ?? []} fallback={<NoPhotos l={l} />} />
}

function NoPhotos({ l }: { l: Listing }) {
  const { tint, color, icon } = category[categoryKey(l.category)]
  return (
    <View style={[styles.box, { backgroundColor: tint }]}>
      <Text aria-hidden style={[styles.icon, { color }]}>
        {icon}
      </Text>
      <Text style={[type.caption, { color }]}>No photos yet</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  box: { width: '100%', aspectRatio: 1.5, alignItems: 'center', justifyContent: 'center' },
  icon: { ...emoji(56), marginBottom: space.xs },
})
