import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { refresh } from '@/core/cache/refresh'
import { PhotosFailed, PickedPhoto } from '@/core/photos/PickedPhotos'
import { uploadAdventurePhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Badge } from '@/core/ui/Badge'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ask } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { space, type } from '@/core/ui/theme'
import { typeIcon } from '@/entities/activity/looks'
import { ADVENTURE_MAX_PHOTOS } from '@/rules'

const SIZE = 76

/** The host's photos: add some, choose the cover, take one away. */
export function HostPhotos({ a }: { a: Adventure }) {
  const client = useQueryClient()
  const { change, busy, error } = useChange('activity')
  const { photos } = a
  const picker = usePhotoPicker({
    form: `adventure:${a.id}`,
    limit: ADVENTURE_MAX_PHOTOS - photos.length,
    send: async (image) => {
      await uploadAdventurePhoto(a.id, image)
      await refresh(client, 'activity')
    },
  })

  const openPhoto = async ({ id, isCover }: Adventure['photos'][number]) => {
    const answer = await ask({
      title: 'Photo',
      buttons: [
        ...(isCover ? [] : [{ key: 'cover', label: 'Make cover photo' } as const]),
        { key: 'delete', label: 'Delete', style: 'destructive' },
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
      ],
    })
    if (answer === 'cover' || answer === 'delete') {
      await change(() => api('POST', at`/adventures/${a.id}/photos/${id}/${answer}`))
    }
  }

  return (
    <Card style={styles.card}>
      <Heading>{`📷 Photos · ${photos.length}/${ADVENTURE_MAX_PHOTOS}`}</Heading>
      {photos.length === 0 ? (
        <Text style={type.bodyS}>
          {`No photos yet — your card shows ${typeIcon(a.type)} until you add some. Trail views, the group, the campsite…`}
        </Text>
      ) : null}
      <View style={styles.grid}>
        {photos.map((photo, index) => (
          <Pressable
            key={photo.id}
            role="button"
            aria-label={`Photo ${index + 1}${photo.isCover ? ', cover' : ''}`}
            disabled={busy}
            onPress={() => void openPhoto(photo)}
          >
            <Picture path={photo.versions.thumb} style={styles.thumb} />
            {photo.isCover ? <Badge style={styles.cover}>COVER</Badge> : null}
          </Pressable>
        ))}
        {picker.items.map((shot) => (
          <PickedPhoto
            key={shot.key}
            shot={shot}
            size={SIZE}
            onRemove={() => void picker.remove(shot.key)}
          />
        ))}
      </View>
      <PhotosFailed picker={picker} />
      <ErrorText>{error}</ErrorText>
      {picker.full ? null : (
        <View style={styles.buttons}>
          <Button
            variant="secondary"
            title="Add from library"
            onPress={() => void picker.add('library')}
            style={styles.button}
          />
          <Button
            variant="secondary"
            title="Take photo"
            onPress={() => void picker.add('camera')}
            style={styles.button}
          />
        </View>
      )}
      <Text style={type.caption}>
        Tap a photo to make it the cover or delete it. At least 800×600.
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  thumb: { width: SIZE, height: SIZE, borderRadius: 10 },
  // Narrow enough for the photo with large letters, too.
  cover: { position: 'absolute', left: space.xs, bottom: space.xs, paddingHorizontal: space.xs },
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.sm },
})
