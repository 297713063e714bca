import { Image } from 'expo-image'
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'

import type { Shot } from './shots'
import type { PhotoPicker } from './usePhotoPicker'

type PickedPhotosProps = {
  picker: PhotoPicker
  /** With buttons that are only as wide as their icons. */
  compact?: boolean
}

/** The photos of a form, how far each one is, and the ways to add more. */
export function PickedPhotos({ picker, compact = false }: PickedPhotosProps) {
  const { items, full, add, remove } = picker
  return (
    <View style={styles.picker}>
      {items.length > 0 && (
        <ScrollView horizontal contentContainerStyle={styles.row}>
          {items.map((shot) => (
            <PickedPhoto key={shot.key} shot={shot} onRemove={() => void remove(shot.key)} />
          ))}
        </ScrollView>
      )}
      <PhotosFailed picker={picker} />
      {!full && (
        <View style={styles.buttons}>
          <Button
            title={compact ? '📷' : '📷 Take photo'}
            aria-label="Take photo"
            variant="secondary"
            onPress={() => void add('camera')}
            style={!compact && styles.wide}
          />
          <Button
            title={compact ? '🖼️' : '🖼️ From gallery'}
            aria-label="From gallery"
            variant="secondary"
            onPress={() => void add('library')}
            style={!compact && styles.wide}
          />
        </View>
      )}
    </View>
  )
}

/** What is wrong with the photos of a form, and the way out: to send them once more, or to drop them. */
export function PhotosFailed({ picker }: { picker: PhotoPicker }) {
  const { error, canRetry, retry, unusable, remove } = picker
  const drop = () => unusable.forEach(({ key }) => void remove(key))
  return (
    <>
      <ErrorText>{error}</ErrorText>
      {canRetry ? (
        <Button title="Try again" variant="secondary" onPress={() => void retry()} />
      ) : unusable.length > 0 ? (
        <Button
          title={unusable.length === 1 ? 'Take it away' : 'Take them away'}
          variant="secondary"
          onPress={drop}
        />
      ) : null}
    </>
  )
}

const SPOKEN = {
  waiting: 'Photo, waiting to be sent',
  sending: 'Photo, being sent',
  sent: 'Photo, sent',
  failed: 'Photo, not sent',
} as const

type PickedPhotoProps = { shot: Shot; size?: number; onRemove?: () => void }

/** One of them: dimmed until it is sent. */
export function PickedPhoto({ shot, size = 72, onRemove }: PickedPhotoProps) {
  const { image, state, progress = 0 } = shot
  return (
    <View style={{ width: size, height: size }}>
      <View accessible aria-label={SPOKEN[state]} style={styles.frame}>
        <Image source={image.uri} style={[styles.photo, state !== 'sent' && styles.dimmed]} />
        {state === 'sending' ? (
          <>
            <ActivityIndicator color={colors.forest} />
            <View style={[styles.bar, { width: `${progress * 100}%` }]} />
          </>
        ) : (
          <Text style={styles.mark}>{{ waiting: '…', sent: '✓', failed: '⚠️' }[state]}</Text>
        )}
      </View>
      {onRemove && (
        <Pressable
          role="button"
          aria-label="Remove photo"
          hitSlop={10}
          onPress={onRemove}
          style={styles.remove}
        >
          <Text style={styles.cross}>✕</Text>
        </Pressable>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  picker: { gap: space.md },
  row: { gap: space.md, paddingTop: space.sm },
  buttons: { flexDirection: 'row', gap: space.md },
  wide: { flex: 1, paddingHorizontal: space.sm },
  frame: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    overflow: 'hidden',
    backgroundColor: colors.page,
  },
  photo: StyleSheet.absoluteFill,
  dimmed: { opacity: 0.45 },
  bar: { position: 'absolute', left: 0, bottom: 0, height: 5, backgroundColor: colors.brandGreen },
  mark: {
    ...type.tag,
    ...emoji(12),
    position: 'absolute',
    left: space.xs,
    bottom: space.xs,
    minWidth: 20,
    borderRadius: radius.pill,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: colors.milk,
  },
  remove: {
    position: 'absolute',
    top: -space.sm,
    right: -space.sm,
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  cross: { ...type.tag, color: colors.white },
})
