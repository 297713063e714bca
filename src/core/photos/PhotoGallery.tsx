import { useState } from 'react'
import { Modal, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { GestureHandlerRootView, ScrollView } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { mediaUrl } from '@/core/api/media'
import type { ListingImage } from '@/core/api/records/listing'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { PhotoPager } from './PhotoPager'
import { ZoomableImage } from './ZoomableImage'

type PhotoGalleryProps = {
  photos: readonly ListingImage[]
  /** The photo to open at, from 0. Closed while there is none. */
  start: number | undefined
  onClose: () => void
}

/** All photos of a listing, full screen, each to be zoomed. */
export function PhotoGallery({ photos, start, onClose }: PhotoGalleryProps) {
  return (
    <Modal
      visible={start !== undefined}
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      {start !== undefined && <Pages photos={photos} start={start} onClose={onClose} />}
    </Modal>
  )
}

function Pages({ photos, start, onClose }: PhotoGalleryProps & { start: number }) {
  const { width, height } = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const [page, setPage] = useState(start)
  // Only the photo that is seen counts: a quick swipe can still turn the page of one just zoomed.
  const [zoomedPage, setZoomedPage] = useState<number | null>(null)
  const zoomed = zoomedPage === page

  return (
    <GestureHandlerRootView style={styles.ground}>
      <PhotoPager
        photos={photos}
        width={width}
        start={start}
        scrollEnabled={!zoomed}
        onPage={setPage}
        renderScrollComponent={(props) => <ScrollView {...props} />}
        renderPhoto={(photo, index) => (
          <ZoomableImage
            uri={mediaUrl(photo.cloudinaryVersions.full)}
            width={width}
            height={height}
            label={`Photo ${index + 1} of ${photos.length}`}
            onZoomChange={(isZoomed) => setZoomedPage(isZoomed ? index : null)}
          />
        )}
      />
      <View style={[styles.bar, { top: insets.top + space.sm }]}>
        <Pressable
          role="button"
          aria-label="Close gallery"
          hitSlop={12}
          style={({ pressed }) => [styles.close, pressed && styles.dimmed]}
          onPress={onClose}
        >
          <Text style={styles.cross}>✕</Text>
        </Pressable>
        <Text style={styles.counter}>
          {`${page + 1} / ${photos.length}${zoomed ? '' : '  ·  pinch to zoom'}`}
        </Text>
        <View style={styles.balance} />
      </View>
    </GestureHandlerRootView>
  )
}

/** Keeps white words legible over a bright photo that is zoomed in. */
const SHADE = 'rgba(0,0,0,0.5)'

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: '#000' },
  bar: {
    position: 'absolute',
    left: space.lg,
    right: space.lg,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  close: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: SHADE,
  },
  dimmed: { opacity: 0.6 },
  cross: { color: colors.white, fontSize: 18, lineHeight: 22 },
  counter: {
    ...type.bodyS,
    fontFamily: font.medium,
    color: colors.white,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
    backgroundColor: SHADE,
    pointerEvents: 'none',
  },
  // As wide as the button, so that the counter stands in the middle.
  balance: { width: 40 },
})
