import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import { api } from '@/core/api/client'
import type { ListingImage, ManagedListing } from '@/core/api/records/listing'
import { refresh } from '@/core/cache/refresh'
import type { PhotoPicker } from '@/core/photos/usePhotoPicker'
import { ask } from '@/core/ui/dialog'
import { PickedPhoto } from '@/core/ui/PickedPhotos'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

const IN_A_ROW = 3
const CANCEL = { key: 'cancel', label: 'Cancel', style: 'cancel' } as const

type PhotoGridProps = {
  listing: ManagedListing
  picker: PhotoPicker
  run: (work: () => Promise<void>) => Promise<void>
}

/** The photos that are there, those on their way, and a place for more. */
export function PhotoGrid({ listing: { id, images }, picker, run }: PhotoGridProps) {
  const client = useQueryClient()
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

  const change = async ({ id: imageId, isPrimary }: ListingImage) => {
    const wish = await ask({
      title: isPrimary ? 'Cover photo' : 'Photo',
      buttons: [
        ...(isPrimary ? [] : [{ key: 'cover', label: 'Make cover photo' } as const]),
        { key: 'delete', label: 'Delete', style: 'destructive' },
        CANCEL,
      ],
    })
    if (wish !== 'cover' && wish !== 'delete') return
    const path = `/listings/${encodeURIComponent(id)}/images/${encodeURIComponent(imageId)}`
    await run(async () => {
      await (wish === 'cover' ? api('POST', `${path}/primary`) : api('DELETE', path))
      await refresh(client, 'listing', id)
    })
  }

  return (
    <View style={styles.grid}>
      {images.map((image) => (
        <Pressable
          key={image.id}
          accessibilityRole="button"
          accessibilityLabel={image.isPrimary ? 'Cover photo' : 'Listing photo'}
          onPress={() => void change(image)}
        >
          <Picture
            path={image.cloudinaryVersions.thumb ?? image.cloudinaryVersions.card}
            style={[styles.photo, { width: size, height: size }]}
          />
          {image.isPrimary ? <Text style={styles.cover}>COVER</Text> : null}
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
          accessibilityRole="button"
          accessibilityLabel="Add photos"
          onPress={() => void add()}
          style={[styles.add, { width: size, height: size }]}
        >
          <Text style={type.h1}>+</Text>
          <Text style={type.note}>Add photos</Text>
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  photo: { borderRadius: radius.sm },
  cover: {
    ...type.micro,
    position: 'absolute',
    top: space.xs,
    left: space.xs,
    paddingHorizontal: space.xs,
    borderRadius: space.xs,
    overflow: 'hidden',
    color: colors.white,
    backgroundColor: colors.veil,
  },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: colors.forest,
    borderRadius: radius.sm,
  },
})
