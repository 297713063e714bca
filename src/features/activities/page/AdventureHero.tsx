/*
 * Fills the top of an activity's page with a pager of its photos, or with a tinted box and an icon
 * if there are none. The pager reports the page it is on, and that number lights up the matching
 * dot.
 */
import { useState } from 'react'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { FRAMES } from '@/core/photos/photoFrames'
import { PhotoPager } from '@/core/photos/PhotoPager'
import { Picture } from '@/core/ui/Picture'
import { colors, emoji } from '@/core/ui/theme'
import { ADVENTURE_TINT, typeIcon } from '@/entities/activity/looks'

/** The photos to swipe through or, without any, the icon of the activity's type. */
export function AdventureHero({ a }: { a: Pick<Adventure, 'photos' | 'type'> }) {
  const { photos, type } = a
  const { width } = useWindowDimensions()
  const [page, setPage] = useState(0)
  // FRAMES.hero is used as width divided by height: a ratio of 2 would make a 400 wide photo 200
  // high. The height follows the window when it is turned or resized.
  const height = Math.round(width / FRAMES.hero)

  // This return has to stay below the hooks, which must run in the same order whether or not there
  // are photos.
  if (photos.length === 0) {
    return (
      <View style={styles.empty}>
        <Text aria-hidden style={emoji(64)}>
          {typeIcon(type)}
        </Text>
      </View>
    )
  }
  return (
    <View style={{ height }}>
      <PhotoPager
        photos={photos}
        width={width}
        onPage={setPage}
        renderPhoto={({ versions }, index) => (
          <Picture
            path={versions.hero}
            label={`Photo ${index + 1} of ${photos.length}`}
            // People have just seen the first one on a tile.
            preview={index === 0 ? versions.card : undefined}
            style={{ width, height }}
          />
        )}
      />
      {photos.length > 1 ? (
        <View style={styles.dots}>
          {photos.map(({ id }, index) => (
            <View key={id} style={[styles.dot, index === page && styles.current]} />
          ))}
        </View>
      ) : null}
    </View>
  )
}

/**
 * The dots lie on top of the photos, and pointerEvents 'none' lets swipes through to the pager. In
 * the style list current comes after dot, so its opacity of 1 overrides 0.5.
 */
const styles = StyleSheet.create({
  empty: {
    height: 160,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ADVENTURE_TINT,
  },
  dots: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 6,
    pointerEvents: 'none',
  },
  dot: { width: 7, height: 7, borderRadius: 4, opacity: 0.5, backgroundColor: colors.white },
  current: { opacity: 1 },
})
