import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import type { ListingImage, ManagedListing } from '@/core/api/records/listing'
import { PickedPhoto } from '@/core/photos/PickedPhotos'
import type { PhotoPicker } from '@/core/photos/usePhotoPicker'
import { Badge } from '@/core/ui/Badge'
import { ask } from '@/core/ui/dialog'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

import type { Arranging } from './useArranging'

const IN_A_ROW = 3
const CANCEL = { key: 'cancel', label: 'Cancel', style: 'cancel' } as const

type PhotoGridProps = {
  listing: ManagedListing
  picker: PhotoPicker
  arranging: Arranging
}

/** The photos that are there, those on their way, and a place for more. */
export function PhotoGrid({ listing: { images }, picker, arranging }: PhotoGridProps) {
  const { width } = useWindowDimensions()
  const size = Math.floor((width - 2 * space.lg - (IN_A_ROW - 1) * space.sm) / IN_A_ROW)

  const add = async () => {
    const source = await ask({
      title: 'Add photos',
      buttons: [
        { key: 'library', label: 'Choose from library' },
        { key: 'camera', label: 'Take photo' },
        CANCEL,
      ],
    })
    if (source === 'library' || source === 'camera') await picker.add(source)
  }

  const change = async (image: ListingImage) => {
    const wish = await ask({
      title: image.isPrimary ? 'Cover photo' : 'Photo',
      buttons: [
        ...(image.widthPx && image.heightPx
          ? [{ key: 'focus', label: 'What to keep in view' } as const]
          : []),
        ...(image.isPrimary ? [] : [{ key: 'cover', label: 'Make cover photo' } as const]),
        { key: 'delete', label: 'Delete', style: 'destructive' },
        CANCEL,
      ],
    })
    if (wish === 'focus') arranging.focus(image)
    if (wish === 'cover') arranging.makeCover(image)
    if (wish === 'delete') arranging.remove(image)
  }

  return (
    <View style={styles.grid}>
      {images.map((image) => (
        <Pressable
          key={image.id}
          role="button"
          aria-label={image.isPrimary ? 'Cover photo' : 'Listing photo'}
          disabled={arranging.busy}
          onPress={() => void change(image)}
          style={arranging.busy && styles.busy}
        >
          <Picture
            path={image.cloudinaryVersions.thumb ?? image.cloudinaryVersions.card}
            style={[styles.photo, { width: size, height: size }]}
          />
          {image.isPrimary ? <Badge style={styles.cover}>COVER</Badge> : null}
          {image.focalX == null ? null : <Badge style={styles.focused}>◎</Badge>}
        </Pressable>
      ))}
      {picker.items.map((shot) => (
        <PickedPhoto
          key={shot.key}
          shot={shot}
          size={size}
          onRemove={() => void picker.remove(shot.key)}
        />
      ))}
      {picker.full ? null : (
        <Pressable
          role="button"
          aria-label="Add photos"
          onPress={() => void add()}
          style={[styles.add, { width: size, height: size }]}
        >
          <Text style={type.h1}>+</Text>
          <Text style={styles.addWords}>Add photos</Text>
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  photo: { borderRadius: radius.sm },
  busy: { opacity: 0.5 },
  cover: { position: 'absolute', top: space.xs, left: space.xs },
  focused: { position: 'absolute', top: space.xs, right: space.xs },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colors.forest,
    borderRadius: radius.sm,
  },
  addWords: { ...type.note, textAlign: 'center' },
})
