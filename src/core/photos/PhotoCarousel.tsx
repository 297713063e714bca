import { Image } from 'expo-image'
import { useState, type ReactNode } from 'react'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import { mediaUrl } from '@/core/api/media'
import type { ListingImage } from '@/core/api/records/listing'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'

import { FRAMES, fitsFrame } from './photoFrames'
import type { PhotoGallery } from './PhotoGallery'
import { PhotoPager } from './PhotoPager'

type PhotoCarouselProps = {
  photos: readonly ListingImage[]
  height?: number
  /** Stands in place of the carousel when there are no photos. */
  fallback?: ReactNode
}

/** A listing's photos to swipe through; a tap opens them full screen. */
export function PhotoCarousel({ photos, height, fallback }: PhotoCarouselProps) {
  const { width } = useWindowDimensions()
  const frameHeight = height ?? Math.round(width / FRAMES.hero)
  const [page, setPage] = useState(0)
  const [open, setOpen] = useState<number>()
  const [Gallery, setGallery] = useState<typeof PhotoGallery>()
  const openGallery = async (index: number) => {
    setOpen(index)
    const fullScreen = await import('./fullScreen')
    setGallery(() => fullScreen.PhotoGallery)
  }

  if (photos.length === 0) return fallback
  return (
    <View style={{ height: frameHeight }}>
      <PhotoPager
        photos={photos}
        width={width}
        onPage={setPage}
        renderPhoto={(photo, index) => (
          <Pressable
            role="button"
            aria-label={`Photo ${index + 1} of ${photos.length}, open gallery`}
            style={{ width, height: frameHeight }}
            onPress={() => void openGallery(index).catch(() => {})}
          >
            <FramedPhoto photo={photo} ratio={width / frameHeight} isFirst={index === 0} />
          </Pressable>
        )}
      />
      <View style={styles.counter}>
        <Text style={styles.count}>{`${page + 1} / ${photos.length}`}</Text>
      </View>
      {Gallery && <Gallery photos={photos} start={open} onClose={() => setOpen(undefined)} />}
    </View>
  )
}

type FramedPhotoProps = { photo: ListingImage; ratio: number; isFirst: boolean }

/** Fills the frame where the photo's shape allows; else shows it whole on a blurred copy. */
function FramedPhoto({ photo, ratio, isFirst }: FramedPhotoProps) {
  const { card, hero, thumb, full } = photo.cloudinaryVersions
  if (fitsFrame(photo.widthPx, photo.heightPx, ratio)) {
    // People have just tapped the first one on a tile.
    return <Picture path={hero} preview={isFirst ? card : undefined} style={styles.fill} />
  }
  return (
    <View style={styles.ground}>
      <Image source={mediaUrl(thumb || hero)} blurRadius={28} style={styles.backdrop} />
      <View style={styles.veil} />
      <Image source={mediaUrl(full)} contentFit="contain" transition={200} style={styles.fill} />
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  ground: { flex: 1, overflow: 'hidden', backgroundColor: '#111' },
  // Reaches past the frame, since a blur fades out at its edges.
  backdrop: { position: 'absolute', top: -40, right: -40, bottom: -40, left: -40 },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.12)' },
  counter: {
    position: 'absolute',
    right: space.md,
    bottom: space.md,
    paddingHorizontal: 10,
    paddingVertical: space.xs,
    borderRadius: radius.pill,
    backgroundColor: 'rgba(0,0,0,0.6)',
    pointerEvents: 'none',
  },
  count: { ...type.caption, fontFamily: font.semibold, color: colors.white },
})
